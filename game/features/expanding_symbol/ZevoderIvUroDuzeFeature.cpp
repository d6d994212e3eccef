/*
 * Lets one marked symbol of a spin grow over several reels, shows the lines that this wins and
 * pays them. State changes of the slot game and of its free spins drive the work: the result is
 * read when it arrives, the symbol is marked when the reels stop, and the next spin puts the old
 * symbols back. In between, the coroutine `SeqStartFeature` runs the growth, the lines and the
 * pay-out in turn, started by `Execute` or `HoldForFeature`. `_currentState` ties these steps
 * together: a start needs `SpinFinished`, and cleaning up is skipped at `None`.
 */
#include "game/features/expanding_symbol/ZevoderIvUroDuzeFeature.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/Picture.h"
#include "game/audio/AudioManager.h"
#include "game/features/expanding_symbol/ZevoderIvUroDuzePresentations.h"
#include "game/features/expanding_symbol/ZevoderIvUroDuzeSpinEvent.h"
#include "game/features/mystery/MysterySymbolBufferGenerator.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/SpinButtonState.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolPool.h"
#include "game/slot/BonusController.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/spin_service/model/ExpandingSymbols.h"
#include "game/spin_service/model/Positions.h"
#include "game/spin_service/model/SymbolReplacements.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ZevoderIvUroDuzeFeatureConfig, BaseMachineConfig);
DESCRIBED(ZevoderIvUroDuzeFeature, Component);

static const FeatureMappingAttribute<ZevoderIvUroDuzeFeatureConfig, ZevoderIvUroDuzeFeature> expandingMapping;

namespace {

// Throws instead of returning null, so callers use the result unchecked. It is asked for the big
// symbol and also for each symbol on a covered reel, so whatever can land there needs this
// presentation.
ZevoderIvUroDuzeSymbolPresentation& GrowingOf(const Symbol* symbol) {
    auto* presentation = symbol->Get<ZevoderIvUroDuzeSymbolPresentation>();
    if (!presentation) throw std::runtime_error(symbol->ReelStripName() + " can neither grow nor make room");
    return *presentation;
}

// The reels for which the result has a map of replacements, even an empty one.
std::vector<Engine::Ref<IReel>> ReelsCoveredIn(const SpinModel::SpinResult& spin, const IReelManager& reels) {
    std::vector<Engine::Ref<IReel>> covered;
    const auto& results = spin.ReelWindowReplacementResults;
    // Only the first replacement result is read. Without one no reel is covered, and `SeqExpand`
    // then creates no big symbol.
    if (!SpinModel::HasAny(results) || !results->front() || !results->front()->Replacements) return covered;
    const auto& maps = *results->front()->Replacements;
    // The shorter of the two lists sets the limit: with five reels and three maps, only reels 0 to
    // 2 are looked at.
    for (int reel = 0; reel < std::min(reels.ReelCount(), int(maps.size())); ++reel)
        if (maps[reel]) covered.emplace_back(reels.GetReel(reel));
    return covered;
}

}  // namespace

void ZevoderIvUroDuzeFeature::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel>,
                                         std::shared_ptr<BaseMachineConfig> config) {
    // `Activate` at the end of this method reads `_slotGame`, so it has to be stored first.
    _slotGame = &slotGame;
    _config = std::static_pointer_cast<ZevoderIvUroDuzeFeatureConfig>(config);
    slotGame.StateAssigned.Add(this, &ZevoderIvUroDuzeFeature::SlotGameOnStateAssigned);
    _freeSpins.Follow(slotGame);
    _freeSpins.StateAssigned.Add(this, &ZevoderIvUroDuzeFeature::FreeSpinStateAssigned);
    _freeSpins.BaseReelsReturn.Add(this, &ZevoderIvUroDuzeFeature::CompleteFeature);
    Activate();
}

