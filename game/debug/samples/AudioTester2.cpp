/*
 * Tries out the `AudioManager` by hand. On start it loads the needed event sets, colours both
 * labels by the current switches and may start the music; after that the handlers pass each action
 * straight to the manager.
 */
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEvent.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/debug/samples/SampleScene.h"

namespace Slots {

// Plays a piece of music and a sound, and has the two sound switches of the settings.
class AudioTester2 : public SampleScene {
public:
    void OnStarted() override {
        Journal::Initialize(std::make_shared<LogVexel>(), {});
        // The sets come first, because `DoPlayMusic` may trigger an event further down.
        for (const auto& set : AudioEventSetsNeeded) Audio().LoadAudioEventSet(set);
        UpdateMusicStatus(Audio().GetMusicEnabled());
        UpdateSFXStatus(Audio().GetSFXEnabled());
        if (PlayMusicOnStart) DoPlayMusic();
    }

private:
    void ToggleMusic() {
        Audio().SetMusicEnabled(!Audio().GetMusicEnabled());
        // Asks the manager again instead of reusing the requested value, so the label shows the
        // state that is really in force.
        UpdateMusicStatus(Audio().GetMusicEnabled());
    }
    void ToggleSFX() {
        Audio().SetSFXEnabled(!Audio().GetSFXEnabled());
        UpdateSFXStatus(Audio().GetSFXEnabled());
    }
    void UpdateMusicStatus(bool isOn) { MusicStateText->SetColor(ColorOf(isOn)); }
    void UpdateSFXStatus(bool isOn) { SFXStateText->SetColor(ColorOf(isOn)); }
    void DoPlaySFX() { Audio().Trigger(TargetSFX); }
    // Music is triggered by its id, so `TargetMusic` must be assigned; the sound is passed as an
    // event.
    void DoPlayMusic() { Audio().TriggerMusic(TargetMusic->id); }
    void DoStopMusic() { Audio().MusicStop(); }

    static AudioManager& Audio() { return *AudioManager::Instance(); }
    // Green stands for on, black for off.
    static Engine::Color ColorOf(bool isOn) {
        return isOn ? Engine::Color{0, 255, 0} : Engine::Color{0, 0, 0};
    }

    std::vector<std::shared_ptr<AudioEventSet>> AudioEventSetsNeeded;
    std::shared_ptr<AudioEvent> TargetMusic, TargetSFX;
    bool PlayMusicOnStart = false;
    Engine::Ref<Engine::Label> MusicStateText, SFXStateText;

    AUTHORED(AudioTester2, AudioEventSetsNeeded, TargetMusic, TargetSFX, PlayMusicOnStart, MusicStateText,
             SFXStateText, ToggleMusic, ToggleSFX, DoPlaySFX, DoPlayMusic, DoStopMusic)
};
DESCRIBED(AudioTester2, SampleScene);

}  // namespace Slots
