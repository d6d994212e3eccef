/*
 * Plays a run of free spins, whose results have all come in one message, as a chain of states.
 * ChangeState leads to EnterState, which either asks for the next state at once or starts
 * something that asks for it later, such as a dialog, the reels or a payline cycle. BonusStart
 * begins the chain, the states from BeginSpinning to EvaluatingFinished repeat for each spin, and
 * BonusEnd reports the total and returns to Idling. The view reacts through free functions that
 * listen to StateChanged. The base game's reels are saved before the first free spin and put back
 * at the end.
 */
#include "game/features/cascades/CascadingFreeSpinBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/features/cascades/CascadeFeature.h"
#include "game/free_spins/FreeSpinsBeginDialog.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "game/machine_view/BonusFrame.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/big_win/BigWinManager.h"
#include "game/reels/IAssetLoader.h"
#include "game/reels/MathModelExtensions.h"
#include "game/reels/MathModelRepository.h"
#include "game/reels/ReelStripLocation.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotClientUtils.h"
#include "game/slot/SpinController.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/state/GameState.h"

namespace Slots {

DESCRIBED(CascadingFreeSpinBonusConfig, BaseMachineConfig);
DESCRIBED(CascadingFreeSpinBonus, Engine::Component);

// ---- What the machine's view does around the bonus ----

namespace {

using BonusState = CascadingFreeSpinStates;

SpinButtonState SpinButtonOfPaidSpins() {
    return TheGameState().IsAutoSpinMode ? SpinButtonState::AutoSpin : SpinButtonState::Normal;
}

void CascadingFreeSpinBonusStateChanged(GameViewUIController& view, const CascadingFreeSpinBonus& bonus,
                                        BonusState state) {
    // Reads the bonus anew at each call. At Spinning the running spin is already taken off, so the
    // first of 10 spins shows 9 of 10.
    const auto count = [&] {
        const FreeSpinBonusState spins = bonus.GetFreeSpinBonusState();
        view.BonusSpins()->FreeSpinsUpdated(int(spins.FreeSpinsRemaining), int(spins.TotalFreeSpins),
                                            spins.CurrentMultiplier);
    };
    switch (state) {
        case BonusState::PreIntro: return view.Audio()->StartThemeMusic("Scatter");
        case BonusState::Intro: return view.BonusSpins()->SetIsFreeSpinning(true);
        case BonusState::Retriggering: return count();  // spins were added
        case BonusState::Spinning:
            count();
            view.BottomBarController()->SetSpinButtonState(SpinButtonState::Stop);
            view.BottomBarController()->SetSpinButtonEnabled(true);
            return view.Audio()->StartThemeMusic("Scatter");
        case BonusState::SpinningFinished: return view.BonusSpins()->StartUpdateFromFreeSpinBonus();
        case BonusState::Outro:
            AudioManager::Instance()->FadeMusicOut();
            view.BonusSpins()->SetIsFreeSpinning(false);
            view.BonusSpins()->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonOfPaidSpins());
            return view.BottomBarController()->SetSpinButtonEnabled(false);
        default: return;
    }
}

void StartCascadingFreeSpins(GameViewUIController& view, CascadingFreeSpinBonus& bonus) {
    view.BottomBarController()->SetSpinButtonState(SpinButtonState::Stop);
    view.BottomBarController()->OverrideSpinButtonAction(Tied(&bonus, [&bonus] { bonus.FastStop(); }));
    bonus.StateChanged.Add(
        &view, [&view, &bonus](BonusState state) { CascadingFreeSpinBonusStateChanged(view, bonus, state); });
    view.BonusSpins()->StartBonusSpins(bonus);
    view.BonusSpins()->FreeSpinsUpdated(bonus.TotalSpinsObserved(), bonus.TotalSpinsObserved(), 1);
}

const FeatureMappingAttribute<CascadingFreeSpinBonusConfig, CascadingFreeSpinBonus> cascadingBonusMapping;
const PlaysFreeSpins<CascadingFreeSpinBonus> cascadingBonusClaim(FreeSpinPlayer::Cascading,
                                                                 &CascadingFreeSpinBonus::SetMessage);
// The listener added at set-up refers to the view, so it is removed at the end. If it stayed, the
// set-up of a later run would add a second one and the view would react twice.
const FramesBonus<CascadingFreeSpinBonus> cascadingBonusFrame({
    .paysItsSpin = true,
    .atSetUp = StartCascadingFreeSpins,
    .atEnd = [](GameViewUIController& view,
                CascadingFreeSpinBonus& bonus) { bonus.StateChanged.RemoveListenersOf(&view); },
});

}  // namespace