// The replacements of a result describe the window after a symbol has grown, so the reels must not apply them
// when they land.
void ZevoderIvUroDuzeFeature::Activate() {
    // The exchange sets the flag and tells whether it was set before. A repeated call therefore
    // neither hands out the generators again nor resets the state in the middle of a presentation.
    if (std::exchange(_isActive, true)) return;
    MysterySymbolBufferGenerator::GiveToAllReels(*_slotGame);
    _currentState = State::None;
}

// ---- Questions of the view ----

bool ZevoderIvUroDuzeFeature::IsPlayingPresentation() const {
    return _currentState == State::FeaturePresentation || _currentState == State::PayoutPresentation;
}

// Stays true after the presentation. Otherwise the win panel would be cleared as if the spin had lost.
bool ZevoderIvUroDuzeFeature::IsProcessed() const {
    return _currentState == State::PayoutPresentation || _currentState == State::FeaturePresentationComplete;
}

std::shared_ptr<PostSpinEvent> ZevoderIvUroDuzeFeature::MakeSpinEvent() {
    // A spin without an expanding symbol yields null instead of an event.
    return IsTriggered() ? std::make_shared<ZevoderIvUroDuzeSpinEvent>(this) : nullptr;
}

void ZevoderIvUroDuzeFeature::UpdateFeaturePayout(std::function<void()> payoutAction) {
    // The action is only stored here. `SeqPayOut` waits for the flag and runs the action once the
    // symbol has grown and its lines have been started.
    _payoutAction = std::move(payoutAction);
    _payoutUpdateRequested = true;
    // The view waits for this feature, but the free spin has to show its own lines first.
    if (_freeSpins && _currentState == State::SpinFinished)
        GameViewUIController::Instance()->BonusSpins()->LetBonusGoOn();
}

// ---- The moments at which the feature acts ----

void ZevoderIvUroDuzeFeature::SlotGameOnStateAssigned(SlotGame::SlotStates state) {
    using enum SlotGame::SlotStates;
    // Cleaning up must come before the next `InitFeature`, which sets the state to `None`. After
    // that `CompleteFeature` would return at once and the replaced symbols would stay on the
    // reels.
    if (state == Spinning || state == PreBonus) CompleteFeature();
    if (state == SpinningAfterResult) InitFeature(_slotGame->CurrentSpinResult());
    if (state == SpinningFinished) OnSpinningFinished();
    if (state == PreBonusRewardingDone) HoldForFeature();
}

// Follows the same course as the paid spin, but reads the result of the current free spin and
// holds that spin in `RewardFeature`.
void ZevoderIvUroDuzeFeature::FreeSpinStateAssigned(FreeSpinStates state) {
    using enum FreeSpinStates;
    if (state == Spinning) CompleteFeature();
    if (state == SpinningAfterResult) InitFeature(_freeSpins->CurrentSpin());
    if (state == SpinningFinished) OnSpinningFinished();
    if (state == RewardFeature) HoldForFeature();
}

void ZevoderIvUroDuzeFeature::InitFeature(const std::shared_ptr<SpinModel::SpinResult>& spinResult) {
    using SpinModel::PaylineResult, SpinModel::ScatterResult, SpinModel::Total;
    _defaultPayout = _payout = 0;
    _currentState = State::None;
    // A result without an expansion is stored as null, which makes `IsTriggered` false. Both
    // payouts are then 0 and the state stays `None`, so the later steps of this spin do nothing.
    _featureSpinResult = spinResult && spinResult->ExpandingSymbolResult ? spinResult : nullptr;
    if (!_featureSpinResult) return;
    // The ordinary wins and those of the grown symbol are kept apart. Line wins of 200 and 300
    // with a scatter win of 500 give a `_defaultPayout` of 1000, whatever the expansion adds to
    // `_payout`.
    _defaultPayout = Total(spinResult->PaylineResults, &PaylineResult::CompoundPayout) +
                     Total(spinResult->ScatterResults, &ScatterResult::CompoundPayout);
    _payout = Total(spinResult->ExpandingSymbolResult->PaylineResult, &PaylineResult::CompoundPayout);
    _currentState = State::Initialized;
}

