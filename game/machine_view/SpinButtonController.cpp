/*
 * Turns presses into actions according to the look of the button, an optional replacement action
 * and whether it is enabled. Changes of the look or the enabled flag both end in one method that
 * decides whether the button reacts. Spins start through the game view, while stopping goes
 * through the message hub and waits for its approval. Ending auto-spin picks the next look from
 * what is still running.
 */
#include "game/machine_view/SpinButtonController.h"

#include "engine/animation/Animator.h"
#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/core/Errors.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewCascades.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/ui/widgets/AdvancedButton.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SpinButtonController, Component);

// Needs an existing game view, since the result is used without a check.
static GameViewUIController& View() { return *GameViewUIController::Instance(); }

void SpinButtonController::OnStarted() {
    _spinButton->OnClick().Add(this, &SpinButtonController::Clicked);
    _spinButton->OnLongButtonPressedEvent().Add(this, &SpinButtonController::LongPressed);
    const auto showPressed = [this](bool isPressed) {
        // The inner lambda takes its own copy of isPressed, because the parameter is gone when the
        // event is raised.
        return [this, isPressed] { _spinButtonAnimator->SetBool("Pressed", isPressed); };
    };
    _spinButton->OnButtonDown().Add(this, showPressed(true));
    _spinButton->OnButtonUp().Add(this, showPressed(false));
}

void SpinButtonController::SetButtonState(SpinButtonState spinButtonState) {
    // The index is the value of SpinButtonState, so the order must match the enumeration: Skip is
    // 4 and gives "Skip Button". None has no trigger and is rejected below, as are values past the
    // end.
    static constexpr const char* triggers[] = {nullptr,       "Spin Button", "Auto Spin Button",
                                               "Stop Button", "Skip Button", "Free Spin Button"};
    const auto state = std::size_t(spinButtonState);
    if (state == 0 || state >= std::size(triggers)) throw ArgumentError("spinButtonState");
    // Setting the present state again does nothing, so the animation doesn't restart. As the state
    // begins as Normal, a first call with Normal sets no trigger either.
    if (std::exchange(_currentState, spinButtonState) == spinButtonState) return;
    // Clears what an earlier change may have left set, so that only the trigger of the new state
    // remains.
    for (const char* trigger : triggers)
        if (trigger) _spinButtonAnimator->ResetTrigger(trigger);
    _spinButtonAnimator->SetTrigger(triggers[state]);
    // Auto-spin begins with a long press, when OnButtonDown has already set the pressed look.
    if (spinButtonState == SpinButtonState::AutoSpin) _spinButtonAnimator->SetBool("Pressed", false);
    UpdateHearing();
}

void SpinButtonController::SetSpinButtonEnabled(bool enabled) {
    // The flag is stored during auto-spin too, though it has no visible effect then. It counts as
    // soon as another state is set, because SetButtonState calls UpdateHearing as well.
    _isEnabled = enabled;
    UpdateHearing();
}

// During auto-spin, the button always reacts, because the player must be able to stop betting at any moment.
void SpinButtonController::UpdateHearing() {
    const bool hears = _isEnabled || _currentState == SpinButtonState::AutoSpin;
    _spinButton->SetInteractable(hears);
    _spinButtonAnimator->SetBool("Enabled", hears);
}

bool SpinButtonController::WillSpin() const {
    // The machine can be null, so it is tested before its state is read. A replaced action rules
    // out a spin even if the button looks normal.
    const auto machine = SlotsEngineGetCurrentGame();
    return _currentState == SpinButtonState::Normal && _spinButton->IsInteractable() && !_overrideAction &&
           machine && !machine->IsSpinning() && !machine->IsPaused() && !View().Bonuses()->HasBonus();
}

void SpinButtonController::OverrideButtonAction(std::function<void()> overrideAction) {
    _overrideAction = std::move(overrideAction);
    // With a replacement, holding the button does the same as a click, so the animator is told
    // that it can't be held.
    _spinButtonAnimator->SetBool("CanBeHeld", !_overrideAction);
}

// ---- Presses ----

