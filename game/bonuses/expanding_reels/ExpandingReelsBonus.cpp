/*
 * Plays a ride through several floors, each a slot game of its own, with spins that the result of
 * the starting spin already holds. `ShouldActivate` takes over those spins and their total,
 * `BonusStart` launches `Ride`, and `BonusEnd` reports the total. After each spin the ride goes
 * up, stays or goes down, until it is back on floor 0 or has no spin left to play.
 * `_currentSlotGameIndex` says which floor `Floor()` means, and `_completedSpinCount` which spin
 * comes next.
 */
#include "game/bonuses/expanding_reels/ExpandingReelsBonus.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/render/VirtualCamera.h"
#include "engine/scene/Content.h"
#include "engine/ui/Canvas.h"
#include "game/core/numbers/Numbers.h"
#include "game/features/expanding_wilds/DozuzozuvExpandingWildsFeature.h"
#include "game/features/expanding_wilds/DozuzozuvMysterySymbol.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelExtensions.h"
#include "game/slot/FeatureMappingAttribute.h"
#include "game/slot/SlotClientUtils.h"
#include "game/slot/SlotGameGroup.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SpinController.h"
#include "game/spin_service/model/Dozuzozuv.h"
#include "game/spin_service/model/Wins.h"
#include "game/ui/dialogs/OverlayManager.h"

namespace Slots {

DESCRIBED(ExpandingReelsBonusConfig, BaseMachineConfig);
DESCRIBED(ExpandingReelsBonus, Engine::Component);
static const FeatureMappingAttribute<ExpandingReelsBonusConfig, ExpandingReelsBonus> rideMapping;

static std::uint64_t RewardOfLines(const SpinModel::SpinResult& spin) {
    return FreeSpinBonus::CalculateReward(spin.PaylineResults, {});
}

// ---- Its beginning and end ----

void ExpandingReelsBonus::Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                                     std::shared_ptr<BaseMachineConfig> config) {
    // The cast is unchecked, so the caller must pass an `ExpandingReelsBonusConfig`.
    _config = std::static_pointer_cast<ExpandingReelsBonusConfig>(config);
    _mathModel = std::move(mathModel);
    _group = slotGame.Get<SlotGameGroup>();
    if (!_group || !_config->ReelConfig()) throw std::runtime_error("a ride needs floors, and their timing");
    _loadedSlotGames = _group->SlotGames();
    for (const auto& floor : _loadedSlotGames) {
        // The game that owns the bonus is one of the floors and is loaded already. The others are
        // loaded under its name with a "b" added, share its math model, and stay hidden until
        // `MoveTo` reaches them.
        if (floor.Get() == &slotGame) continue;
        SlotGod::Instance()->LoadNewSlotGame(*floor, slotGame.MachineName() + "b", _mathModel);
        floor->ReelManager()->Host().SetActive(false);
    }
}

// Stores the ride as well as answering, so it has to run before `BonusStart`. If the answer is no,
// what was stored before stays as it is.
bool ExpandingReelsBonus::ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) {
    if (!PointsUp(argSpinResult.get())) return false;
    const SpinModel::DozuzozuvResult& ride = *argSpinResult->DozuzozuvResult;
    _bonusSpinResults = ride.DozuzozuvBonusSpins.value_or(decltype(_bonusSpinResults)());
    _targetTotalReward = std::uint64_t(ride.TotalPayout.value_or(0));
    return true;
}

void ExpandingReelsBonus::BonusStart() {
    Host().SetActive(true);
    // Otherwise `GetFreeSpinBonusState` would still report the last spin of the ride before.
    _currentSpinResult = nullptr;
    const auto freeSpins = GameViewUIController::Instance()->BonusSpins()->FreeSpinBonus();
    // Within free spins the count goes on from their total. `DozuzozuvFreeSpinBonus` leaves the
    // ride out of it: of 1200 with a ride of 500 it reports 700, and the spins of the ride then
    // add their wins to that.
    _totalReward = freeSpins ? freeSpins->GetFreeSpinBonusState().TotalReward : 0;
    StartRoutine(Ride());
}

// `Ended` comes last: its listeners may resume the free spins, or switch this bonus off.
void ExpandingReelsBonus::BonusEnd() {
    Floor().ReelManager()->ResetReelMotions();
    _currentState = FreeSpinStates::None;
    _totalReward = 0;
    _completedSpinCount = 0;
    _bonusSpinResults.clear();
    // The sum is the one the result promised, not the one counted up in `_totalReward`. It is
    // cleared before the listeners run, so a ride they start is not affected.
    Ended(std::exchange(_targetTotalReward, 0));
}

// ---- The ride ----