// If the symbol cannot be marked, its win is paid all the same.
void ZevoderIvUroDuzeFeature::OnSpinningFinished() {
    if (_currentState != State::Initialized) return;
    // Moves on before the checks below, because `Execute` and `HoldForFeature` ask for this state.
    // After an early return `_expandingSymbol` can be null; `SeqExpand` then ends at once and the
    // pay-out still follows.
    _currentState = State::SpinFinished;
    GameViewUIController::Instance()->SetAllButtonStates(false);

    const auto& cell = _featureSpinResult->ExpandingSymbolResult->ExpandingSymbolPosition;
    // A missing coordinate becomes -1. As an unsigned number that is 4294967295, so the one
    // comparison with the height rejects a missing row as well as one that is too large.
    const int x = cell ? cell->X.value_or(-1) : -1, y = cell ? cell->Y.value_or(-1) : -1;
    const IReel* reel = _slotGame->ReelManager()->GetReelByIndex(std::uint32_t(x));
    if (!reel || std::uint32_t(y) >= reel->SymbolHeight())
        return Engine::LogError("The expanding symbol lies outside of the reels");
    _expandingSymbol = reel->VisibleSymbols()[y];
    // The cast gives null for an indicator of another type. The symbol is already stored by then,
    // so it still grows, only without a mark.
    _expandingSymbolIndicator = dynamic_cast<ZevoderIvUroDuzePaylineIndicator*>(
        _slotGame->PaylineManager()->GetPaylineIndicator(x, y));
    if (!_expandingSymbolIndicator) return Engine::LogError("The machine's indicators cannot mark a symbol");
    // Set before the indicator is shown, because `EnterActiveAwarding` passes the flag on to the
    // animator. While it is set, the indicator also ignores its non-awarding and reset steps,
    // which keeps the mark in place.
    _expandingSymbolIndicator->IsExpandingSymbol = true;
    // Without a colour only its mark is seen, not the box that a winning cell has.
    _expandingSymbolIndicator->ShowAwarding(Engine::Color().WithAlpha(0),
                                            _expandingSymbol->Host().WorldPosition());
    AudioManager::Instance()->TriggerThemedOneShot("bigSymbolMark", _slotGame->MachineName(), "");
}

void ZevoderIvUroDuzeFeature::Execute() {
    const bool hasLeft = !GameViewUIController::Instance();
    // Completion is reported even if there is nothing to show, so that the steps after this one
    // are not kept waiting. Otherwise `SeqStartFeature` reports it at its end.
    if (hasLeft || _currentState != State::SpinFinished) return ExecutionCompleted(this);
    StartRoutine(SeqStartFeature());
}

void ZevoderIvUroDuzeFeature::HoldForFeature() {
    // `SeqStartFeature` leaves `SpinFinished` in its first line, so the presentation cannot be
    // started a second time for the same spin, neither from here nor from `Execute`.
    if (_currentState == State::SpinFinished) StartRoutine(_freeSpins.HoldFor(SeqStartFeature()));
}

// ---- The presentation ----

