/*
 * Drives the animators of a cabinet from the events of the machine. Each Initialize subscribes its
 * part, and from then on the drums follow the start and bounce of the reels, the bank follows the
 * states of the machine, and the lamps follow the display of the paylines. Paired triggers go
 * through SwitchBy, so that only the latest of two opposite requests is left waiting.
 */
#include "game/features/stepper/StepperParts.h"

#include "engine/animation/Animator.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

DESCRIBED(StepperReel, Engine::Component);
DESCRIBED(StepperReelBank, Engine::Component);
DESCRIBED(StepperPayline, Engine::Component);
DESCRIBED(StepperPaylineController, Engine::Component);

// Resets the opposite trigger first: if it is still waiting, it would undo this one later.
static void SwitchBy(Engine::Animator& animator, const char* trigger, const char* opposite) {
    animator.ResetTrigger(opposite);
    animator.SetTrigger(trigger);
}

// ---- A drum ----

void StepperReel::Initialize(SlotGame& slotGame) {
    _spinTime = Engine::RandomNumber(0, 1);  // random, so that the drums do not turn in step
    _animator->SetFloat("CycleOffset", _spinTime);
    slotGame.ReelManager()->ReelsStarted.Add(this,
                                             [this] { _animator->Play("Base Layer.Spin", 0, _spinTime); });
    slotGame.ReelManager()->ReelBounce.Add(this, [this](IReel* reel) {
        if (int(reel->Index()) != _index) return;
        // Only the fraction of the time is kept: after 3.25 rounds of the clip the next spin
        // starts at 0.25.
        _spinTime = std::fmod(_animator->CurrentState().normalizedTime, 1.f);
        _animator->Play("Base Layer.Default", 0);
    });
}

// ---- The bank ----

void StepperReelBank::Initialize(SlotGame& slotGame) {
    slotGame.StateChanged.Add(this, [this](SlotGame::SlotStates state) {
        using enum SlotGame::SlotStates;
        if (state == Idle) _lightsAnimator->Play("FadeOut");
        if (state == Spinning) {
            // A new spin may begin before the lines have completed their cycle, so the window is
            // darkened here too.
            TurnOff();
            SwitchBy(*_lightsAnimator, "ReelsSpinning", "IsWinning");
        }
        if (state == RewardingPaylines) {
            SwitchBy(*ReelBankAnimator, "TriggerTurnOn", "TriggerTurnOff");
            SwitchBy(*_lightsAnimator, "IsWinning", "ReelsSpinning");
            _isOn = true;
        }
    });
    slotGame.PaylineManager()->CycleComplete.Add(this, &StepperReelBank::TurnOff);
}

void StepperReelBank::TurnOff() {
    // Both a new spin and the end of a cycle call this. The flag lets just the first of them set
    // the trigger, as a second one could stay waiting in the animator.
    if (std::exchange(_isOn, false)) SwitchBy(*ReelBankAnimator, "TriggerTurnOff", "TriggerTurnOn");
}

void StepperReelBank::HandleAnticipationOn() { ReelBankAnimator->SetBool("isAnticipating", true); }
void StepperReelBank::HandleAnticipationOff() { ReelBankAnimator->SetBool("isAnticipating", false); }

// ---- The lamps of the lines ----

void StepperPayline::TurnOn() { SwitchBy(*_animator, "TriggerOn", "TriggerOff"); }
void StepperPayline::TurnOff() { SwitchBy(*_animator, "TriggerOff", "TriggerOn"); }

void StepperPaylineController::Initialize(SlotGame& slotGame) {
    slotGame.ReelManager()->ReelsStarted.Add(this, [this] {
        _mayLight = true;
        for (const auto& lamp : _paylines) lamp->TurnOff();
    });
    PaylineManager& paylines = *slotGame.PaylineManager();
    // A win without a payline index becomes -1, which lights nothing as long as no lamp has that
    // index.
    paylines.SinglePaylineCycled.Add(this,
                                     [this](const auto& win) { Light(win->PaylineIndex.value_or(-1)); });
    paylines.AllPaylinesShow.Add(this, [this](const auto& wins) {
        if (wins)
            for (const auto& win : *wins) Light(win->PaylineIndex.value_or(-1));
    });
    // From here until the next start of the reels, further reports of lines light no more lamps.
    paylines.CycleComplete.Add(this, [this] { _mayLight = false; });
}

void StepperPaylineController::Light(int paylineIndex) {
    for (const auto& lamp : _paylines)
        if (_mayLight && lamp->Index == paylineIndex) lamp->TurnOn();
}

}  // namespace Slots