Engine::Routine ExpandingReelsBonus::Ride() {
    co_await WhilePaused();
    co_await Open();
    GameViewUIController::Instance()->SetAllButtonStates(false);
    // The starting spin has shown the arrow, so the ride goes up before its first own spin. If
    // that spin cannot be played, the index stays 0, the loop is skipped and the bonus ends.
    if (CanPlayNextSpin()) co_await TriggerExpandingReel(true);

    // Example with three floors: the ride begins on floor 1, an arrow leads to 2, and two spins
    // without a Dozuzozuv result lead down to 1 and 0. There it ends, even if spins are left.
    while (_currentSlotGameIndex > 0 && CanPlayNextSpin()) {
        co_await Spin();
        co_await WhilePaused();
        ChangeState(FreeSpinStates::Evaluating);
        co_await Celebrate();
        ChangeState(FreeSpinStates::RewardPaylines);
        ShowPaylines(true);
        ChangeState(FreeSpinStates::EvaluatingFinished);

        // On the same floor, the pause before the next spin is enough to see one without a win.
        const bool goesUp = PointsUp(_currentSpinResult.get());
        // A spin that has a Dozuzozuv result but no arrow keeps the floor; one without such a
        // result leads down.
        const bool stays = !goesUp && _currentSpinResult->DozuzozuvResult;
        if (!stays || SpinModel::HasAny(_currentSpinResult->PaylineResults))
            co_await Engine::Seconds(_config->ReelExpansionDelay());
        if (stays) {
            PlayElevatorSound("03_floor_up_3stay");
            co_await Engine::Seconds(_config->SecondsBetweenSpins());
        } else {
            co_await TriggerExpandingReel(goesUp);
        }
    }
    if (_currentSlotGameIndex > 0) co_await MoveTo(0);  // the spins have run out on an upper floor
    BonusEnd();
}

// Shows and counts the lines of the spin that has started the ride. A free spin has done so itself.
Engine::Routine ExpandingReelsBonus::Open() {
    const auto view = GameViewUIController::Instance();
    if (!view->BonusSpins()->FreeSpinBonus()) {
        // These lines go on cycling until `MoveTo` stops them.
        ShowPaylines(false);
        _totalReward = RewardOfLines(*Floor().CurrentSpinResult());
        // The promised total covers just the ride, so the lines of the starting spin are added:
        // 200 from lines and 500 from the ride make 700. Within free spins this must not happen,
        // or the lines would count twice.
        _targetTotalReward += _totalReward;
        view->Wins()->CountBonusWin(GameUtils::Convert(_totalReward));
    }
    co_await Engine::Seconds(_config->SecondsBetweenSpins());
}

Engine::Routine ExpandingReelsBonus::WhilePaused() {
    while (_isPaused || OverlayManager::Instance()->IsCovering()) co_await Engine::NextFrame();
}

void ExpandingReelsBonus::ChangeState(FreeSpinStates newState) {
    // Listeners hear of real changes only; setting the same state again is silent.
    if (std::exchange(_currentState, newState) != newState) StateChanged(newState);
}

// ---- From floor to floor ----

Engine::Routine ExpandingReelsBonus::TriggerExpandingReel(bool argIsExpand) {
    const std::int32_t top = std::int32_t(_loadedSlotGames.size()) - 1;
    // The clamp keeps the index on an existing floor. With three floors, an arrow on floor 2 gives
    // 2 again, and `MoveTo` then resets the reels of the same floor.
    const std::int32_t floor = std::clamp(_currentSlotGameIndex + (argIsExpand ? 1 : -1), 0, top);
    if (!argIsExpand)
        PlayElevatorSound("03_floor_down");
    else if (floor == 1 || floor == 2)
        PlayElevatorSound(floor == 1 ? "03_floor_up_1to2" : "03_floor_up_2to3");
    co_await MoveTo(floor);
}

// The reels of the floor that is left stay visible until the cameras have arrived at the next one.
Engine::Routine ExpandingReelsBonus::MoveTo(std::int32_t floor) {
    // Must be taken before the index changes, because `Floor()` means the new floor from then on.
    SlotGame& left = Floor();
    left.PaylineManager()->StopPaylineCycle();
    _currentSlotGameIndex = floor;
    // Floor numbers serve directly as path positions, so the camera path needs one unit for each
    // floor. Either dolly may be missing.
    for (const auto& dolly : {_group->ReelTrackedDolly(), _group->BackgroundTrackedDolly()})
        if (dolly) dolly->SetPathPosition(float(floor));
    _group->Play(Floor());
    Floor().ReelManager()->Host().SetActive(true);
    Floor().ReelManager()->ResetReelMotions();

    co_await Engine::Seconds(_config->SecondsBetweenSpins());
    // When the floor has not changed, hiding it would leave no reels on view.
    if (&left != &Floor()) left.ReelManager()->Host().SetActive(false);
}

// ---- A spin ----

bool ExpandingReelsBonus::CanPlayNextSpin() const {
    // Has to come first, as it keeps the index below within the list.
    if (SpinsRemaining() <= 0) return false;
    const std::string fault = Floor().FaultOf(_bonusSpinResults[std::size_t(_completedSpinCount)].get());
    // A faulty spin ends the ride early, but `BonusEnd` still reports the full promised total.
    if (!fault.empty()) Engine::LogError("A spin of the ride cannot be played: " + fault);
    return fault.empty();
}

