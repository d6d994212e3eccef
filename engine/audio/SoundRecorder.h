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

// Writes what is heard into a .wav file, each frame for as long as it lasts: where time jumps, an evening is
// recorded in minutes, and the same each time. A .txt file beside it tells from when to when each clip was
// heard, in seconds; sound editors read it as labels.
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
        std::optional<double> since;  // none: it is silent now
    };
    void Note(Heard& heard, bool isHeard);

    SNDFILE* _file = nullptr;
    std::ofstream _labels;
    ALCdevice* _device = nullptr;
    ALCcontext* _context = nullptr;
    std::vector<Heard> _playing;
    double _time = 0;  // what was recorded, in seconds
    std::int64_t _samples = 0;
};

}  // namespace Engine
