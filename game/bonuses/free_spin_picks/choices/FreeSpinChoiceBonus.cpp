/*
 * Runs a choice of free spins as a chain of states around the machine's own free-spin bonus.
 * Entering Intro starts that bonus, and when it reports its own Intro it is held and the dialog
 * opens. The pick goes to the backend, whose answer is added to the current spin result and handed
 * to the held bonus. Entering FreeSpins lets it go on, and its end leads through Outro and Reset
 * back to Idle. SpinChoice must be set before the player picks, because the pick is written into
 * it.
 */
#include "game/bonuses/free_spin_picks/choices/FreeSpinChoiceBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgencyBonusConfig.h"
#include "game/bonuses/free_spin_picks/choices/FreeSpinPickPlayerAgencyDialog.h"
#include "game/bonuses/free_spin_picks/choices/ReelWindowSwapMultipleStartAnimation.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/SymbolSpinPresentation.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/NetworkController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FreeSpinPickPlayerAgencyBonusConfig, BaseMachineConfig);
DESCRIBED(FreeSpinChoiceBonus, Component);

// The backend pays a choice once, however often it is sent.
constexpr int kAttemptsAtAChoice = 2;
constexpr double kUsualWait = 1;  // seconds before a waiting player sees the loading indicator

static void FreeSpinPickPlayerAgencyStateChanged(GameViewUIController& view, FreeSpinChoiceBonus& bonus) {
    if (bonus.CurrentState() == FreeSpinChoiceBonus::States::Intro)
        view.BonusSpins()->SetIsFreeSpinning(true);
    if (bonus.CurrentState() != FreeSpinChoiceBonus::States::FreeSpins) return;
    // atSetUp adds this listener anew each time it runs. Removing it at the last state it waits
    // for keeps a later choice from starting the free spins twice.
    bonus.StateChanged.RemoveListenersOf(&view);
    view.BonusSpins()->StartFreeSpins(*bonus.FreeSpinBonus());
}

static const FramesBonus<FreeSpinChoiceBonus> freeSpinChoiceFrame({
    .paysItsSpin = true,
    .beginsItsMusic = true,
    .atSetUp =
        [](GameViewUIController& view, FreeSpinChoiceBonus& bonus) {
            bonus.StateChanged.Add(&view, [&](auto) { FreeSpinPickPlayerAgencyStateChanged(view, bonus); });
        },
});

void FreeSpinChoiceBonus::Initialize(SlotGame& _slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                     std::shared_ptr<BaseMachineConfig> config) {
    // Set before TakeChoices is called, because an override may already reach the reels through
    // it.
    slotGame = &_slotGame;
    _config = std::dynamic_pointer_cast<FreeSpinPickPlayerAgencyBonusConfig>(config);
    const std::string& machine = slotGame->MachineName();
    // The order counts: the config is tested before it is read, and TakeChoices runs only once the
    // config is known to be usable.
    if (!_config || !_config->FreeSpinBonusConfig() || !TakeChoices(*mathModel)) {
        Engine::LogError(Host().Name() + " is left out: the machine \"" + machine +
                         "\" does not say how its free spins are chosen");
        return Engine::Destroy(&Host());
    }
    // Created only after the checks, so a bonus that is left out leaves no dialog behind. The same
    // dialog serves each later choice and is only switched on and off.
    freeSpinPickDialog =
        &BaseDialog::InstantiateDialogFromAssetbundleOrResources<FreeSpinPickPlayerAgencyDialog>(
            _slotGame, machine, machine + "/FreeSpinPick/Prefabs/FreeSpinPickDialog");
    SlotGod::SlotMachineExitedCallback.Add(this, &FreeSpinChoiceBonus::SlotMachineExitedCallback);
    ChangeState(States::Reset);
}

void FreeSpinChoiceBonus::SlotMachineExitedCallback() {
    // The event is static and shared by the whole game, so this component takes itself off the
    // list when its machine is left.
    SlotGod::SlotMachineExitedCallback.RemoveListenersOf(this);
    if (freeSpinPickDialog) Engine::Destroy(&freeSpinPickDialog->Host());
}

