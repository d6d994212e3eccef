/*
 * Plays one spin after another until none is left or the next one has a fault.
 * `SpinActiveMachines` takes the next spin and hands each active machine its own result; once all
 * reels stand, the states lead through `PlayWatermarks` and `PlayPaylines` to `FinishSpin`. That
 * starts the next spin, or leaves the continuation to the panel of an unlocked machine.
 * `_completedSpinCount` and `_currentSpin` tie the steps together and also feed the numbers for
 * the bars. `FastStop` can shorten the spinning and the lines, but not the collection.
 */
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/bonuses/multi_machine/ZandrelBonus.h"
#include "game/bonuses/multi_machine/ZandrelView.h"
#include "game/features/watermarks/ZandrelWatermarkController.h"
#include "game/machine_view/big_win/BigWinManager.h"
#include "game/reels/IReelManager.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SpinController.h"
#include "game/spin_service/model/Wins.h"
#include "game/spin_service/model/ZandrelBonus.h"

// The spins of the bonus: all machines stop, their watermarks are collected, and their lines are shown.
namespace Slots {

std::int32_t ZandrelBonus::SpinCount() const {
    return _message && _message->ZandrelBonusSpins ? std::int32_t(_message->ZandrelBonusSpins->size()) : 0;
}

std::string ZandrelBonus::FaultOfNextSpin() const {
    // A remaining spin implies that `_message` and its list exist, so both can be read here. An
    // empty text means no fault.
    const auto spin = SpinsRemaining() > 0 ? (*_message->ZandrelBonusSpins)[_completedSpinCount] : nullptr;
    // Surplus results are fine: with two active machines, a list of four passes and a list of one
    // does not.
    if (!spin || !spin->SpinResults || spin->SpinResults->size() < _activeSlotGames.size())
        return "a machine has no result";
    for (std::size_t index = 0; index < _activeSlotGames.size(); ++index)
        if (auto fault = _activeSlotGames[index]->FaultOf((*spin->SpinResults)[index].get()); !fault.empty())
            return fault;
    return {};
}

// ---- The reels spin ----

Engine::Routine ZandrelBonus::SpinWithDelay(float delay) {
    co_await Engine::Seconds(delay);
    SpinActiveMachines();
}

// Each machine is held, so that it evaluates its result only after the watermarks were collected.
void ZandrelBonus::SpinActiveMachines() {
    if (!CanSpin()) return ShowEndingDialog();
    AudioManager& audio = *AudioManager::Instance();
    audio.FadeActiveAudioStyle(1, eAudioEventId::Stinger);
    if (audio.GetMusicEnabled() && !audio.IsMusicPlaying())
        Tell(SlotGameEventType::BonusZandrelBackgroundMusicStart);

    _reelBounceCount = 0;
    _isFastStop = false;
    // The count rises as the spin starts: of 5 spins, the first has index 0 and leaves
    // `SpinsRemaining` at 4.
    _currentSpin = (*_message->ZandrelBonusSpins)[_completedSpinCount++];
    // Needs the new `_currentSpin`, whose wins make up `LastReward`; one line earlier, the
    // previous spin's win would be added again.
    _totalReward += GetFreeSpinBonusState().LastReward;
    _watermarkController->GenerateRandomSymbols(
        _activeSlotGames, std::uint32_t(std::max(0, _currentSpin->ObservedCollectionSymbols.value_or(0))));
    ChangeState(FreeSpinStates::Spinning);
    for (std::size_t index = 0; index < _activeSlotGames.size(); ++index) {
        SlotGame& machine = *_activeSlotGames[index];
        machine.SpinController().SpinReels();
        machine.ReceivedMessage((*_currentSpin->SpinResults)[index], 0, true);
        _untilWatermarksAreCollected.emplace_back(machine);
    }
    // Comes after the loop, because a check before the machines spin could find them all at rest
    // and end the spin at once.
    StartRoutine(MonitorMachinesStopped());
    SpinStarted();
}

Engine::Routine ZandrelBonus::MonitorMachinesStopped() {
    while (std::ranges::any_of(_activeSlotGames, [](const auto& machine) { return machine->IsSpinning(); }))
        co_await Engine::NextFrame();
    ChangeState(FreeSpinStates::SpinningFinished);
}

// Only the first machine's reels are heard. If the player stops them together, only one of them sounds.
void ZandrelBonus::HandleActiveMachineReelBounce() {
    // After a fast stop, a bounce sounds only if none came before it: with two reels already down,
    // the rest stay silent.
    if (!_isFastStop || _reelBounceCount == 0) Tell(SlotGameEventType::BonusZandrelReelStopped);
    ++_reelBounceCount;
}

void ZandrelBonus::FastStop() {
    if (CurrentState() == FreeSpinStates::RewardPaylines) {
        // Ends the wait in `PlayPaylines`, which would otherwise call `FinishPaylines` a second
        // time.
        StopRoutines();
        ChangeState(FreeSpinStates::SpinningStopping);
        FinishPaylines();
    } else if (CurrentState() == FreeSpinStates::Spinning) {
        _isFastStop = true;
        ChangeState(FreeSpinStates::SpinningStopping);
        for (const auto& machine : _activeSlotGames) machine->SpinController().StopReels();
    }
}

// ---- What the spin has won ----

Engine::Routine ZandrelBonus::PlayWatermarks(std::int32_t observed) {
    if (observed > 0) {
        const std::string& theme = _slotGame->MachineName();
        const auto tracker = _view->WatermarkTracker;
        Tell(SlotGameEventType::BonusZandrelMachineUnlockProgress, observed);
        AudioManager::Instance()->ResetAudioEventSequence(
            AudioManager::GetThemedEventName("bonus_scatter", theme, "04_explosion"));
        // The texts below change only after the animation has ended. Without a tracker, its target
        // is a default vector.
        co_await _watermarkController->PlayWatermarkCollectionAnimation(
            _activeSlotGames, tracker ? tracker->Host().WorldPosition() : Engine::Vector());
        AudioManager::Instance()->TriggerThemedOneShot("bonus_scatter", theme,
                                                       "05_number_left_0" + std::to_string(observed));
        _view->RefreshUpcomingMachineText(observed, _message->CollectionSymbolsToActivateMachines);
        if (tracker)
            tracker->UpdateTrackingText(std::uint32_t(_currentSpin->CumulativeCollectionSymbols.value_or(0)));
    }
    ChangeState(FreeSpinStates::RewardPaylines);
}

Engine::Routine ZandrelBonus::PlayPaylines() {
    // Releases the machines, so that they evaluate their results before their lines are played
    // below.
    _untilWatermarksAreCollected.clear();
    for (const auto& machine : _activeSlotGames) {
        machine->PaylineManager()->PrepareActiveSymbols();
        machine->PaylineManager()->PlayAllPaylinesNormal(machine->PaylineResults(), {});
    }
    const auto isShowing = [](const auto& machine) {
        // A machine without wins is not waited for, and one with wins only until its first cycle
        // is complete. If no machine has won, the routine goes on at once.
        return SpinModel::HasAny(machine->PaylineResults()) && machine->PaylineManager()->CycleCount() == 0;
    };
    while (std::ranges::any_of(_activeSlotGames, isShowing)) co_await Engine::NextFrame();
    FinishPaylines();
}

void ZandrelBonus::FinishPaylines() {
    for (const auto& machine : _activeSlotGames) machine->PaylineManager()->StopPaylineCycle();
    ChangeState(FreeSpinStates::EvaluatingFinished);
}

// ---- What comes next ----

Engine::Routine ZandrelBonus::FinishSpin() {
    if (auto* bigWins = Engine::TheWorld().FindComponent<BigWinManager>()) co_await bigWins->Celebrate();
    // Also the way to the normal end: with no spin left, `SpinActiveMachines` shows the end
    // dialog.
    if (!CheckForMachineActivation()) SpinActiveMachines();
}

// The panel of the unlocked machine continues from here, with the events that it sends.
bool ZandrelBonus::CheckForMachineActivation() {
    // A missing value counts as no unlock, and so does an unlock for which no panel is left.
    if (_currentSpin->MachineActivated != true ||
        _currentMachinePositionGroup >= _view->UpcomingMachines.size())
        return false;
    // Cleared before further machines join, because this spin's results need not have an entry for
    // them, and `GetFreeSpinBonusState` reads one for each active machine.
    _currentSpin = nullptr;
    // The first unlock plays panel 0 and raises the group to 1, which is also the number that the
    // event carries.
    _view->UpcomingMachines[_currentMachinePositionGroup++]->PlayActivateMachineTransition();
    Tell(SlotGameEventType::BonusZandrelUnlockedMachine, std::uint32_t(_currentMachinePositionGroup));
    return true;
}

// ---- For the bars ----

FreeSpinBonusState ZandrelBonus::GetFreeSpinBonusState() const {
    FreeSpinBonusState state{std::uint32_t(SpinsRemaining()), std::uint32_t(SpinCount()), _totalReward};
    state.CurrentMultiplier = 1;
    const std::int32_t reels = _slotGame->ReelManager()->ReelCount();
    for (std::size_t index = 0; _currentSpin && index < _activeSlotGames.size(); ++index) {
        const auto& wins = (*_currentSpin->SpinResults)[index]->PaylineResults;
        if (!wins) continue;
        state.LastReward += std::uint64_t(SpinModel::Total(wins, &SpinModel::PaylineResult::CompoundPayout));
        state.PaylineResultCount += std::uint32_t(wins->size());
        // One win across all reels on one machine is enough: with 5 reels on the parent machine, 5
        // symbols count and 4 do not.
        state.AllReelsMatch |=
            std::ranges::any_of(*wins, [reels](const auto& win) { return win->SymbolCount >= reels; });
    }
    return state;
}

// Reports are made with the first machine's result, and the win of all machines.
std::shared_ptr<SpinModel::SpinResult> ZandrelBonus::SpinInPlay() const {
    if (!_currentSpin) return nullptr;
    // A copy, so that the total of all machines does not overwrite the first machine's own payout.
    auto spin = std::make_shared<SpinModel::SpinResult>(*_currentSpin->SpinResults->front());
    spin->TotalPayout = _currentSpin->TotalPayout;
    return spin;
}

}  // namespace Slots