Engine::Routine ZevoderIvUroDuzeFeature::SeqStartFeature() {
    _currentState = State::FeaturePresentation;
    // The loop below lets the ordinary win leave the screen before its lines are stopped and the
    // reels change.
    const auto view = GameViewUIController::Instance();
    while (view->Wins()->CurrentReelsResultType != ReelsResultType::None) co_await Engine::NextFrame();
    _slotGame->PaylineManager()->StopPaylineCycle();
    // Without wins before or after it, the player needs time to notice the marked symbol.
    if (_payout == 0 || _defaultPayout == 0) co_await Engine::Seconds(_config->SymbolExpandDelay);
    if (_expandingSymbolIndicator) {
        // The flag has to be cleared first, since `EnterActiveNonAwarding` does nothing while it
        // is set and the mark would remain.
        _expandingSymbolIndicator->IsExpandingSymbol = false;
        _expandingSymbolIndicator->ShowNonAwarding({});
    }

    // `SeqShowWins` only starts the lines, so the pay-out runs while they are still visible. The
    // loop after it waits for the end of the cycle where something else follows.
    co_await SeqExpand();
    co_await SeqShowWins();
    co_await SeqPayOut();
    while (!_isPaylineCycleComplete) co_await Engine::NextFrame();
    if (_freeSpins) co_await Engine::Seconds(_config->FinalTransformedDelay);
    // Restoring here empties `_affectedReels`, so the later call from `CompleteFeature` finds no
    // reels to change.
    if (DoScattersFollow()) RestoreReels();
    constexpr float kLook = 1;  // in seconds; the celebration covers the lines
    if (!_freeSpins && IsBigWin(view->Wins()->GetReelsResultPayoutType())) co_await Engine::Seconds(kLook);

    view->BonusSpins()->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Normal);
    // Set before completion is reported, so that whoever reacts to it already finds
    // `IsPlayingPresentation` false and `IsProcessed` true.
    _currentState = State::FeaturePresentationComplete;
    ExecutionCompleted(this);
}

// Replaces the cells under the big symbol by hidden symbols of its kind, so that the paylines find the
// symbols that they pay for.
Engine::Routine ZevoderIvUroDuzeFeature::SeqExpand() {
    if (!_expandingSymbol) co_return;
    // Has to be read before any cell is replaced, because `RestoreReels` rebuilds the window from
    // these names.
    _originalReelWindow = _slotGame->ReelManager()->GetVisibleReelWindow();
    _affectedReels = ReelsCoveredIn(*_featureSpinResult, *_slotGame->ReelManager());
    if (_affectedReels.empty()) co_return Engine::LogError("The expanding symbol covers no reel");

    CreateBigSymbol();
    AudioManager::Instance()->TriggerThemedOneShot("bigSymbolShow", _slotGame->MachineName(), "");
    for (const auto& reel : _affectedReels)
        for (const Symbol* symbol : reel->VisibleSymbols()) {
            // The wait is registered before the animation starts, so that a state entered at once
            // is not missed. The loop below ends when these symbols are hidden and the big one,
            // registered in `CreateBigSymbol`, is shown.
            AwaitTag(GrowingOf(symbol), ZevoderIvUroDuzeSymbolPresentation::kHiddenTag);
            GrowingOf(symbol).HideSmall();
        }
    while (!_animatingSymbols.empty()) co_await Engine::NextFrame();

    for (const auto& reel : _affectedReels)
        for (std::uint32_t row = 0; row < reel->SymbolHeight(); ++row) {
            Symbol* copy = _slotGame->SymbolPool().GetSymbol(_bigSymbol->ReelStripName());
            // Rows of a reel are counted from the start of its buffer, visible ones from 0. With a
            // buffer of 1 and a height of 3, rows 1 to 3 are replaced.
            reel->ReplaceSymbol(std::int32_t(reel->SymbolBuffer() + row), copy);
            // The copy is invisible, so it passes its awarding on to the big symbol, which is what
            // the player sees when a line crosses this cell.
            GrowingOf(copy).BigSymbol = &GrowingOf(_bigSymbol);
            GrowingOf(copy).EnableRenderers(false);
        }
}

void ZevoderIvUroDuzeFeature::CreateBigSymbol() {
    // Integer division picks the centre: with three reels of three rows, index 1 both times, the
    // second cell of the second reel. With four rows it would be index 2, just past the centre.
    const auto middle = _affectedReels[_affectedReels.size() / 2]->VisibleSymbols();
    _bigSymbol = _slotGame->SymbolPool().GetSymbol(_expandingSymbol->PoolName());
    _bigSymbol->Host().SetParent(&Host(), Engine::Reparent::KeepLocalPlace);
    // Set after the parent, because keeping the local place under a new parent can move the symbol
    // in the world.
    _bigSymbol->Host().SetWorldPosition(middle[middle.size() / 2]->Host().WorldPosition());
    // `OnEnabled` connects the presentation to the tagged states of its animator. The symbol must
    // be active before `ShowBig`, or the awaited tag would not arrive.
    _bigSymbol->Host().SetActive(true);
    AwaitTag(GrowingOf(_bigSymbol), ZevoderIvUroDuzeSymbolPresentation::kShownTag);
    GrowingOf(_bigSymbol).ShowBig();
}