Engine::Ref<FreeSpinBonus> FreeSpinChoiceBonus::FreeSpinBonus() const { return _freeSpinBonus; }

// ---- The states ----

// If the machine has no bonus that plays the free spins, the choice stays open, and loading the account anew
// settles it.
void FreeSpinChoiceBonus::BonusStart() {
    Started();
    _freeSpinBonus = slotGame->BonusFactory().GetAvailableBonus<Slots::FreeSpinBonus>();
    // FirstState is Intro unless a subclass says otherwise. One that begins with Transition must
    // move on to Intro itself, as the base does nothing in that state.
    if (_freeSpinBonus) return ChangeState(FirstState());
    Engine::LogError("There is no bonus that could play the chosen free spins");
    Overlays::ShowSpinFailedErrorPrompt();
}

void FreeSpinChoiceBonus::BonusEnd() {
    // Takes back the listener from EnterIntro. If it stayed, the next start would open the dialog
    // twice. The reference itself is kept, so FreeSpinBonus() still answers after the end.
    if (_freeSpinBonus) _freeSpinBonus->OnStateAssigned.RemoveListenersOf(this);
    Ended(m_totalReward);
}

void FreeSpinChoiceBonus::EnterState(States state) {
    switch (state) {
        case States::None:
        case States::Idle: return;
        case States::Transition: return EnterTransition();
        case States::Intro: return EnterIntro();
        case States::FreeSpins: return EnterFreeSpins();
        case States::Outro: return EnterOutro();
        case States::Reset: return EnterReset();
    }
}

void FreeSpinChoiceBonus::EnterIntro() {
    // Added before the start, or the Intro of the free spins could pass unnoticed and the dialog
    // would never open.
    _freeSpinBonus->OnStateAssigned.Add(this, &FreeSpinChoiceBonus::FreeSpinBonusOnOnStateAssigned);
    _freeSpinBonus->BonusStart();
}

// StartFreeSpins has handed over the config and the message before this state is entered, so the
// bonus has its spins when the hold ends.
void FreeSpinChoiceBonus::EnterFreeSpins() { _untilChosen.Release(); }

void FreeSpinChoiceBonus::EnterOutro() {
    // The total must be reported before Reset, which sets it to 0.
    BonusEnd();
    ChangeState(States::Reset);
}

void FreeSpinChoiceBonus::EnterReset() {
    m_totalReward = 0;
    ChangeState(States::Idle);
}

// ---- The choice ----

void FreeSpinChoiceBonus::FreeSpinBonusOnOnStateAssigned(FreeSpinStates state) {
    if (state != FreeSpinStates::Intro) return;
    // The hold comes before the dialog, so the free spins cannot run on while the player is still
    // choosing.
    _untilChosen.Take(*_freeSpinBonus);
    freeSpinPickDialog->Host().SetActive(true);
    ShowChoices(*freeSpinPickDialog,
                Tied(this, [this](std::int32_t index) { OnFreeSpinPickDialogClosed(index); }));
}

void FreeSpinChoiceBonus::OnFreeSpinPickDialogClosed(std::int32_t argIndex) {
    // The index goes into the request and into the field, which is read again for the cover of the
    // start animation and by listeners that ask for FreeSpinPickIndex().
    SpinChoice->ChoiceIndex = _freeSpinPickIndex = argIndex;
    // Runs before the request is sent, so a subclass can prepare the reels while the backend is
    // still working.
    OnChosen(argIndex);
    _waiting = StartRoutine(ShowThatItGoesOn());
    SendChoice(kAttemptsAtAChoice);
}

Engine::Routine FreeSpinChoiceBonus::ShowThatItGoesOn() {
    // An answer within this second stops the routine, and the player never sees the indicator.
    co_await Engine::Seconds(kUsualWait);
    Overlays::ShowLoadingIndicatorOverlay();
}

