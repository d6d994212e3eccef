// Components that let clips and events play sounds. Used by content only.
#include "engine/object/Described.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/effects/EffectTools.h"

namespace Slots {

using Engine::Component;

// Loads a set of sounds. A sound that is started by name does not start a second time while it plays, and can
// be stopped together with all others that were started so.
class TechArtAudioHandler : public Component {
public:
    // Plays the sound at every call, and always to its end.
    void PlayAudioEvent(const std::shared_ptr<AudioEvent>& evt) {
        if (evt) AudioManager::Instance()->TriggerOneShot(evt->id);
    }
    void PlayAudioEventByName(const std::string& audioName) {
        if (AudioManager::Instance()->IsOneShotPlaying(audioName)) return;
        AudioManager::Instance()->TriggerOneShot(audioName);
        Track(audioName, &AudioManager::IsOneShotPlaying);
    }
    void PlayloopedAudioEventByName(const std::string& audioName) {
        if (AudioManager::Instance()->IsLoopedSFXPlaying(audioName)) return;
        AudioManager::Instance()->TriggerLoopedSFX(audioName);
        Track(audioName, &AudioManager::IsLoopedSFXPlaying);
    }
    void StopAudioEventByName(const std::string& audioName) {
        AudioManager::Instance()->StopSound(audioName);
        std::erase(playingSounds, audioName);
    }
    void StopAllSounds() {
        Effects::Tell("StopAllSounds");
        for (const std::string& id : playingSounds) {
            Effects::Tell(id);
            if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopSound(id);
        }
    }

    void OnCreated() override {
        if (aes) AudioManager::Instance()->LoadAudioEventSet(aes, true);
    }

private:
    using IsPlaying = bool (AudioManager::*)(std::string_view) const;

    void Track(const std::string& id, IsPlaying isPlaying) {
        if (!std::ranges::count(playingSounds, id)) playingSounds.push_back(id);
        Effects::Start(*this, ForgetAtEnd(id, isPlaying));
    }
    Engine::Routine ForgetAtEnd(std::string id, IsPlaying isPlaying) {
        while (std::invoke(isPlaying, *AudioManager::Instance(), id)) co_await Engine::NextFrame();
        std::erase(playingSounds, id);
    }

    std::shared_ptr<AudioEventSet> aes;  // unloaded together with the machine
    std::vector<std::string> playingSounds;
    AUTHORED(TechArtAudioHandler, aes, PlayAudioEvent, PlayAudioEventByName, PlayloopedAudioEventByName,
             StopAudioEventByName, StopAllSounds)
};
DESCRIBED(TechArtAudioHandler, Component);

// `Regular` plays the event in its own style, without a delay.
enum class AudioEventType { Regular, SFX, Music };
BOOST_DESCRIBE_ENUM(AudioEventType, Regular, SFX, Music)

// Plays a sound when it is called, and optionally when it starts.
class AudioTrigger : public Component {
public:
    void PlayAudio() {
        const auto audio = AudioManager::Instance();
        switch (_eventType) {
            case AudioEventType::Regular: audio->Trigger(_audioEvent); break;
            case AudioEventType::SFX: audio->TriggerOneShot(_audioEvent, _delay); break;
            case AudioEventType::Music: audio->TriggerMusic(_audioEvent, _delay, stopAllOtherMusic); break;
        }
    }
    void OnStarted() override {
        if (_playOnStart) PlayAudio();
    }

private:
    std::string _audioEvent;
    AudioEventType _eventType = AudioEventType::Regular;
    float _delay = 0;
    bool _playOnStart = false, stopAllOtherMusic = false;
    AUTHORED(AudioTrigger, _audioEvent, _eventType, _delay, _playOnStart, stopAllOtherMusic, PlayAudio)
};
DESCRIBED(AudioTrigger, Component);

// Plays a sound whenever its object is activated, or only the first time.
class OnActivationAudio : public Component {
public:
    void OnEnabled() override {
        if (!std::exchange(_hasFired, true) || !FireOnce)
            AudioManager::Instance()->TriggerOneShot(_onActivationAudioEventName);
    }

private:
    std::string _onActivationAudioEventName = "lobby_key_unlock_02icon_change_event";
    bool FireOnce = false, _hasFired = false;
    AUTHORED(OnActivationAudio, _onActivationAudioEventName, FireOnce)
};
DESCRIBED(OnActivationAudio, Component);

}  // namespace Slots