// ---- Building ----

void CascadingFreeSpinBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                        std::shared_ptr<BaseMachineConfig>) {
    _slotGame = &slotGame;
    _paylineController = &CascadesOf(slotGame);
    // The free spins have a math model of their own, which the awards in the base game's model
    // name. Their reel sets come from it, so Initialize throws if it cannot be found.
    if (const auto awards =
            MathModelExtensions::GetEvaluation<SpinModel::FreeSpinsCascadeEvaluation>(*mathModel))
        _mathModel =
            MathModelRepository::GetMathModel(slotGame.MachineName(), awards->MathModelIdToSpin.value_or(""));
    if (!_mathModel) throw std::runtime_error("its cascading free spins have no math model");

    // Each of these stays null if the machine has no such prefab, and the states then go on
    // without a dialog. _slotGame has to be set by now, because MakeDialog reads it.
    _dialogBegin = MakeDialog<FreeSpinsBeginDialog>("FreeSpinsBegin");
    _dialogRetrigger = MakeDialog<FreeSpinsRetriggerDialog>("FreeSpinsRetrigger");
    _dialogEnd = MakeDialog<FreeSpinsEndDialog>("FreeSpinsEnd");
    if (_dialogEnd) _dialogEnd->Covering.Add(this, &CascadingFreeSpinBonus::ApplyBaseReels);
    // The begin dialog is left out because EnterIntro hands the closing sound to its Show.
    for (FreeSpinsDialog* dialog : std::initializer_list<FreeSpinsDialog*>{_dialogRetrigger, _dialogEnd})
        if (dialog && dialog->CloseButton())
            dialog->CloseButton()->OnClick().Add(this,
                                                 [this, dialog] { OnFreeSpinDialogClosePressed(*dialog); });
}

template <class Dialog>
Dialog* CascadingFreeSpinBonus::MakeDialog(const char* name) {
    const std::string& machine = _slotGame->MachineName();
    const Dialog* original = _slotGame->AssetLoader()->LoadComponent<Dialog>(
        machine, machine + "/Dialogs/Prefabs/" + name, true, false);
    if (!original) return nullptr;
    Dialog& dialog = Engine::Content::Copy(*original, &_slotGame->DialogCanvas()->Host());
    // The copy stays inactive until Open. The typed null stands where a FreeSpinBonus would be
    // passed, because this bonus is not of that class.
    dialog.Host().SetActive(false);
    dialog.Initialize(_slotGame, static_cast<FreeSpinBonus*>(nullptr));
    return &dialog;
}

// The dialogs lie on a canvas that outlives the machine.
void CascadingFreeSpinBonus::OnDestroyed() {
    for (FreeSpinsDialog* dialog :
         std::initializer_list<FreeSpinsDialog*>{_dialogBegin, _dialogRetrigger, _dialogEnd})
        if (dialog) Engine::Destroy(&dialog->Host());
}

// ---- From the start to the first dialog ----

void CascadingFreeSpinBonus::BonusStart() {
    // Starts with the win of the spin that led here: cascades that paid 50 and 30 make it begin at
    // 80.
    _totalReward = std::uint64_t(SpinModel::Total(_slotGame->CurrentSpinResult()->CascadingPaylineResults,
                                                  &SpinModel::CascadingPaylineResult::TotalPayout));
    Host().SetActive(true);
    _baseGameReelSet = _slotGame->ReelManager()->CurrentReelSet();
    _slotGame->ReelManager()->ReelsStopped.Add(
        this, [this](const auto&) { ChangeState(BonusState::SpinningFinished); });
    _paylineController->OnStateChanged.Add(this, &CascadingFreeSpinBonus::PaylineControllerOnOnStateChanged);
    RemainingSpins = _totalSpinsObserved = Message->SpinsAwarded.value_or(0);
    // Comes last, because listeners may read the counters from PreIntro on and the reels must
    // already be listened to.
    ChangeState(BonusState::PreIntro);
}

