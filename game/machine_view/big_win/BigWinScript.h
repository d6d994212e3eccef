#pragma once

#include <string>

#include "game/slot/ReelResultInfo.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

class AnimateTextCounting;

// The celebration of the machine's last win in the form of a dialog. Its animation tells it when to count, to
// sound and to go; a tap that the `DetectTouch` beside it hears skips ahead.
class BigWinScript : public Overlay {
public:
    ReelsResultType BigWinType = ReelsResultType::BigWin;

    void TriggerIntroAudio();
    void StartBurst(float stateTime);  // seconds in which the count has to be over
    void SkipCelebration();
    void TriggerTailAudio();
    void Stop() { Dismiss(); }

    void OverlayAwake() override;
    void OverlayStart() override;

private:
    std::string SoundOfClass(const char* part) const;  // empty, with an error, for a win that is not big
    Engine::Routine CountLater(float seconds);

    Engine::Ref<AnimateTextCounting> PayoutText;  // beside its label
    Engine::Ref<Engine::SceneObject> CoinContainer;
    float CountingDelay = 0.35f;  // seconds
    Engine::RoutineHandle _countingStart;

    AUTHORED(BigWinScript, PayoutText, CoinContainer, CountingDelay, BigWinType, TriggerIntroAudio,
             StartBurst, SkipCelebration, TriggerTailAudio, Stop)
};

}  // namespace Slots
