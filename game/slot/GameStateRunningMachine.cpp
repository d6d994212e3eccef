/*
 * Answers the game state's questions about the machine being played and passes settings on to it.
 * The questions look the machine up anew through `RunningMachine`, so no pointer to a machine is
 * kept between calls. Without a machine, amounts are 0, flags are false and the payline manager is
 * null. `SetMachineConfig` hands the bets over as a message, and `LeavingGameView` records the
 * exit before it resets the slot engine.
 */
#include "game/core/numbers/Numbers.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/state/DeepLinkData.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"

// The members of `GameState` that ask the running machine.
namespace Slots {
namespace {

constexpr float kFast = 0.75f;  // fraction of the usual time for which a winning line is shown

SlotGame* RunningMachine() {
    return SlotGod::HasInitialized() ? SlotGod::Instance()->CurrentSlotGame() : nullptr;
}

}  // namespace

void GameState::SetMachineConfig() {
    // Refreshed first, because the message copies its bets from `BetAmounts`. This happens even if
    // there is no `SlotGod` to receive them.
    RefreshBetAmounts();
    if (!SlotGod::HasInitialized()) return;
    auto message = std::make_shared<MachineConfigMessage>();
    for (const BetTier& tier : BetAmounts) message->AvailableBets.push_back(tier.betAmount);
    message->IsProgressive = CurrentMachineProfile && CurrentMachineProfile->IsJackpotEnabled();
    SlotGod::Instance()->SetMachineConfigMessage(std::move(message));
}

Engine::Ref<PaylineManager> GameState::SlotsEnginePaylineManager() const {
    const auto machine = RunningMachine();
    return machine ? machine->PaylineManager() : nullptr;
}

void GameState::SetFastPaylineAnimations(bool fast) {
    // The fraction applies to the default time, not the current one, so repeated calls do not add
    // up: a default of 2 becomes 1.5 however often `fast` is set, and false restores 2.
    if (const auto paylines = SlotsEnginePaylineManager())
        paylines->SetCycleTime(paylines->DefaultCycleTime() * (fast ? kFast : 1));
}

bool GameState::SlotsEngineIsBettingMax() const {
    const auto machine = RunningMachine();
    return machine && machine->IsBettingMax();
}
double GameState::SlotsEngineCurrentBetAmount() const { return double(SlotsEngineGetTotalBetAmount()); }
std::int64_t GameState::SlotsEngineGetMaxBetAmount() const {
    const auto machine = RunningMachine();
    return machine ? GameUtils::Convert(machine->GetMaxBetAmount()) : 0;
}
std::int64_t GameState::SlotsEngineGetMinBetAmount() const {
    const auto machine = RunningMachine();
    return machine ? GameUtils::Convert(machine->GetMinBetAmount()) : 0;
}
std::int64_t GameState::SlotsEngineGetTotalBetAmount() const {
    const auto machine = RunningMachine();
    return machine ? GameUtils::Convert(machine->CurrentBetAmount()) : 0;
}

void GameState::LeavingGameView() {
    IsDailyChallengeMachine =
        DeepLinkData && DeepLinkData->DeepLinkNavigationLocation == DeepLinkNavigationLocation::machine;
    ReturnedFromGameView = true;
    SlotGod::SlotMachineExitedCallback();
    if (SlotGod::HasInitialized()) SlotGod::Instance()->Reset();
}

}  // namespace Slots
