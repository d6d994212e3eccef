#pragma once

#include <AL/al.h>

#include <memory>
#include <vector>

#include "engine/audio/SoundFile.h"
#include "engine/audio/Voice.h"

namespace Engine {

// A voice on the device. Its sound is decoded a little ahead of what is heard. However it is silenced, it
// fades for a moment: what ends within a sample is heard as a click.
class SoundStream {
public:
    explicit SoundStream(std::shared_ptr<Voice> voice);
    SoundStream(const SoundStream&) = delete;
    ~SoundStream();

    bool Feed(bool isPaused);  // false: it is over

    Voice& Played() const { return *_voice; }

private:
    bool Queue(ALuint buffer);  // false: there is nothing more

    std::shared_ptr<Voice> _voice;
    SoundFile _file;
    ALuint _source = 0;
    std::vector<ALuint> _buffers, _free;
    int _silentFeeds = 0;
    bool _isBegun = false;
};

}  // namespace Engine