void ZevoderIvUroDuzeFeature::AwaitTag(ZevoderIvUroDuzeSymbolPresentation& symbol, const char* tag) {
    symbol.StateEnter.Add(this, &ZevoderIvUroDuzeFeature::OnSymbolStateEnter);
    // One tag is kept per symbol, and `SeqExpand` goes on when the map is empty.
    _animatingSymbols[&symbol] = tag;
}

void ZevoderIvUroDuzeFeature::OnSymbolStateEnter(BaseSymbolPresentation* symbol, const std::string& tag) {
    const auto awaited = _animatingSymbols.find(symbol);
    // Animators report other tagged states too; only the awaited one ends the wait.
    if (awaited == _animatingSymbols.end() || awaited->second != tag) return;
    _animatingSymbols.erase(awaited);
    // The cast holds because `AwaitTag` alone fills the map, and only with this type.
    static_cast<ZevoderIvUroDuzeSymbolPresentation*>(symbol)->StateEnter.RemoveListenersOf(this);
}

// The scatters that have won a bonus, or more free spins, are shown next, and some may lie beneath the
// symbol.
bool ZevoderIvUroDuzeFeature::DoScattersFollow() const {
    return _freeSpins ? _freeSpins->CurrentSpinRetrigger()
                      : !_slotGame->BonusController().TriggeredBonuses().empty();
}

// What follows waits until the lines were shown. After most paid spins the player may go on at once.
Engine::Routine ZevoderIvUroDuzeFeature::SeqShowWins() {
    const bool isAwaited = _freeSpins || DoScattersFollow();
    // True means that there is nothing to wait for. A win of 500 in a paid spin without scatters
    // gives true, the same win in a free spin gives false until `PaylineManagerOnCycleComplete` is
    // called.
    _isPaylineCycleComplete = _payout <= 0 || !isAwaited;
    if (_payout <= 0) {
        co_await Engine::Seconds(_config->AfterTransformIfNoWinDelay);
        co_return;
    }
    PaylineManager& paylines = *_slotGame->PaylineManager();
    const auto usualType = paylines.PaylineAnimType();
    if (isAwaited) {
        paylines.CycleComplete.Add(this, &ZevoderIvUroDuzeFeature::PaylineManagerOnCycleComplete);
        paylines.SetPaylineAnimType(PaylineManager::PaylineAnimationType::FreeSpins);  // all lines at once
    }
    paylines.PlayPaylineCycle(_featureSpinResult->ExpandingSymbolResult->PaylineResult);
    // The type is changed for the start of this one cycle only; later cycles find the usual one
    // again.
    paylines.SetPaylineAnimType(usualType);
}

void ZevoderIvUroDuzeFeature::PaylineManagerOnCycleComplete() {
    // Listens to a single cycle, since the same manager also plays the lines of other spins.
    _slotGame->PaylineManager()->CycleComplete.RemoveListenersOf(this);
    _isPaylineCycleComplete = true;
}