void FreeSpinChoiceBonus::EndWaiting() {
    // The routine is stopped first, so it cannot show the indicator after it has been hidden. This
    // works both before and after the indicator has appeared.
    _waiting.Stop();
    Overlays::HideLoadingIndicatorOverlay();
}

// After the last attempt only the backend knows what it has paid, so closing the prompt loads the account
// anew.
void FreeSpinChoiceBonus::SendChoice(int attemptsLeft) {
    // The count goes from 2 to 1 to 0: two requests are sent, and the third call only shows the
    // prompt. The state stays Intro and the free spins stay held.
    if (attemptsLeft == 0) {
        EndWaiting();
        Overlays::ShowSpinFailedErrorPrompt();
        return;
    }
    NetworkController::GetContinuedSpin(
        *SpinChoice, slotGame->MachineName(),
        Tied(this,
             [this, attemptsLeft](const std::shared_ptr<SpinModel::SpinResult>& answer) {
                 // An answer that cannot be shown costs an attempt, just like a request that
                 // failed.
                 TakeAnswer(*answer) ? StartFreeSpins() : SendChoice(attemptsLeft - 1);
             }),
        Tied(this, [this, attemptsLeft](const std::exception_ptr&) { SendChoice(attemptsLeft - 1); }));
}

// Adds the answer to the result of the spin. Returns false if the answer cannot be shown.
bool FreeSpinChoiceBonus::TakeAnswer(const SpinModel::SpinResult& answer) {
    const bool hasSpins =
        answer.FreeSpinBonusResult && SpinModel::HasAny(answer.FreeSpinBonusResult->SpinResults);
    // FaultOf is asked only if there are spins to examine. An empty text means that the answer can
    // be shown.
    const std::string fault = hasSpins ? slotGame->FaultOf(&answer) : "it has no free spins";
    if (!fault.empty()) {
        Engine::LogError("The answer to a choice cannot be shown: " + fault);
        return false;
    }
    SpinModel::SpinResult& spin = *slotGame->CurrentSpinResult();
    // Message and the spin get the same result, and the rest of the spin stays as it was. The
    // payout is added, not replaced: a spin that paid 50 and an answer of 200 make 250, and a
    // missing amount counts as 0.
    spin.FreeSpinBonusResult = Message = answer.FreeSpinBonusResult;
    spin.TotalPayout = spin.TotalPayout.value_or(0) + answer.TotalPayout.value_or(0);
    return true;
}

// ---- The free spins ----

void FreeSpinChoiceBonus::StartFreeSpins() {
    EndWaiting();
    OnAnswered();
    freeSpinPickDialog->Host().SetActive(false);
    // Config, message and listener must all be in place before the change to FreeSpins below,
    // which releases the hold.
    _freeSpinBonus->OverrideConfig(_config->FreeSpinBonusConfig());
    _freeSpinBonus->SetMessage(Message);
    _freeSpinBonus->Ended.Add(this, &FreeSpinChoiceBonus::HandleFreeSpinsEnded);
    // Only this kind of start animation has a cover for each choice. With another kind, or none,
    // the pick makes no difference here.
    if (auto* swap =
            dynamic_cast<ReelWindowSwapMultipleStartAnimation*>(_freeSpinBonus->StartAnimation().Get()))
        swap->SetCoverPrefabIndex(_freeSpinPickIndex);
    SymbolSpinPresentation::SetFreeSpinBonus(_freeSpinBonus);
    ChangeState(States::FreeSpins);
}

void FreeSpinChoiceBonus::HandleFreeSpinsEnded(std::uint64_t totalReward) {
    // StartFreeSpins adds this listener for each choice, so one left behind would count a later
    // total twice.
    _freeSpinBonus->Ended.RemoveListenersOf(this);
    m_totalReward += totalReward;
    // Called before Outro, so a subclass has put the reels back by the time this bonus reports its
    // end.
    OnFreeSpinsEnded();
    ChangeState(States::Outro);
}

}  // namespace Slots
