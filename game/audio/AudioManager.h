#pragma once

#include <array>
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "engine/audio/SoundSource.h"
#include "engine/scene/Component.h"
#include "game/audio/AudioEvent.h"

namespace Slots {

class AudioEventSet;

// Plays all sounds of the game, by the names of their events:
//
//     AudioManager::Instance()->TriggerOneShot("button_press_event");
//
// A name that no loaded event set has is silence, and so is a sound for which no channel is free: nobody who
// triggers one has to care. The answer is then `nullptr`.
class AudioManager : public Engine::Component {
public:
    struct AudioSourceController;

    static AudioManager* Instance();  // made on first use; it outlives every change of scene
    static bool InstanceIsNull() { return !_instance; }

    // ---- What can be played ----

    // Transient sets leave together, when the player leaves a machine.
    void LoadAudioEventSet(const std::shared_ptr<AudioEventSet>& set, bool transient = false);
    void UnloadAudioEventSet(const std::shared_ptr<AudioEventSet>& set);
    void UnloadAllTransientAudioEventSets();

    std::vector<std::shared_ptr<AudioEvent>> AllLoadedAudioEvents() const;  // the last loaded set first
    bool AudioEventIdExists(std::string_view id, std::string_view suffix = {}) const;
    float GetClipLength(std::string_view id) const;  // in game time, which may run faster

    // "reel_stop", "PearlDivers", "" -> "reel_stop_PearlDivers_event"
    static std::string GetThemedEventName(std::string_view prefix, std::string_view themeName,
                                          std::string_view suffix);

    // ---- Sound effects ----

    // In the style of the event. With a suffix, the event whose name ends in it comes first, if there is one.
    void Trigger(const std::shared_ptr<AudioEvent>& event, std::string_view suffix = {});
    void Trigger(std::string_view id, std::string_view suffix = {});

    // However many trigger one at the same moment, it is heard once; others with its clip follow it closely.
    Engine::SoundSource* TriggerOneShot(std::string_view id, float delay = 0);
    Engine::SoundSource* TriggerOneShot(std::string_view id, std::string_view suffix, float delay = 0,
                                        float fade = 0, bool fadeOut = true);  // one-shots have no fades yet
    Engine::SoundSource* TriggerThemedOneShot(std::string_view prefix, std::string_view themeName,
                                              std::string_view suffix);
    Engine::SoundSource* TriggerLoopedSFX(std::string_view id, std::string_view suffix = {}, float delay = 0);

    void StopSound(std::string_view id);  // of any kind; a loop may have a closing sound
    void StopOneShots();
    void StopAudioLoops();
    void StopAllAudio();

    bool IsOneShotPlaying(std::string_view id) const;
    bool IsLoopedSFXPlaying(std::string_view id) const;
    std::vector<std::string> PlayingLoops() const;  // their ids

    // The next clip of an event with several is its first.
    void ResetAudioEventSequence(std::string_view id);
    void ResetEventSequence(const std::shared_ptr<AudioEvent>& event);

    void FadeLoopedSFX(std::string_view id, float delay = 0, std::function<void()> finished = {});
    // `finished` is called for each sound that was faded out.
    void FadeActiveAudioStyle(float duration, eAudioEventId style, std::function<void()> finished = {},
                              bool useAudioEventDuration = false);

    // ---- Music ----

    AudioSourceController* TriggerMusic(std::string_view id, float delay = 0, bool stopAllOtherMusic = false);
    AudioSourceController* TriggerThemedMusic(std::string_view prefix, std::string_view themeName,
                                              std::string_view suffix);
    bool IsMusicPlaying(std::string_view id = {}) const;  // without an id: any
    std::vector<std::string> PlayingMusic() const;        // their ids

    void MusicPause(std::string_view id = {});    // without an id: all
    void MusicUnPause(std::string_view id = {});  // without an id: what was paused with all
    void MusicStop();

    // Fades music out, all or that of one id, and then stops or pauses it. Does nothing, and does not call
    // `finished`, if that id is not playing.
    void FadeMusicOut(float delay = 0, std::function<void()> finished = {}, std::string_view musicId = {},
                      bool pauseAfterFade = false);
    void FadeMusicIn(std::string_view musicId, float delay = 0, std::function<void()> finished = {});
    bool IsMusicFading() const { return _fadeOut.IsRunning(); }  // out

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

    // As they hold now: everything is on until the core sounds are there.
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

    // A sound source, and what it plays.
    struct AudioSourceController {
        Engine::SoundSource audioSource;
        std::string id;           // of the event that it has played last
        float initialVolume = 0;  // the event's own
        float fade = 1;           // what a fade leaves of that
        float musicFadeStart = 0, musicFadeDuration = 0;
        float musicFadeMark = 0;  // seconds since the music was last triggered
        bool fadeCurveEnabled = false;
        Engine::Curve fadeCurve;
        double beginning = 0;     // of its sound, in real time: it may still wait for it
        int soundCount = 0;       // what it has begun to play; tells a routine when its own sound is over
        bool isHeldBack = false;  // with all music, until that goes on

        void Reset();
        bool IsOver(int sound) const;  // paused is not over
        void SetEffectiveVolume(bool isOn, float settingsLevel);
        void SetEffectiveSFXVolume();
        void SetEffectiveMusicVolume();
    };

    void OnCreated() override;
    void OnLateFrame() override;

private:
    static constexpr int MaxAudioSources = 16, kLoopSources = 2, kMusicSources = 2;

    // An event that can be played by its name.
    struct AudioInst {
        std::shared_ptr<AudioEvent> AudioEventReference;
        int bucketIndex = 0;  // of a clip, for the next choice
        int positionIndex = -1;
    };

    Engine::Routine LoadCoreSets();
    void RebuildDictionary();
    AudioInst* FindEvent(std::string_view id, std::string_view suffix = {});

    static std::shared_ptr<Engine::AudioClip> ChooseClip(AudioInst& event);
    static void SetUp(AudioSourceController& channel, AudioInst& event);
    static float DelayOf(const AudioEvent& event, float delay);
    static void Start(AudioSourceController& channel, AudioInst& event, float delay);
    AudioSourceController* FindTwin(const AudioSourceController& channel, float delay);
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

    std::array<AudioSourceController, MaxAudioSources> _oneShots;
    std::array<AudioSourceController, kLoopSources> _loops;
    std::array<AudioSourceController, kMusicSources> _music;
    std::vector<AudioSourceController*> _musicLoopsPool, _musicLoops;  // idle; active, the oldest first

    AudioSourceController* _duckingChannel = nullptr;  // not lowered itself
    int _duckingSound = 0;
    float _duckedTo = 1, _duckedVolumePercentage = 1;  // where it is going, and where it is
    std::string _fadingLoopedSFXId;
    std::vector<AudioSourceController*> _fadingOut, _fadingIn;
    bool _pausesAfterFade = false;
    Engine::RoutineHandle _followUp, _musicFollowUp, _loopFade, _fadeOut, _fadeIn;
};

}  // namespace Slots
