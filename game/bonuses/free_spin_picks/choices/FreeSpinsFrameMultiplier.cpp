/*
 * Follows a chosen free spin bonus through a chain of events and shows the multiplier of its spins
 * on a label. Listeners are added step by step: once the machine is ready, to its bonus controller
 * and payline manager; when a pick starts, to the pick; when the pick enters Transition, to the
 * free spins behind it. Spin results then switch the label on and update it, payline wins animate
 * it, and the end of the pick hides it and takes the last two listeners away again. The handlers
 * share _freeSpinPick, and whether _multiplierObject is active tells them if a multiplier has been
 * shown yet.
 */
#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/free_spin_picks/choices/VerozezizIzozoFreeSpinPickPlayerAgency.h"
#include "game/core/text/Format.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/slot/BonusController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/Multipliers.h"
#include "game/spin_service/model/SpinResult.h"

namespace Slots {

// Shows the multiplier of chosen free spins beside the reels, and animates it with each win.
class FreeSpinsFrameMultiplier : public Engine::Component {
public:
    void OnCreated() override {
        // Without a SlotGod nothing is subscribed, and the component stays idle.
        if (const auto god = SlotGod::Instance())
            god->StartingMachineIsReady.Add(this,
                                            &FreeSpinsFrameMultiplier::InstanceOnStartingMachineIsReady);
    }

private:
    void InstanceOnStartingMachineIsReady() {
        // Unsubscribes first, so that a repeated event can't add the three listeners below a
        // second time.
        SlotGod::Instance()->StartingMachineIsReady.RemoveListenersOf(this);
        SlotGame& machine = *SlotGod::Instance()->CurrentSlotGame();
        machine.BonusController().StartNewBonus.Add(
            this, &FreeSpinsFrameMultiplier::BonusControllerOnStartNewBonus);
        machine.BonusController().BonusEnded.Add(this,
                                                 &FreeSpinsFrameMultiplier::BonusControllerOnBonusEnded);
        machine.PaylineManager()->StateChanged.Add(this,
                                                   &FreeSpinsFrameMultiplier::PaylineManagerOnStateChanged);
    }

    void BonusControllerOnStartNewBonus(IBonus* bonus) {
        // Another kind of bonus makes the cast null. That also clears the earlier pick, so the end
        // of the other bonus does not match in BonusControllerOnBonusEnded.
        _freeSpinPick = dynamic_cast<VerozezizIzozoFreeSpinPickPlayerAgency*>(bonus);
        if (_freeSpinPick) _freeSpinPick->StateChanged.Add(this, &FreeSpinsFrameMultiplier::OnStateChanged);
    }

    void OnStateChanged(FreeSpinChoiceBonus::States state) {
        // Transition is the state that the pick names in FirstState, so the free spins are
        // listened to before their results arrive.
        if (state != FreeSpinChoiceBonus::States::Transition) return;
        _freeSpinPick->FreeSpinBonus()->StateChanged.Add(
            this, &FreeSpinsFrameMultiplier::FreeSpinBonusOnStateChanged);
    }

    void FreeSpinBonusOnStateChanged(FreeSpinStates state) {
        if (state != FreeSpinStates::SpinningAfterResult) return;
        const auto& result = _freeSpinPick->FreeSpinBonus()->CurrentSpin()->MultiplierResult;
        // A spin without a multiplier result leaves the label as it was, hidden or with its last
        // text.
        if (!result) return;
        // Only the first result since the label was hidden plays the sound and the show trigger;
        // later ones just change the text.
        if (!_multiplierObject->IsActive()) {
            if (_onShowMultiplierAudioEvent) AudioManager::Instance()->Trigger(_onShowMultiplierAudioEvent);
            _multiplierObject->SetActive(true);
            if (_multiplierAnimator) _multiplierAnimator->SetTrigger(_onShowTrigger);
        }
        // A multiplier of 5 reads "X5"; a result without a number leaves the "X" alone.
        _multiplierText->SetText("X" + (result->Multiplier ? ToText(*result->Multiplier) : ""));
    }

    // The animator keeps a trigger until it can act on it, so one set in the base game would fire with the
    // first free spin.
    void PaylineManagerOnStateChanged(PaylineManager::PaylineState state) {
        if (state == PaylineManager::PaylineState::FirstCycle && _multiplierAnimator &&
            _multiplierObject->IsActive())
            _multiplierAnimator->SetTrigger(_onPaylineWinTrigger);
    }

    void BonusControllerOnBonusEnded(IBonus* bonus) {
        // Other bonuses end through the same event and must not hide the label.
        if (bonus != _freeSpinPick.Get()) return;
        _multiplierObject->SetActive(false);
        // If the same objects serve a later pick, a listener left here would make the handlers run
        // twice for one state.
        _freeSpinPick->FreeSpinBonus()->StateChanged.RemoveListenersOf(this);
        _freeSpinPick->StateChanged.RemoveListenersOf(this);
    }

    // Null until a pick starts. It is not cleared when the pick ends, only replaced when the next
    // bonus starts.
    Engine::Ref<VerozezizIzozoFreeSpinPickPlayerAgency> _freeSpinPick;

    Engine::Ref<Engine::SceneObject> _multiplierObject;
    // May be unset, so the handlers test it before they set a trigger.
    Engine::OptionalRef<Engine::Animator> _multiplierAnimator;
    Engine::Ref<Engine::Label> _multiplierText;
    std::shared_ptr<AudioEvent> _onShowMultiplierAudioEvent;
    std::string _onShowTrigger = "TriggerOnShow", _onPaylineWinTrigger = "TriggerPaylineWin";
    AUTHORED(FreeSpinsFrameMultiplier, _multiplierObject, _multiplierAnimator, _multiplierText,
             _onShowMultiplierAudioEvent, _onShowTrigger, _onPaylineWinTrigger)
};
DESCRIBED(FreeSpinsFrameMultiplier, Engine::Component);

}  // namespace Slots