void SpinButtonController::Clicked() {
    // The copy keeps the function alive while it runs, even if it calls OverrideButtonAction. If
    // the button is disabled, the replacement is passed over, so a press during auto-spin still
    // ends it.
    if (const auto action = _overrideAction; action && _isEnabled) return action();
    switch (_currentState) {
        case SpinButtonState::Normal:
            // A hasty player presses twice to end auto-spin, and doesn't want to bet once more.
            if (Engine::Time().real >= _autoSpinEnded + Engine::kHaste) View().StartSpin();
            return;
        case SpinButtonState::AutoSpin: return EndAutoSpin();
        case SpinButtonState::Stop:
        case SpinButtonState::FreeSpin: return RequestStop();
        case SpinButtonState::Skip:
            if (const auto wins = TheGameState().SlotsEnginePaylineManager()) wins->Skip();
            return;
        case SpinButtonState::None: return;
    }
}

// Does what a quick press does, wherever it can't start auto-spin.
void SpinButtonController::LongPressed() {
    // On a button that shows STOP, for instance, a long press stops the reels. The same goes for a
    // replaced action or when the view can't spin.
    if (_currentState != SpinButtonState::Normal || _overrideAction || !View().CanSpin()) return Clicked();
    if (TheGameState().IsAutoSpinMode) return;
    // Mode and look are set before the spin starts, so that everything called by StartSpin already
    // finds auto-spin in force.
    View().SetAutoSpin(true);
    TheGameState().ClearAutoSpinVariables();
    SetButtonState(SpinButtonState::AutoSpin);
    View().StartSpin();
}

void SpinButtonController::EndAutoSpin() {
    // Clicked compares the time of its press with this to ignore a hasty second one.
    _autoSpinEnded = Engine::Time().real;
    View().StopWaitingForNextSpin();
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    View().SetAutoSpin(false);
    const auto machine = SlotsEngineGetCurrentGame();
    if (machine && machine->IsSpinning()) {
        // The state is set before the request, because StopReels can run inside it and choose the
        // next look, which would otherwise be overwritten.
        SetButtonState(SpinButtonState::Stop);
        return RequestStop();
    }
    // Cascades come before free spins: a cascade within a free spin can be skipped first.
    if (View().Cascades()->HasCascadingReelResult()) return SetButtonState(SpinButtonState::Skip);
    if (View().BonusSpins()->IsFreeSpinning()) return SetButtonState(SpinButtonState::FreeSpin);
    SetButtonState(SpinButtonState::Normal);
    if (View().Bonuses()->HasBonus() || View().IsSpinning())
        SetSpinButtonEnabled(false);  // a step after the spin enables it again
    else
        View().ReleaseControlFromSpinning();
}

// ---- Stopping the reels (needs an approval, like starting a spin) ----

void SpinButtonController::RequestStop() {
    using Hub = SlotsCentralMessageDispatch;
    // The listener hears each approval given during the call, so it has to compare the text. Even
    // an approved stop is ignored while anticipation is active.
    Hub::Instance()->DispatchIntentionWithExplicitEventAction(
        Hub::UI_STOP_SPIN, Hub::EVENT_STOP_SPIN_APPROVED, Tied(this, [this](const std::string& approval) {
            if (approval == Hub::EVENT_STOP_SPIN_APPROVED && !SlotsEngineIsAnticipationActive()) StopReels();
        }));
}

void SpinButtonController::StopReels() {
    SlotsEngineInterruptAnticipation();
    AudioManager::Instance()->StopSound("regular_extended_reel_event");
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    SlotsEngineStopReels();

    // The bonus is null outside free spins, and the button then goes back to a normal spin. During
    // free spins, the bonus itself decides whether it can skip ahead.
    const auto bonus = View().BonusSpins()->IsFreeSpinning() ? View().BonusSpins()->SpinsBonus() : nullptr;
    if (!bonus)
        return View().BonusSpins()->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Normal);
    // If there was nothing to skip, further presses are blocked until something enables the button
    // again.
    if (!bonus->SkipAhead()) SetSpinButtonEnabled(false);
}

}  // namespace Slots