// Spinning waits for ReelsStopped, RewardPaylines for CycleComplete, and Intro, Retriggering and
// Outro for their dialogs if there are any. A new state has to lead on in one of these ways or
// call ChangeState itself, or the bonus stands still.
void CascadingFreeSpinBonus::EnterState(BonusState state) {
    switch (state) {
        case BonusState::Idling: return;
        case BonusState::PreIntro: return ChangeState(BonusState::Intro);
        case BonusState::Intro: SetOnShow(true); return EnterIntro();
        case BonusState::BeginSpinning: return EnterBeginSpinning();
        case BonusState::Spinning: return EnterSpinning();
        // Counted before the evaluation, so that FinishSpin includes the spin that has just landed
        // and BeginSpinning finds the next result at this index.
        case BonusState::SpinningFinished: ++SpinsPlayed; return ChangeState(BonusState::Evaluating);
        case BonusState::Evaluating:
            // A spin without cascades has no payline cycle whose end could be awaited, so
            // RewardPaylines is skipped.
            return ChangeState(SpinModel::HasAny(CurrentSpin->CascadingPaylineResults)
                                   ? BonusState::RewardPaylines
                                   : BonusState::EvaluatingFinished);
        case BonusState::RewardPaylines:
            return _slotGame->PaylineManager()->PlayCascadingPaylineCycle(
                CurrentSpin->CascadingPaylineResults);
        case BonusState::EvaluatingFinished: StartRoutine(FinishSpin()); return;
        case BonusState::PreRetriggering: return ChangeState(BonusState::Retriggering);
        case BonusState::Retriggering: return EnterRetriggering();
        case BonusState::Outro: SetOnShow(false); return EnterOutro();
        case BonusState::Resetting: return EnterResetting();
    }
}

void CascadingFreeSpinBonus::EnterIntro() {
    // Taken now, because the first BeginSpinning applies another reel set. The list is cleared
    // since it may still hold the positions of an earlier run.
    _baseGameReelWindow = _slotGame->ReelManager()->GetReelWindow();
    _reelStripLocations.clear();
    for (const auto& reel : _slotGame->ReelManager()->Children())
        _reelStripLocations.push_back(reel->ReelStripLocation().CurrentIndex());
    // Listened to from here until EnterOutro, so that the payline cycles of paid spins do not move
    // this bonus.
    _slotGame->PaylineManager()->CycleComplete.Add(this,
                                                   [this] { ChangeState(BonusState::EvaluatingFinished); });

    if (!_dialogBegin) return ChangeState(BonusState::BeginSpinning);
    _dialogBegin->Show(Message->SpinsAwarded, float(Message->Multiplier.value_or(1)),
                       Open(*_dialogBegin, [this] { ChangeState(BonusState::BeginSpinning); }), {},
                       Tied(this, [this] { OnFreeSpinDialogClosePressed(*_dialogBegin); }));
}

// ---- Each free spin ----

void CascadingFreeSpinBonus::EnterBeginSpinning() {
    // SpinsPlayed is the index of the next result: after 3 spins, entry 3 is the fourth.
    // Retriggered spins need their results in the same list, so 10 spins with 5 added take 15
    // entries. If one is missing, the bonus goes to its end with what has been won so far.
    const auto& spins = Message->SpinResults;
    if (!spins || SpinsPlayed >= std::ssize(*spins)) {
        Engine::LogError(Format("Free spin {0} of {1} is missing", SpinsPlayed + 1, _totalSpinsObserved));
        return ChangeState(BonusState::Outro);
    }
    CurrentSpin = (*spins)[std::size_t(SpinsPlayed)];
    --RemainingSpins;
    // A spin may name another math model, which then also serves the spins after it until one
    // names another again. An empty or unknown id keeps the current model. This has to come before
    // the reel set is looked up, because the set is taken from the chosen model.
    if (const std::string id = CurrentSpin->MathModelId.value_or(""); !id.empty() && id != _mathModel->Id)
        if (auto model = MathModelRepository::GetMathModel(_slotGame->MachineName(), id)) _mathModel = model;
    _slotGame->ReelManager()->ApplyReelSet(
        MathModelExtensions::GetReelSet(*_mathModel, CurrentSpin->ReelSetName.value_or("")), false);
    _slotGame->SpinController().InterpretSpinResult(CurrentSpin);
    ChangeState(BonusState::Spinning);
}

