#pragma once

#include <array>
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>

#include "engine/audio/SoundSource.h"
#include "engine/scene/Component.h"
#include "game/audio/AudioEvent.h"

namespace Slots {

class AudioEventSet;

// Plays all sounds of the game by the names of their events:
//
//     AudioManager::Instance()->TriggerOneShot("button_press_event");
//
// If no loaded event set has the name, or if no channel is free, nothing is played and the result is null.
// Callers don't have to check it.
class AudioManager : public Engine::Component {
public:
    struct AudioSourceController;

    static AudioManager* Instance();  // made on first use; stays when the scene changes
    static bool InstanceIsNull() { return !_instance; }

    // ---- Event sets ----

    // Transient sets are unloaded together when the player leaves a machine.
    void LoadAudioEventSet(const std::shared_ptr<AudioEventSet>& set, bool transient = false);
    void UnloadAudioEventSet(const std::shared_ptr<AudioEventSet>& set);
    void UnloadAllTransientAudioEventSets();

    std::vector<std::shared_ptr<AudioEvent>> AllLoadedAudioEvents() const;  // starts with the set loaded last
    bool AudioEventIdExists(std::string_view id, std::string_view suffix = {}) const;
    float GetClipLength(std::string_view id) const;  // in game time, which may run faster than real time

    // "reel_stop", "PearlDivers", "" -> "reel_stop_PearlDivers_event"
    static std::string GetThemedEventName(std::string_view prefix, std::string_view themeName,
                                          std::string_view suffix);

    // ---- Sound effects ----

    // Plays an event on the kind of channel that its style names. With a suffix, an event whose name also has
    // this suffix is preferred.
    void Trigger(const std::shared_ptr<AudioEvent>& event, std::string_view suffix = {});
    void Trigger(std::string_view id, std::string_view suffix = {});

    // If an event is triggered several times at the same moment, it is played once. Other events with the
    // same clip follow it after a short delay. `fade` and `fadeOut` have no effect yet.
    Engine::SoundSource* TriggerOneShot(std::string_view id, float delay = 0);
    Engine::SoundSource* TriggerOneShot(std::string_view id, std::string_view suffix, float delay = 0,
                                        float fade = 0, bool fadeOut = true);
    Engine::SoundSource* TriggerThemedOneShot(std::string_view prefix, std::string_view themeName,
                                              std::string_view suffix);
    Engine::SoundSource* TriggerLoopedSFX(std::string_view id, std::string_view suffix = {}, float delay = 0);

    void StopSound(std::string_view id);  // of any kind; a loop may then play a closing sound
    void StopOneShots();
    void StopAudioLoops();
    void StopAllAudio();

    bool IsOneShotPlaying(std::string_view id) const;
    bool IsLoopedSFXPlaying(std::string_view id) const;
    std::vector<std::string> PlayingLoops() const;  // the names of their events
    bool AreSoundsHeard() const;                    // any effects, apart from echoes

    // Makes an event with several clips start with its first one again.
    void ResetAudioEventSequence(std::string_view id);
    void ResetEventSequence(const std::shared_ptr<AudioEvent>& event);

    void FadeLoopedSFX(std::string_view id, float delay = 0, std::function<void()> finished = {});
    // `finished` is called once for each sound that has faded out.
    void FadeActiveAudioStyle(float duration, eAudioEventId style, std::function<void()> finished = {},
                              bool useAudioEventDuration = false);

    // ---- Music ----

    AudioSourceController* TriggerMusic(std::string_view id, float delay = 0, bool stopAllOtherMusic = false);
    AudioSourceController* TriggerThemedMusic(std::string_view prefix, std::string_view themeName,
                                              std::string_view suffix);
    bool IsMusicPlaying(std::string_view id = {}) const;  // any music if `id` is empty
    std::vector<std::string> PlayingMusic() const;        // the names of its events
    bool IsOnlyMusic(std::string_view id) const;          // it plays, and no other piece does

    void MusicPause(std::string_view id = {});  // all music if `id` is empty
    // If `id` is empty, continues what `MusicPause` has paused without an id.
    void MusicUnPause(std::string_view id = {});
    // Pauses the music for sounds that follow, if the player hears them. Returns whether it did.
    bool PauseMusicForSounds();
    void MusicStop();

    // Fades out the music with this id, or all music, and then stops or pauses it. If it is not playing,
    // nothing happens, and `finished` is not called.
    void FadeMusicOut(float delay = 0, std::function<void()> finished = {}, std::string_view musicId = {},
                      bool pauseAfterFade = false);
    void FadeMusicIn(std::string_view musicId, float delay = 0, std::function<void()> finished = {});
    bool IsMusicFading() const { return _fadeOut.IsRunning(); }  // only while fading out

    // ---- The player's settings ----

    // As they are saved.
    bool PrefsMusicEnabled() const;
    float PrefsMusicVolume() const;
    bool PrefsSFXEnabled() const;
    float PrefsSFXVolume() const;

    void SetMusicEnabled(bool enabled);
    void SetMusicVolume(float volume);
    void SetSFXEnabled(bool enabled);
    void SetSFXVolume(float volume);

