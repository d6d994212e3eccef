#pragma once

#include <string>

#include "game/slot/ReelResultInfo.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

class AnimateTextCounting;

// Celebrates the machine's last win in a dialog; the machines have a `BigWinController` instead. The dialog's
// animation calls the functions that count, play sounds and close it. A tap skips ahead; a `DetectTouch` on
// the same object notices it.
class BigWinScript : public Overlay {
public:
    ReelsResultType BigWinType = ReelsResultType::BigWin;

    void TriggerIntroAudio();
    void StartBurst(float stateTime);  // seconds in which the count has to end
    void SkipCelebration();
    void TriggerTailAudio();
    void Stop() { Dismiss(); }

    void OverlayAwake() override;
    void OverlayStart() override;

private:
    std::string SoundOfClass(const char* part) const;  // empty, with an error logged, if the win is not big
    Engine::Routine CountLater(float seconds);

    Engine::Ref<AnimateTextCounting> PayoutText;  // on the same object as its label
    Engine::Ref<Engine::SceneObject> CoinContainer;
    float CountingDelay = 0.35f;  // in seconds
    Engine::RoutineHandle _countingStart;

    AUTHORED(BigWinScript, PayoutText, CoinContainer, CountingDelay, BigWinType, TriggerIntroAudio,
             StartBurst, SkipCelebration, TriggerTailAudio, Stop)
};

}  // namespace Slots
