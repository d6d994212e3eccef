#pragma once

#include <atomic>
#include <condition_variable>
#include <filesystem>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/object/Object.h"

namespace Engine {

class SoundRecorder;
class SoundSource;
struct Voice;

// Makes sources heard, if there is a device and a player who sits before the window. A thread of its own
// decodes the sounds while they play, so neither a long piece of music nor a slow frame is noticed.
class SoundOutput : public Object {
public:
    SoundOutput();
    ~SoundOutput() override;

    float Volume() const { return _volume; }  // of everything
    void SetVolume(float volume) { _volume = volume; }

    void SetPaused(bool paused) { _isPaused = paused; }  // follows the application by itself
    void Open();  // by itself with the first sound; without a window only when it is asked to

    // From now on, also without a window: see SoundRecorder.
    void Record(const std::filesystem::path& file);
    void EndRecording();

    void Step();  // by the frame loop

private:
    void Follow(SoundSource& source);
    static double Beginning(const SoundSource& source);  // seconds into its clip
    void Start(std::shared_ptr<Voice> voice);
    void Run();
    void Play();

    float _volume = 1;
    std::unique_ptr<SoundRecorder> _recorder;
    std::atomic<bool> _isPaused = false;
    std::thread _thread;
    std::mutex _mutex;
    std::condition_variable _changed;
    std::vector<std::shared_ptr<Voice>> _starting;  // for the thread to take over
    bool _isClosing = false;
};
SoundOutput& TheSoundOutput();

}  // namespace Engine
