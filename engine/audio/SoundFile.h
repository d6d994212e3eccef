#pragma once

#include <sndfile.h>

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

// Decodes a sound from memory. A damaged sound ends where it can no longer be read.
class SoundFile {
public:
    explicit SoundFile(std::shared_ptr<const std::string> bytes);
    SoundFile(const SoundFile&) = delete;
    ~SoundFile();

    int Channels() const { return _info.channels; }
    int SampleRate() const { return _info.samplerate; }
    double Length() const;  // in seconds; 0 if it cannot be played

    void Seek(double seconds);
    // The next samples, with those of all channels in turn. If they are fewer than asked for, the sound has
    // ended.
    std::vector<std::int16_t> Read(std::size_t frames);

private:
    static SF_VIRTUAL_IO Access();

    std::shared_ptr<const std::string> _bytes;
    sf_count_t _at = 0;
    SF_INFO _info{};
    SNDFILE* _file;
};

}  // namespace Engine
