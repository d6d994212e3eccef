#pragma once

#include <string>
#include <string_view>

#include "game/machine_view/GameViewPart.h"

namespace Engine {
class SoundSource;
}

namespace Slots {

class IReel;
class SlotGame;
enum class StringerType;
struct AnticipationState;
struct SlotGameEvent;

// The machine's music, and the sounds that answer its reels and events. Each machine has three pieces: one
// between spins, one while the reels spin, and one for its bonuses.
class GameViewAudio : public GameViewPart {
public:
    void InitializeGameAudioController();  // the intro, once the machine is ready
    void Follow(SlotGame& machine);        // from now on its reels and events are heard

    void StartSpinAudio();

    // Empty for the music during spins, or "Scatter" for bonuses.
    void StartThemeMusic(std::string_view musicIdSuffix = {});
    void EndBonusMusic();
    void PauseThemeMusic();
    void FadeThemeMusic();  // some time after the spin
    void EndMusic();        // the player leaves
    void PlayStingerSound(StringerType type, bool pauseMusic);
    void ReturnMusicAfter(const Engine::SoundSource* jingle);  // at once if it is null
    float DelayMusicFade = 1.75f;                              // in seconds

    void OnFrame() override;

private:
    void GiveWay();  // to another piece of music
    Engine::Routine PlayEnterMachineAudio();
    Engine::Routine WaitForIntroAudio(float seconds);
    void AutoSpinAudioEventOnFirstSpin();
    void TriggeredSlotGameEvent(const SlotGameEvent& slotGameEvent);
    void ReelBounced(IReel* reel);
    void ReelAnticipating(const AnticipationState& anticipationState);

    Engine::RoutineHandle _intro;
    bool _isHeard = false;  // from the intro until the player leaves
    float _silence = 0;     // seconds without any sound so far
    std::string _filling;   // the music that fills a silence; empty if none does
    AUTHORED(GameViewAudio, DelayMusicFade)
};

}  // namespace Slots
