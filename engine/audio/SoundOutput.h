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

// Plays the sounds of all sources, if there is a sound device and a window. Sounds are decoded on a thread
// while they play, so long pieces take no time to load, and slow frames don't interrupt them.
class SoundOutput : public Object {
public:
    SoundOutput();
    ~SoundOutput() override;

    float Volume() const { return _volume; }  // of all sounds
    void SetVolume(float volume) { _volume = volume; }

    // Is set automatically when the application is paused.
    void SetPaused(bool paused) { _isPaused = paused; }
    void Open();  // called automatically for the first sound, but only if there is a window

    // Records from now on, even without a window; see SoundRecorder.h.
    void Record(const std::filesystem::path& file);
    void EndRecording();

    void Step();  // called by the frame loop

private:
    void Follow(SoundSource& source);
    static double Beginning(const SoundSource& source);  // in seconds from the beginning of its clip
    static void BeginAgain();
    void Start(std::shared_ptr<Voice> voice);
    void Run();
    bool PlayOnDevice(bool isSoughtAgain);
    void Play();

    float _volume = 1;
    std::unique_ptr<SoundRecorder> _recorder;
    std::atomic<bool> _isPaused = false;
    std::thread _thread;
    std::mutex _mutex;
    std::condition_variable _changed;
    std::vector<std::shared_ptr<Voice>> _starting;  // are taken over by the thread
    bool _isClosing = false;
    std::atomic<bool> _isFoundAgain = false;  // the device
};
SoundOutput& TheSoundOutput();

}  // namespace Engine
