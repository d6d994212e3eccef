#pragma once

#define AL_ALEXT_PROTOTYPES
#include <AL/alext.h>
#include <sndfile.h>

#include <filesystem>
#include <fstream>
#include <memory>
#include <optional>
#include <vector>

namespace Engine {

class SoundStream;
struct Voice;

// Writes all sounds to a .wav file, frame by frame. In a run without a window frames take no real time, so an
// evening is recorded in minutes, and is always the same. A .txt file beside it lists when each clip was
// heard, in seconds, which sound editors show as labels.
class SoundRecorder {
public:
    explicit SoundRecorder(std::filesystem::path file);  // throws if it cannot be written
    SoundRecorder(const SoundRecorder&) = delete;
    ~SoundRecorder();

    void Play(std::shared_ptr<Voice> voice);
    void Step(double seconds);

private:
    struct Heard {
        std::unique_ptr<SoundStream> stream;
        std::optional<double> since;  // no value while it is silent
    };
    void Note(Heard& heard, bool isHeard);

    SNDFILE* _file = nullptr;
    std::ofstream _labels;
    ALCdevice* _device = nullptr;
    ALCcontext* _context = nullptr;
    std::vector<Heard> _playing;
    double _time = 0;  // recorded so far, in seconds
    std::int64_t _samples = 0;
};

}  // namespace Engine
