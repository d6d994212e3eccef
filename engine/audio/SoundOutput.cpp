#include "engine/audio/SoundOutput.h"

#include <SDL.h>

#include "engine/app/Application.h"
#include "engine/audio/SoundRecorder.h"
#include "engine/audio/SoundSource.h"
#include "engine/audio/SoundStream.h"
#include "engine/object/Clock.h"
#include "engine/object/Log.h"
#include "engine/render/Renderer.h"
#include "engine/scene/World.h"

namespace Engine {

SoundOutput& TheSoundOutput() {
    static SoundOutput output;
    return output;
}

static const bool isStep = (World::BeforeDrawing().push_back([] { TheSoundOutput().Step(); }), true);

// ---- What should be heard, frame by frame ----

void SoundOutput::Step() {
    if (!_recorder && !_thread.joinable() && !Renderer::HasDisplay()) return;
    if (_isFoundAgain.exchange(false)) BeginAgain();
    for (auto* listed : SoundSource::All()) Follow(listed->Self());
    if (_recorder) _recorder->Step(Time().realDelta);
}

// A sound that was started after the last step is heard a frame later. It still starts at its beginning, or
// its attack would be lost.
double SoundOutput::Beginning(const SoundSource& source) {
    const bool isNew = Time().real - source._since <= Time().realDelta + kTimeRounding;
    return isNew ? std::fmod(source._from, source.ClipLength()) : source.PlaybackTime();
}

void SoundOutput::Follow(SoundSource& source) {
    const bool isDue =
        source._state == SoundSource::State::Playing && Time().real >= source._since && !source._mute;
    const bool isHeard = isDue && !source.IsOver();
    const bool hasJumped = std::exchange(source._hasJumped, false);
    if (source._voice && (hasJumped || !isHeard)) {
        // Ends by itself, so that its last moments are still to be heard.
        const bool isEnding = isDue && !hasJumped;
        if (!isEnding) source._voice->isWanted = false;
        source._voice = nullptr;
    }
    if (!isHeard) return;

    const bool isNew = !source._voice;
    if (isNew)
        source._voice =
            std::make_shared<Voice>(source._clip->Name(), source._clip->Bytes(), Beginning(source));
    source._voice->gain = source._volume * _volume;
    source._voice->pitch = source._pitch;
    source._voice->loop = source._loop;
    if (isNew) Start(source._voice);
}

// Each sound that is playing begins again with the next step, at its present place.
void SoundOutput::BeginAgain() {
    for (auto* listed : SoundSource::All())
        if (const auto voice = std::exchange(listed->Self()._voice, nullptr)) voice->isWanted = false;
}

void SoundOutput::Start(std::shared_ptr<Voice> voice) {
    if (_recorder) _recorder->Play(voice);
    if (!_thread.joinable() && !Renderer::HasDisplay()) return;
    Open();
    {
        const std::lock_guard lock(_mutex);
        _starting.push_back(std::move(voice));
    }
    _changed.notify_one();
}

void SoundOutput::Open() {
    if (_thread.joinable()) return;
    TheApplication().PauseChanged.Add(this, &SoundOutput::SetPaused);
    _thread = std::thread([this] { Run(); });
}

void SoundOutput::Record(const std::filesystem::path& file) {
    _recorder = nullptr;
    _recorder = std::make_unique<SoundRecorder>(file);
    BeginAgain();  // so that what is playing is recorded, too
}

void SoundOutput::EndRecording() { _recorder = nullptr; }

SoundOutput::SoundOutput() = default;

SoundOutput::~SoundOutput() {
    if (!_thread.joinable()) return;
    {
        const std::lock_guard lock(_mutex);
        _isClosing = true;
    }
    _changed.notify_one();
    _thread.join();
}

// ---- The thread that plays ----

// A device is lost when it is unplugged, or when its server ends. It is sought again after twice the time
// each time, up to a limit: the system writes several lines to the console whenever there is none.
void SoundOutput::Run() {
    constexpr std::chrono::milliseconds kFirstWait(500), kLongestWait(30000);
    auto wait = kFirstWait;
    for (bool isSoughtAgain = false;; isSoughtAgain = true) {
        wait = PlayOnDevice(isSoughtAgain) ? kFirstWait : std::min(2 * wait, kLongestWait);
        std::unique_lock lock(_mutex);
        const auto isClosing = [this] {
            _starting.clear();  // what begins without a device is not heard later
            return _isClosing;
        };
        if (_changed.wait_for(lock, wait, isClosing)) return;
    }
}

// Returns false if there is none.
bool SoundOutput::PlayOnDevice(bool isSoughtAgain) {
    ALCdevice* device = alcOpenDevice(nullptr);
    // If many sounds together are too loud, the device turns them down for a moment, and does not distort
    // them.
    const ALCint wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    ALCcontext* context = device ? alcCreateContext(device, wishes) : nullptr;
    if (context) {
        _isFoundAgain = isSoughtAgain;
        alcMakeContextCurrent(context);
        Play();
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
    } else {
        Log(LogLevel::Info, "Sound", "There is no sound device");
    }
    if (device) alcCloseDevice(device);
    return context;
}

// Returns when the device is lost, or the output closes.
void SoundOutput::Play() {
    constexpr std::chrono::milliseconds kStep(10);
    ALCdevice* const device = alcGetContextsDevice(alcGetCurrentContext());
    std::vector<std::unique_ptr<SoundStream>> streams;
    std::unique_lock lock(_mutex);
    while (!_isClosing || !streams.empty()) {
        const auto isCalled = [&] { return !_starting.empty() || (_isClosing && streams.empty()); };
        if (streams.empty())
            _changed.wait(lock, isCalled);
        else
            _changed.wait_for(lock, kStep, isCalled);
        ALCint isConnected = ALC_TRUE;
        alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
        if (!isConnected) return;
        const std::vector<std::shared_ptr<Voice>> starting = std::exchange(_starting, {});
        if (_isClosing)
            for (const auto& stream : streams) stream->Played().isWanted = false;
        lock.unlock();
        for (const auto& voice : starting) streams.push_back(std::make_unique<SoundStream>(voice));
        std::erase_if(streams, [&](const auto& stream) { return !stream->Feed(_isPaused); });
        lock.lock();
    }
}

}  // namespace Engine
