/*
 * Decides how the bonus goes on once the wins of a spin were shown. `EvaluatingFinished` is the
 * hub: it closes or starts a respin, handles a retrigger, leaves for the outro or waits for the
 * next spin. It relies on `_currentSpin`, `_isRespinning` and `_spinsPlayed`, which the spinning
 * code sets. A retrigger either raises the counters of this bonus or queues another bonus that
 * draws on the shared `_laterResults`. The outro waits, shows the total in a dialog if there is
 * one, and then calls `BonusEnd`.
 */
#include "engine/object/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "game/audio/AudioManager.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/free_spins/FreeSpinBonusContainer.h"
#include "game/free_spins/FreeSpinRespinController.h"
#include "game/free_spins/FreeSpinSymbolCounter.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "game/free_spins/TarvoAnimation.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/BonusController.h"
#include "game/slot/BonusFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/FreeSpins.h"
#include "game/spin_service/model/SpinResult.h"
#include "game/spin_service/model/ThemedFeatures.h"

// What follows a free spin: a respin with some locked reels, more free spins, the next free spin, or the end,
// which restores the reels of the base game and shows the total.
namespace Slots {

using enum FreeSpinStates;

// The order matters. A respin that has just ended is closed first, so its reels are unlocked
// before anything else starts. If a spin brings both a respin and a retrigger, the retrigger is
// announced first and `RetriggerFinished` starts the respin. With 10 of 10 spins played and
// neither of them, the bonus goes to the outro.
void FreeSpinBonus::EvaluatingFinished() {
    if (!_message || !_currentSpin) return;
    if (_isRespinning)
        HandleRespinEnded();
    else if (IsRespinDue() && !CurrentSpinRetrigger())
        return EnterRespinTrigger();
    if (CurrentSpinRetrigger()) return Retrigger();
    if (_spinsPlayed >= _totalSpinsObserved) return ChangeState(PreOutro);
    WaitToSpin();
}

// While `_wait` is set, another call starts nothing, so that two routines do not both lead to the
// next spin.
void FreeSpinBonus::WaitToSpin() {
    if (!_wait) _wait = StartRoutine(WaitForNextSpin());
}
Engine::Routine FreeSpinBonus::WaitForNextSpin() {
    // The flag is read again in each frame, so `ForceNextSpin` also cuts short a wait that is
    // already running. With a pause of 0 seconds the loop is not entered.
    for (float elapsed = 0; elapsed < _config->SecondsBetweenSpins() && !_skipWaitForNextSpin;) {
        elapsed += Engine::Time().delta;
        co_await Engine::EndOfFrame();
    }
    GoOn(FreeSpinStates::EvaluatingFinished, Spinning);
}

// ---- Skipping ahead ----

bool FreeSpinBonus::SkipAhead() {
    // In other states nothing is skipped, for example while the reels still turn, and the caller
    // is told so.
    if (CurrentState() != RewardPaylines && CurrentState() != FreeSpinStates::EvaluatingFinished)
        return false;
    ForceNextSpin();
    return true;
}

// `_remainingSpins` was already lowered when the current spin started, so it is 0 during the last
// one. That spin can still bring a respin or a retrigger, which must not be cut off, hence the
// further conditions.
void FreeSpinBonus::ForceNextSpin() {
    const bool isMoreToCome =
        _remainingSpins > 0 || IsRespinDue() || IsRespinAnnounced() || CurrentSpinRetrigger();
    if (!isMoreToCome) return ForceBonusEnd();
    // Set before the change of state, because that state starts the wait that reads the flag.
    // `EnterSpinning` clears it again.
    _skipWaitForNextSpin = true;
    ChangeState(FreeSpinStates::EvaluatingFinished);
}
void FreeSpinBonus::ForceBonusEnd() { ChangeState(PreOutro); }

// ---- Respins ----

bool FreeSpinBonus::IsRespinDue() const {
    // False during a respin, so the spin that triggered it does not start it a second time.
    return !_isRespinning && _currentSpin && _currentSpin->RespinResult;
}

// True between the trigger of a respin and the start of its reels. `_currentSpin` is then still
// the triggering spin, and its `RespinResult` is what `NextResult` returns.
bool FreeSpinBonus::IsRespinAnnounced() const {
    return _isRespinning && _currentSpin && _currentSpin->RespinResult &&
           _currentSpin->RespinResult == NextResult();
}

static void PlayScatterSound(const SlotGame& slotGame, const char* suffix) {
    AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", slotGame.MachineName(), suffix);
}

// `_isRespinning` is set first, since it makes `NextResult` return the respin instead of the whole
// spin. Without a header to animate, the reels are locked at once.
void FreeSpinBonus::EnterRespinTrigger() {
    _isRespinning = true;
    PlayScatterSound(*_slotGame, "07a_respin");
    TarvoAnimation* header = _respinController ? _respinController->RespinHeader() : nullptr;
    if (!header) return OnRespinAnimationDone([this] { WaitToSpin(); });
    // Installed only if there is none yet, so later respins reuse the same callback.
    if (!header->OnAnimationFinishedCallback)
        header->OnAnimationFinishedCallback =
            Tied(this, [this](const std::function<void()>& finished) { OnRespinAnimationDone(finished); });
    header->Animate(Tied(this, [this] { WaitToSpin(); }));
}

// The reels are locked before the callback runs, because the callback starts the wait that leads
// to the spin.
void FreeSpinBonus::OnRespinAnimationDone(const std::function<void()>& argFinishedCallback) {
    PlayScatterSound(*_slotGame, "07b_lock_reels");
    LockRespinReels(true);
    if (argFinishedCallback) argFinishedCallback();
    if (_respinController && _respinController->RespinHeader()) _respinController->RespinHeader()->Hide();
}

// Clearing the flag lets `NextResult` return whole spins again. `Evaluate` has already moved
// `_spinsPlayed` past this one.
void FreeSpinBonus::HandleRespinEnded() {
    PlayScatterSound(*_slotGame, "07c_unlock_reels");
    LockRespinReels(false);
    _isRespinning = false;
}

// The indexes come from the base game's model, since the free spins may use another one. Without
// them neither locks nor glows change. Unset indexes and reels that are not found are passed over.
void FreeSpinBonus::LockRespinReels(bool locked) const {
    const auto evaluation =
        MathModelExtensions::GetEvaluation<SpinModel::FireAndIceEvaluation>(*_baseGameMathModel);
    if (!evaluation || !evaluation->RespinTriggerReelIndexes) return;
    const auto& indexes = *evaluation->RespinTriggerReelIndexes;
    for (const auto& index : indexes)
        if (IReel* reel = index ? _slotGame->ReelManager()->GetReelByIndex(std::uint32_t(*index)) : nullptr)
            reel->SetIsLocked(locked);
    if (!_respinController) return;
    if (locked)
        _respinController->SetupRespinReelGlows(indexes);
    else
        _respinController->HideRespinReelGlows();
}

// ---- More free spins ----

bool FreeSpinBonus::CurrentSpinRetrigger() const {
    // The conditional creates a temporary pointer, and binding it to a const reference keeps it
    // alive until the function returns.
    const auto& retrigger = _currentSpin ? _currentSpin->FreeSpinBonusResult : nullptr;
    return retrigger && retrigger->Retrigger.value_or(false);
}
std::uint32_t FreeSpinBonus::CurrentSpinRetriggerSpinsAwarded() const {
    const auto& retrigger = _currentSpin ? _currentSpin->FreeSpinBonusResult : nullptr;
    // Negative awards count as 0. Converted directly, -1 would become 4294967295 spins.
    return retrigger ? std::uint32_t(std::max(0, retrigger->SpinsAwarded.value_or(0))) : 0;
}

void FreeSpinBonus::Retrigger() {
    const std::uint32_t spins = CurrentSpinRetriggerSpinsAwarded();
    // The spins are added here if the configuration wants that, or if no other bonus could be
    // queued for them. The short circuit keeps a bonus from being queued in the first case.
    if (_config->RetriggerAddsFreeSpins() || !QueueAnotherBonus(_currentSpin->FreeSpinBonusResult))
        AddSpins(spins);
    AnnounceRetrigger(spins);
}

// Both counters must grow together. With 10 spins in total and 2 left, an award of 5 gives 15 and
// 7. The total decides when the bonus ends.
void FreeSpinBonus::AddSpins(std::uint32_t spins) {
    _totalSpinsObserved += spins;
    _remainingSpins += spins;
}

void FreeSpinBonus::AnnounceRetrigger(std::uint32_t spins) {
    auto show = Tied(this, [this, spins] { ShowRetrigger(spins); });
    if (_config->AnimateScatterSymbolsToCenterOnRetrigger())
        MoveScatterSymbolsToStartBonus(show);
    else
        show();
}

// Queues another bonus for the spins of a retrigger. It gets the next results that are not assigned to a
// bonus yet.
bool FreeSpinBonus::QueueAnotherBonus(const std::shared_ptr<FreeSpinBonusResult>& retrigger) {
    Slots::BonusFactory& bonuses = _slotGame->BonusFactory();
    auto* another = bonuses.GetAvailableBonus<FreeSpinBonus>();
    if (!another) {
        another = bonuses.BuildStandaloneBonus<FreeSpinBonus>(_mathhModel, _config);
        if (!another || !another->FreeSpinsEvaluation()) return false;
        // A bonus built just for this retrigger has no further use, so it removes itself and its
        // object when it ends.
        another->Ended.Add(another, [another](std::uint64_t) {
            another->DestroyParts();
            Engine::Destroy(&another->Host());
        });
    }
    // On the first retrigger, everything beyond this bonus's own spins is set apart. With 20
    // results and a total of 10, these are results 11 to 20. `min` keeps the start inside a
    // shorter list.
    if (!_laterResults) {
        const Results& all = *_message->SpinResults;
        _laterResults = std::make_shared<Results>(
            all.begin() + std::ptrdiff_t(std::min<std::size_t>(all.size(), _totalSpinsObserved)), all.end());
    }
    const auto end = _laterResults->begin() + std::ptrdiff_t(std::min<std::size_t>(
                                                  _laterResults->size(), CurrentSpinRetriggerSpinsAwarded()));
    // Copied before the erase, which invalidates `end`. An award of 5 takes results 11 to 15 and
    // leaves 16 to 20 for later retriggers.
    retrigger->SpinResults = Results(_laterResults->begin(), end);
    _laterResults->erase(_laterResults->begin(), end);

    // Both bonuses share one list, so a result taken by either is gone for the other and is not
    // played twice.
    another->_laterResults = _laterResults;
    another->_isContinuation = true;
    another->SetMessage(retrigger);
    _slotGame->BonusController().AddBonus(another);
    return true;
}

// Without a dialog the bonus goes on at once. If the dialog is already open, the call is dropped,
// and closing the dialog continues the bonus.
void FreeSpinBonus::ShowRetrigger(std::uint32_t freeSpins) {
    if (!_dialogRetrigger) return RetriggerFinished();
    if (_dialogRetrigger->Host().IsActive()) return;
    if (!_dialogRetrigger->SkipOnShowAudio())
        FreeSpinsDialog::PlaySound(_dialogRetrigger->OnShowUIAudioData(), *_slotGame,
                                   SlotGameEventType::FreeSpinBonusRetrigger);
    _dialogRetrigger->Host().SetActive(true);
    const auto finished = [this] {
        _dialogRetrigger->Host().SetActive(false);
        RetriggerFinished();
        ResetAnimatedSymbols();
    };
    _dialogRetrigger->Show(freeSpins, float(_message->Multiplier.value_or(1)), Tied(this, finished), {});
}

// Starts a respin that had to wait for the announcement. Otherwise the total decides: after 10 of
// 10 spins, 5 added ones make it 15 and the reels spin again. If they went to another bonus, the
// total is still 10 and this one ends.
void FreeSpinBonus::RetriggerFinished() {
    if (IsRespinDue()) return EnterRespinTrigger();
    GoOn(FreeSpinStates::EvaluatingFinished, _spinsPlayed < _totalSpinsObserved ? Spinning : PreOutro);
}

// ---- The symbol that flies between the dialog and the counter of free spins ----

// The routine runs on the container, because the bonus may end before the symbol has arrived.
void FreeSpinBonus::AddFreeSpinCounter() {
    // Without the container or a symbol in the dialog there is nothing to fly, and the counter
    // changes at once.
    if (!_symbolCounter) return;
    if (_container && _dialogRetrigger && _dialogRetrigger->Symbol())
        _container->StartRoutine(FlyIntoCounter());
    else
        _symbolCounter->Add();
}
void FreeSpinBonus::RemoveFreeSpinCounter() {
    if (!_symbolCounter) return;
    if (_container && _dialogRetrigger && _dialogRetrigger->Symbol())
        _container->StartRoutine(FlyOutOfCounter());
    else
        _symbolCounter->Remove();
}

Engine::Routine FreeSpinBonus::FlyIntoCounter() {
    Engine::SceneObject& symbol = _dialogRetrigger->Symbol()->Host();
    const Engine::Vector scale = symbol.place.scale, from = _dialogRetrigger->StartingPoint;
    co_await _container->AnimateFreeSpinCounterSymbol(&symbol, from, _container->SymbolEndpoint(), 1, scale.x,
                                                      _symbolCounter->Host().place.scale.x);
    // The symbol belongs to the dialog, so it is hidden and gets back its scale and place for the
    // next retrigger.
    symbol.SetActive(false);
    symbol.SetScale(scale);
    symbol.SetWorldPosition(from);
    _symbolCounter->Add();
    _symbolCounter->Host().SetWorldPosition(_container->SymbolEndpoint());
}
// The way back: the counter itself flies to the dialog, bending to the other side and changing to
// the scale of the dialog's symbol. It returns to its place before one is removed.
Engine::Routine FreeSpinBonus::FlyOutOfCounter() {
    Engine::SceneObject& counter = _symbolCounter->Host();
    const Engine::Vector scale = counter.place.scale;
    co_await _container->AnimateFreeSpinCounterSymbol(&counter, _container->SymbolEndpoint(),
                                                      _dialogRetrigger->StartingPoint, -1, scale.x,
                                                      _dialogRetrigger->Symbol()->Host().place.scale.x);
    counter.SetScale(scale);
    counter.SetWorldPosition(_container->SymbolEndpoint());
    _symbolCounter->Remove();
}

// ---- The end ----

Engine::Routine FreeSpinBonus::OutroDelay() {
    _slotGame->PaylineManager()->StopPaylineCycle();
    co_await Engine::Seconds(_config->OutroDelay());
    // Without a dialog nothing covers the reels or delays the end, so both steps follow directly.
    if (!_endDialog) {
        ApplyBaseReels();
        BonusEnd();
        co_return;
    }
    _endDialog->Host().SetActive(true);
    EndDialogDisplayed();
    const auto finished = [this] {
        _endDialog->Host().SetActive(false);
        BonusEnd();
    };
    _endDialog->Show(m_totalReward, Tied(this, finished),
                     Tied(this, [this] { OnFreeSpinsEndDialogClosed(); }));
}

// The reel set is applied before the window, because the saved symbols and strip locations belong
// to the strips of the base game. `ApplyAnticipation` has replaced the anticipations during the
// free spins, so they are restored as well.
void FreeSpinBonus::ApplyBaseReels() {
    BaseReelsReturn();
    IReelManager& reels = *_slotGame->ReelManager();
    reels.ApplyReelSet(_startingReelSetData, false);
    reels.ApplyReelWindow(_cachedReelWindow, _reelStripLocations);
    if (const auto& anticipations = _slotGame->AnticipationManager()) {
        anticipations->ResetReelSet();
        anticipations->ApplyAnticipationControllerCache();
    }
}

void FreeSpinBonus::OnFreeSpinsEndDialogClosed() {
    EnableFreeSpinsUI(false);
    if (_onEndDialogClosedSequence)
        StartRoutine(FreeSpinDialogClosedSequence(std::move(_onEndDialogClosedSequence)));
}

// Keeps one sequence until the dialog closes. Assigning another before then replaces it.
void FreeSpinBonus::AssignBeginDialogCloseCallback(Engine::Routine sequence) {
    _onBeginDialogClosedSequence = std::move(sequence);
}
void FreeSpinBonus::AssignEndDialogCloseCallback(Engine::Routine sequence) {
    _onEndDialogClosedSequence = std::move(sequence);
}
Engine::Routine FreeSpinBonus::FreeSpinDialogClosedSequence(Engine::Routine sequence) {
    // Lives in the frame of the coroutine, so the hold lasts until the whole sequence has run.
    const Hold untilShown(*this);
    co_await std::move(sequence);
}

}  // namespace Slots