// In free spins `ZevoderIvUroDuzeSpinEvent` has the win counted, and finishes after that.
Engine::Routine ZevoderIvUroDuzeFeature::SeqPayOut() {
    while (_freeSpins && !_payoutUpdateRequested) co_await Engine::NextFrame();
    _currentState = State::PayoutPresentation;
    if (_freeSpins) {
        // The member is emptied before the call, so the action runs only once.
        std::exchange(_payoutAction, nullptr)();
    } else {
        // Stored even if it is 0, so that no amount of an earlier feature remains.
        _slotGame->SetPreviousFeatureResult(std::uint64_t(_payout));
        if (_payout <= 0) co_return;
        // The empty lambda matters: a function that holds it counts as set, which ends the loop
        // below, while null would keep it waiting.
        GameViewUIController::Instance()->Wins()->HandlePayout(Tied(this, [this] { PayoutComplete([] {}); }));
    }
    while (!_finishAction) co_await Engine::NextFrame();
    std::exchange(_finishAction, nullptr)();
}

void ZevoderIvUroDuzeFeature::CompleteFeature() {
    if (_currentState == State::None) return;
    _currentState = State::CleanupPresentation;
    // Must happen while the pointer is still known. An indicator left with the flag would go on
    // ignoring its resets.
    if (_expandingSymbolIndicator) _expandingSymbolIndicator->IsExpandingSymbol = false;
    RestoreReels();
    _expandingSymbol = nullptr;
    _expandingSymbolIndicator = nullptr;
    _featureSpinResult = nullptr;
    // If this stayed true, the next free spin would not wait in `SeqPayOut` and would call an
    // empty action, which throws.
    _payoutUpdateRequested = false;
    _payoutAction = _finishAction = nullptr;
    _currentState = State::None;
}

void ZevoderIvUroDuzeFeature::RestoreReels() {
    _slotGame->PaylineManager()->StopPaylineCycle();
    SymbolPool& pool = _slotGame->SymbolPool();
    for (const auto& reel : std::exchange(_affectedReels, {}))
        for (std::uint32_t row = 0; row < reel->SymbolHeight(); ++row) {
            // Cut before the symbol leaves the reel, so that it does not pass its awarding on to a
            // big symbol that is released below.
            GrowingOf(reel->VisibleSymbols()[row]).BigSymbol = nullptr;
            reel->ReplaceSymbol(std::int32_t(reel->SymbolBuffer() + row),
                                pool.GetSymbol(_originalReelWindow[reel->Index()][row]));
        }
    // Comes last, when the visible symbols no longer point to it.
    pool.ReleaseSymbol(_bigSymbol);
    _bigSymbol = nullptr;
}

// ---- For developers ----

void ZevoderIvUroDuzeFeature::DbgMakeFakeSpinResult(SpinModel::SpinResult& spinResult) {
    constexpr int kFactor = 1000;
    // Needs line wins to copy, and leaves a genuine expansion as it is.
    if (!SpinModel::HasAny(spinResult.PaylineResults) || spinResult.ExpandingSymbolResult) return;
    auto& expansion =
        *(spinResult.ExpandingSymbolResult = std::make_shared<SpinModel::ExpandingSymbolResult>());
    expansion.PaylineResult = spinResult.PaylineResults;
    for (const auto& win : *expansion.PaylineResult)
        if (win->CompoundPayout) *win->CompoundPayout *= kFactor;
    expansion.ExpandingSymbolPosition = std::make_shared<SpinModel::Position2D>(1, 1);
    if (spinResult.TotalPayout) {
        // A total of 50 gives the expansion 50000 and raises the total to 50050.
        expansion.Payout = *spinResult.TotalPayout * kFactor;
        *spinResult.TotalPayout += *expansion.Payout;
    }
    const auto replaced = std::make_shared<SpinModel::ReelWindowReplacementResult>();
    // Five reels get a place but only the first three a map, so `ReelsCoveredIn` returns reels 0
    // to 2. The marked cell at (1, 1) lies on the middle one.
    auto& maps = replaced->Replacements.emplace(5);
    for (int reel = 0; reel < 3; ++reel) {
        auto& map = maps[reel].emplace();
        for (const char* name : {"A", "B", "C", "D", "E"}) map[name] = "N";
    }
    spinResult.ReelWindowReplacementResults.emplace(1, replaced);
}

}  // namespace Slots