void CascadingFreeSpinBonus::EnterSpinning() {
    // The result is known before the reels move, so they get their stops right after the start.
    // Nothing here asks for the next state; that is left to the ReelsStopped listener from
    // BonusStart.
    _slotGame->ReelManager()->SpinReels(0, 0);
    _slotGame->ReelManager()->AllowedToFinish(
        SlotClientUtils::ConvertReelStopsToCurrentStops(*CurrentSpin->InitialReelStops).value(), 0);
}

// Changes no state itself. The run goes on through ReelsStopped, as after a normal stop.
void CascadingFreeSpinBonus::FastStop() { _slotGame->ReelManager()->StopReels(); }

// The view reads the last reward at the start of each spin, to know whether cascades will follow. So it is
// set to that of the first cascade while the controller is idle.
void CascadingFreeSpinBonus::PaylineControllerOnOnStateChanged(PaylineControllerCascade::State state) {
    if (state == PaylineControllerCascade::State::Idle) _lastReward = PayoutOfCascade(0);
    // A win is added when its cascade begins, so the total grows along with the display. With 100
    // from the paid spin and cascades of 50 and 30, it goes from 100 to 150 and then 180. The
    // value set at Idle is not added.
    if (state != PaylineControllerCascade::State::CascadeBegin) return;
    _lastReward = PayoutOfCascade(_paylineController->CurrentCascadeIdx);
    _totalReward += _lastReward;
}

std::uint64_t CascadingFreeSpinBonus::PayoutOfCascade(int index) const {
    // The controller may become idle while no spin is in play or when the spin has no cascades,
    // hence the checks. The index has to be 0 or more.
    if (!CurrentSpin || !CurrentSpin->CascadingPaylineResults) return 0;
    const auto& steps = *CurrentSpin->CascadingPaylineResults;
    return index < std::ssize(steps) ? std::uint64_t(steps[std::size_t(index)]->TotalPayout.value_or(0)) : 0;
}

// The steps of the cascade have been counted, so only their sum is celebrated.
Engine::Routine CascadingFreeSpinBonus::FinishSpin() {
    // The celebration is awaited, so neither the retrigger dialog nor the next spin starts before
    // it is over.
    if (auto* bigWins = Engine::TheWorld().FindComponent<BigWinManager>())
        co_await bigWins->Celebrate(SpinModel::Total(CurrentSpin->CascadingPaylineResults,
                                                     &SpinModel::CascadingPaylineResult::TotalPayout));
    const auto& more = CurrentSpin->FreeSpinBonusResult;
    if (SpinModel::HasAny(CurrentSpin->CascadingPaylineResults) && more && more->Retrigger.value_or(false)) {
        // Both counters grow by the same number, and before the state changes, because the view
        // reads them at Retriggering. After the fourth of 10 spins 6 remain, and 5 more make that
        // 11 of 15.
        _totalSpinsObserved += more->SpinsAwarded.value_or(0);
        RemainingSpins += more->SpinsAwarded.value_or(0);
        co_return ChangeState(BonusState::PreRetriggering);
    }
    constexpr float kRest = 0.45f;  // without it, the last window would disappear as soon as it has landed
    co_await Engine::Seconds(kRest);
    // SpinsPlayed already includes this spin, so 10 of 10 ends the run and 9 of 10 goes on.
    ChangeState(SpinsPlayed >= _totalSpinsObserved ? BonusState::Outro : BonusState::BeginSpinning);
}