// After each stop the reels return to their first strips, so the spin's reel set is applied every time.
Engine::Routine ExpandingReelsBonus::Spin() {
    // The counter moves on at once, so during the spin it already includes this one and points at
    // the next. The win is added before the reels turn too, and the state given to the view
    // contains it from the start.
    _currentSpinResult = _bonusSpinResults[std::size_t(_completedSpinCount++)];
    const SpinModel::SpinResult& spin = *_currentSpinResult;
    _totalReward += std::uint64_t(spin.TotalPayout.value_or(0));

    IReelManager& reels = *Floor().ReelManager();
    reels.ApplyReelSet(MathModelExtensions::GetReelSet(*_mathModel, spin.ReelSetName.value_or("")), false);
    Floor().ReceivedMessage(_currentSpinResult, 0, false);
    reels.SpinReels(_config->ReelConfig()->StartDelay(), _config->ReelConfig()->StaggerDelay());
    ChangeState(FreeSpinStates::Spinning);
    Floor().SpinController().InterpretSpinResult(_currentSpinResult);
    // The reels get their stops after they have been set spinning and the result has been
    // interpreted. The stops are dereferenced unchecked, so a spin must have passed
    // `CanPlayNextSpin` before it comes here.
    reels.AllowedToFinish(SlotClientUtils::ConvertReelStopsToCurrentStops(*spin.InitialReelStops).value(), 0);
    while (reels.Spinning()) co_await Engine::NextFrame();
    ChangeState(FreeSpinStates::SpinningFinished);
}

Engine::Routine ExpandingReelsBonus::Celebrate() {
    const ReelsResultType type = ReelResultInfo::GetReelsResultPayoutType(
        _currentSpinResult->TotalPayout.value_or(0), GameUtils::Convert(Floor().CurrentBetAmount()));
    // The last choice also catches results that are no big win at all, so the type is tested again
    // before anything is shown.
    const Engine::SceneObject* celebration = type == ReelsResultType::EpicWin   ? _config->EpicWinPrefab()
                                             : type == ReelsResultType::MegaWin ? _config->MegaWinPrefab()
                                                                                : _config->BigWinPrefab();
    if (!IsBigWin(type) || !celebration) co_return;
    ChangeState(FreeSpinStates::BigWin);
    const Engine::Ref<BigWinController> bigWin =
        Engine::Content::Copy(*celebration, &Floor().DialogCanvas()->Host()).Get<BigWinController>();
    // The flag is shared with the listener, which may outlive this routine; a captured local could
    // be gone by then. The loop below also ends if the celebration itself disappears.
    const auto isOver = std::make_shared<bool>(false);
    bigWin->BigWinFinished.Add(this, [isOver] { *isOver = true; });
    while (bigWin && !*isOver) co_await Engine::NextFrame();
}

void ExpandingReelsBonus::ShowPaylines(bool once) {
    const auto& wins = Floor().CurrentSpinResult()->PaylineResults;
    if (!SpinModel::HasAny(wins)) return;
    PaylineManager& paylines = *Floor().PaylineManager();
    paylines.PrepareActiveSymbols();
    // With `once`, the callback stops the cycle after the lines have been played; without it they
    // repeat until something else stops them.
    paylines.PlayAllPaylinesNormal(wins, [&paylines, once] {
        if (once) paylines.StopPaylineCycle();
    });
}

// ---- For the view ----

FreeSpinBonusState ExpandingReelsBonus::GetFreeSpinBonusState() const {
    // The counts and the total hold even before the first spin; the fields below are filled in
    // only once a spin has line results.
    FreeSpinBonusState state{std::uint32_t(SpinsRemaining()), std::uint32_t(_completedSpinCount),
                             _totalReward};
    if (!_currentSpinResult || !_currentSpinResult->PaylineResults) return state;
    const auto& wins = *_currentSpinResult->PaylineResults;
    // Counts the lines alone, whereas the running total adds the whole `TotalPayout` of each spin.
    state.LastReward = RewardOfLines(*_currentSpinResult);
    state.PaylineResultCount = std::uint32_t(wins.size());
    // True as soon as one line spans all reels, such as 5 symbols on 5 reels.
    state.AllReelsMatch = std::ranges::any_of(
        wins, [this](const auto& win) { return win->SymbolCount >= Floor().ReelManager()->ReelCount(); });
    return state;
}

void ExpandingReelsBonus::SetPaylineAnimType(PaylineManager::PaylineAnimationType animType) {
    // Set on all floors, because the ride may show lines on each of them.
    for (const auto& floor : _loadedSlotGames) floor->PaylineManager()->SetPaylineAnimType(animType);
}

}  // namespace Slots