    // As they apply now: everything is on until the core sounds are loaded.
    bool GetMusicEnabled() const { return !_followsSettings || PrefsMusicEnabled(); }
    float GetMusicVolume() const { return _followsSettings ? PrefsMusicVolume() : 1; }
    bool GetSFXEnabled() const { return !_followsSettings || PrefsSFXEnabled(); }
    float GetSFXVolume() const { return _followsSettings ? PrefsSFXVolume() : 1; }

    float GetDuckedVolume(float volume) const { return _duckedVolumePercentage * volume; }
    float GetMutedSFXVolume(float volume) const { return GetSFXEnabled() ? volume * GetSFXVolume() : 0; }
    float GetMutedMusicVolume(float volume) const {
        return GetMusicEnabled() ? volume * GetMusicVolume() : 0;
    }
    void ReapplyVolumeLevels();

    // A channel: a sound source and the event that it plays.
    struct AudioSourceController {
        Engine::SoundSource audioSource;
        std::string id;           // the event that was played last
        float initialVolume = 0;  // the volume of the event itself
        float fade = 1;           // factor of a running fade
        float musicFadeStart = 0, musicFadeDuration = 0;
        float musicFadeMark = 0;  // seconds since this music was last triggered
        bool fadeCurveEnabled = false;
        Engine::Curve fadeCurve;
        double beginning = 0;  // when the sound starts, in real time; may lie in the future
        // Counts the sounds on this channel, so that a routine notices when its own is over.
        int soundCount = 0;
        bool isHeldBack = false;  // paused together with all music
        bool isJingle = false, isFanfare = false;

        void Reset();
        bool IsOver(int sound) const;  // a paused sound is not over
        bool HasDiedAway() const;
        void SetEffectiveVolume(bool isOn, float settingsLevel);
        void SetEffectiveSFXVolume();
        void SetEffectiveMusicVolume();
    };

    void OnCreated() override;
    void OnLateFrame() override;

private:
    static constexpr int MaxAudioSources = 16, kLoopSources = 2, kMusicSources = 2;

    // An event in a loaded set.
    struct AudioInst {
        std::shared_ptr<AudioEvent> AudioEventReference;
        int bucketIndex = 0;  // where the search for the next clip starts
        int positionIndex = -1;
    };

    Engine::Routine LoadCoreSets();
    void AnswerClick();
    void RebuildDictionary();
    AudioInst* FindEvent(std::string_view id, std::string_view suffix = {});

    static std::shared_ptr<Engine::AudioClip> ChooseClip(AudioInst& event);
    static void SetUp(AudioSourceController& channel, AudioInst& event);
    static float DelayOf(const AudioEvent& event, float delay);
    static void Start(AudioSourceController& channel, AudioInst& event, float delay);
    AudioSourceController* FindTwin(const AudioSourceController& channel, float delay);
    Engine::Routine RelieveOlder(AudioSourceController* channel);
    void FollowDucking();
    Engine::Routine FollowUp(AudioSourceController* channel, std::shared_ptr<AudioEvent> linkedEvent);

    Engine::Routine Fade(float delay, float duration, std::function<void(float)> step);
    Engine::Routine FadeLoopOut(AudioSourceController* channel, float delay, std::function<void()> finished);
    Engine::Routine FadeOneShotOut(AudioSourceController* channel, float duration,
                                   std::function<void()> finished);
    Engine::Routine FadeOut(float delay, std::function<void()> finished);
    Engine::Routine FadeIn(float delay, float duration, std::function<void()> finished);
    void StopLoopFade() { _loopFade.Stop(); }
    void StopFadeOut();
    void StopFadeIn();
    void ReleaseFinishedMusic();
    void ReleaseUnheardMusic();
    void Release(AudioSourceController* channel);
    static void Continue(AudioSourceController& channel);

    void FollowCurve(AudioSourceController& channel, float volume);
    void FadeForgottenMusic(AudioSourceController& channel);
    void FollowMusicSettings();
    void FollowSFXSettings();

    static inline Engine::Ref<AudioManager> _instance;

    std::vector<std::shared_ptr<AudioEventSet>> _loadedAudioEventSets;
    std::map<std::string, AudioInst, std::less<>> _audioInstanceDictionary;
    bool _followsSettings = false;
    std::optional<double> _clicked;  // when a button was clicked in this frame, in real time

    std::array<AudioSourceController, MaxAudioSources> _oneShots;
    std::array<AudioSourceController, kLoopSources> _loops;
    std::array<AudioSourceController, kMusicSources> _music;
    // Free channels; used ones, the oldest first.
    std::vector<AudioSourceController*> _musicLoopsPool, _musicLoops;

    AudioSourceController* _duckingChannel = nullptr;  // lowers all other channels
    int _duckingSound = 0;
    // The target and the present value of the ducked volume.
    float _duckedTo = 1, _duckedVolumePercentage = 1;
    std::string _fadingLoopedSFXId;
    std::vector<AudioSourceController*> _fadingOut, _fadingIn;
    bool _pausesAfterFade = false;
    Engine::RoutineHandle _followUp, _musicFollowUp, _loopFade, _fadeOut, _fadeIn;
};

}  // namespace Slots
