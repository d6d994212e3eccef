#include "engine/animation/AnimatorWait.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"

namespace Slots {

// On the frame of the reels: the first of the plain free spins waits while a character brings their
// multiplier, which stays to their end.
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
        BonusController& bonuses = SlotGod::Instance()->CurrentSlotGame()->BonusController();
        bonuses.StartNewBonus.Add(this, &FreeSpinFrameMultiplier::BonusControllerOnStartNewBonus);
        bonuses.BonusEnded.Add(this, &FreeSpinFrameMultiplier::BonusControllerOnBonusEnded);
    }

    void BonusControllerOnStartNewBonus(IBonus* bonus) {
        if (!Engine::IsExactly<FreeSpinBonus>(*bonus)) return;
        _freeSpinBonus = static_cast<FreeSpinBonus*>(bonus);
        _freeSpinBonus->OnStateAssigned.Add(this, &FreeSpinFrameMultiplier::FreeSpinBonusOnOnStateAssigned);
    }

    void FreeSpinBonusOnOnStateAssigned(FreeSpinStates state) {
        if (state == FreeSpinStates::Spinning && !std::exchange(_didShowTrigger, true))
            StartRoutine(Highlight());
    }

    Engine::Routine Highlight() {
        _freeSpinBonus->Pause();
        if (_onShowAudioEvent) AudioManager::Instance()->Trigger(_onShowAudioEvent);
        co_await Engine::TriggerToEnd(_frameAnimator, ShowMultiplierTrigger, kHighlightState);
        co_await Engine::NextFrame();  // never from within the assignment
        _frameAnimator->SetTrigger(HideCharacterTrigger);
        if (_freeSpinBonus) _freeSpinBonus->Resume();
    }

    void BonusControllerOnBonusEnded(IBonus* bonus) {
        if (bonus != _freeSpinBonus.Get()) return;
        std::exchange(_freeSpinBonus, nullptr)->OnStateAssigned.RemoveListenersOf(this);
        if (std::exchange(_didShowTrigger, false)) _frameAnimator->SetTrigger(HideMultiplierTrigger);
    }

    Engine::Ref<Engine::Animator> _frameAnimator;
    std::shared_ptr<AudioEvent> _onShowAudioEvent;
    AUTHORED(FreeSpinFrameMultiplier, _frameAnimator, _onShowAudioEvent)

    Engine::Ref<FreeSpinBonus> _freeSpinBonus;
    bool _didShowTrigger = false;  // in this bonus
};
DESCRIBED(FreeSpinFrameMultiplier, Engine::Component);

}  // namespace Slots
