#pragma once

#include <AL/al.h>

#include <memory>
#include <vector>

#include "engine/audio/SoundFile.h"
#include "engine/audio/Voice.h"

namespace Engine {

// Plays a voice on the sound device, and decodes its sound a little ahead. A voice that is stopped fades for
// a moment, because a sudden end is heard as a click.
class SoundStream {
public:
    explicit SoundStream(std::shared_ptr<Voice> voice);
    SoundStream(const SoundStream&) = delete;
    ~SoundStream();

    bool Feed(bool isPaused);  // false once it has ended

    Voice& Played() const { return *_voice; }

private:
    bool Queue(ALuint buffer);  // false if the sound has ended

    std::shared_ptr<Voice> _voice;
    SoundFile _file;
    ALuint _source = 0;
    std::vector<ALuint> _buffers, _free;
    int _silentFeeds = 0;
    bool _isBegun = false;
};

}  // namespace Engine
