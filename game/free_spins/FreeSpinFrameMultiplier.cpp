#include "engine/animation/AnimatorWait.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"

namespace Slots {

// Shows the multiplier of plain free spins on the frame of the reels. The first free spin waits while a
// character brings it, and it stays until the free spins end.
class FreeSpinFrameMultiplier : public Engine::Component {
public:
    void OnEnabled() override {
        if (const auto god = SlotGod::Instance())
            god->StartingMachineIsReady.Add(this, &FreeSpinFrameMultiplier::InstanceOnStartingMachineIsReady);
    }

    void CheckContent() override {
        if (!_frameAnimator->HasState(kHighlightState))
            throw std::runtime_error(std::string("its animator needs the state ") + kHighlightState);
    }

private:
    static constexpr const char *ShowMultiplierTrigger = "TriggerShowMultiplier",
                                *HideCharacterTrigger = "TriggerHideCharacter",
                                *HideMultiplierTrigger = "TriggerHideMultiplier",
                                *kHighlightState = "Base Layer.FrameMultiplierHilite";

    void InstanceOnStartingMachineIsReady() {
        SlotGod::Instance()->StartingMachineIsReady.RemoveListenersOf(this);
        _freeSpins.FollowPlain(*SlotGod::Instance()->CurrentSlotGame());
        _freeSpins.StateAssigned.Add(this, [this](FreeSpinStates state) {
            if (state == FreeSpinStates::Spinning && !std::exchange(_didShowTrigger, true))
                StartRoutine(_freeSpins.HoldFor(Highlight()));
        });
        _freeSpins.Ended.Add(this, [this] {
            if (std::exchange(_didShowTrigger, false)) _frameAnimator->SetTrigger(HideMultiplierTrigger);
        });
    }

    Engine::Routine Highlight() {
        if (_onShowAudioEvent) AudioManager::Instance()->Trigger(_onShowAudioEvent);
        co_await Engine::TriggerToEnd(_frameAnimator, ShowMultiplierTrigger, kHighlightState);
        // Without this frame, the free spins might be resumed while their state is still being assigned.
        co_await Engine::NextFrame();
        _frameAnimator->SetTrigger(HideCharacterTrigger);
    }

    Engine::Ref<Engine::Animator> _frameAnimator;
    std::shared_ptr<AudioEvent> _onShowAudioEvent;
    AUTHORED(FreeSpinFrameMultiplier, _frameAnimator, _onShowAudioEvent)

    FreeSpinsInPlay _freeSpins;
    bool _didShowTrigger = false;  // in the current free spins
};
DESCRIBED(FreeSpinFrameMultiplier, Engine::Component);

}  // namespace Slots