void CascadingFreeSpinBonus::EnterRetriggering() {
    if (!_dialogRetrigger) return ChangeState(BonusState::BeginSpinning);
    FreeSpinsDialog::PlaySound(_dialogRetrigger->OnShowUIAudioData(), *_slotGame,
                               SlotGameEventType::FreeSpinBonusRetrigger);
    // The result is read without a check because FinishSpin leads here only after it has found
    // one. The number shown is that of the added spins, while the multiplier is still the one of
    // the first message.
    _dialogRetrigger->Show(std::uint32_t(CurrentSpin->FreeSpinBonusResult->SpinsAwarded.value_or(0)),
                           float(Message->Multiplier.value_or(1)),
                           Open(*_dialogRetrigger, [this] { ChangeState(BonusState::BeginSpinning); }), {});
}

FreeSpinBonusState CascadingFreeSpinBonus::GetFreeSpinBonusState() const {
    // Filled by position, so the order has to follow that of the fields.
    return {std::uint32_t(RemainingSpins), std::uint32_t(_totalSpinsObserved), _totalReward, _lastReward};
}

// ---- The end ----

void CascadingFreeSpinBonus::EnterOutro() {
    _slotGame->PaylineManager()->StopPaylineCycle();
    _slotGame->PaylineManager()->CycleComplete.RemoveListenersOf(this);
    // With an end dialog, the base reels are put back by its Covering event, and the bonus ends
    // after it has closed. Without one, both happen at once.
    if (_dialogEnd) return _dialogEnd->Show(_totalReward, Open(*_dialogEnd, [this] { BonusEnd(); }), {});
    ApplyBaseReels();
    BonusEnd();
}

void CascadingFreeSpinBonus::ApplyBaseReels() {
    // The saved locations are positions on the strips of the base set, so the set is applied
    // before the window.
    _slotGame->ReelManager()->ApplyReelSet(_baseGameReelSet, false);
    _slotGame->ReelManager()->ApplyReelWindow(_baseGameReelWindow, _reelStripLocations);
}

void CascadingFreeSpinBonus::BonusEnd() {
    // Both listeners date from BonusStart. If they stayed, the reels and cascades of paid spins
    // would change the state and the total of this bonus.
    _slotGame->ReelManager()->ReelsStopped.RemoveListenersOf(this);
    _paylineController->OnStateChanged.RemoveListenersOf(this);
    // Copied because entering Resetting sets _totalReward to 0, and Ended needs the full sum after
    // that.
    const std::uint64_t total = _totalReward;
    ChangeState(BonusState::Resetting);
    Ended(total);
    if (const auto bar = BottomBarController::Instance()) bar->SetSpinButtonState(SpinButtonOfPaidSpins());
}

void CascadingFreeSpinBonus::EnterResetting() {
    CurrentSpin = nullptr;
    // BonusStart does not set this one, so without the reset a later run would begin in the middle
    // of its results.
    SpinsPlayed = 0;
    _lastReward = _totalReward = 0;
    _slotGame->PaylineManager()->ResetCycleTime();
    ChangeState(BonusState::Idling);
}

// ---- Dialogs ----

// Returns the function that the dialog has to call after hiding.
std::function<void()> CascadingFreeSpinBonus::Open(FreeSpinsDialog& dialog,
                                                   std::function<void()> afterwards) {
    // Callers write Open as an argument of Show, so it runs first and the dialog is active by the
    // time it is shown.
    dialog.Host().SetActive(true);
    return Tied(this, [&dialog, afterwards] {
        // Hidden first, because afterwards moves the bonus on and may start the next spin at once.
        dialog.Host().SetActive(false);
        afterwards();
    });
}

void CascadingFreeSpinBonus::OnFreeSpinDialogClosePressed(const FreeSpinsDialog& dialog) const {
    FreeSpinsDialog::PlaySound(dialog.ButtonUIAudioData(), *_slotGame,
                               SlotGameEventType::FreeSpinsOverlayClosed);
}

}  // namespace Slots
