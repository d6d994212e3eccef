/*
 * Follows the chosen machine through two keys: `currentTheme`, a name that is empty in the lobby,
 * and `CurrentMachineProfile`, whose name finds the entry in `AllMachineStates`.
 * `RefreshBetAmounts` derives the open bets from all bets and the level, so it has to run again
 * after either changes. The bet lookups use the machine's `BetIndex` as a position in that derived
 * list.
 */
#include <algorithm>

#include "game/core/content/BundleManager.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"

// The machine that the player has chosen, and its bets.
namespace Slots {

void GameState::SetCurrentTheme(const std::string& newCurrentTheme) {
    currentTheme = lastMachinePlayed = newCurrentTheme;
}

bool GameState::IsThemeOnDevice(const std::string&) const {
    return !BundleManager::Instance()->LoadFromAssetBundles();
}

// Leaves at most one entry, for the current profile. Pointers from `CurrentMachineState` dangle
// afterwards, so fetch them anew.
void GameState::ReloadAllMachineStates() {
    AllMachineStates.clear();
    if (CurrentMachineProfile)
        AllMachineStates.emplace(CurrentMachineProfile->name, MachineState(CurrentMachineProfile->name));
}

MachineState* GameState::CurrentMachineState() {
    const auto found =
        CurrentMachineProfile ? AllMachineStates.find(CurrentMachineProfile->name) : AllMachineStates.end();
    return found == AllMachineStates.end() ? nullptr : &found->second;
}

std::string GameState::MachineNameForMachineId(std::string_view machineId) const {
    const bool isCurrent = CurrentMachineProfile && CurrentMachineProfile->name == machineId;
    return isCurrent ? CurrentMachineProfile->displayName : "";
}

// ---- Bets ----

void GameState::RefreshBetAmounts() {
    BetAmounts.clear();
    std::ranges::copy_if(AllBetAmounts, std::back_inserter(BetAmounts),
                         [this](const BetTier& tier) { return tier.unlockLevel <= Level(); });
}

// Counts open bets only. The pointer leads into `BetAmounts` and is invalid once that is refilled.
const BetTier* GameState::GetBetTier(int tier) const {
    return tier >= 0 && tier < std::ssize(BetAmounts) ? &BetAmounts[std::size_t(tier)] : nullptr;
}

const BetTier* GameState::GetCurrentBetTier() {
    const MachineState* machine = HasMachineLoaded() ? CurrentMachineState() : nullptr;
    return machine ? GetBetTier(machine->BetIndex) : nullptr;
}

// With five bets of which three are open, tier 2 is not the highest, because 2 < 4.
bool GameState::IsHighestBetTier(int tier) const { return tier >= std::ssize(AllBetAmounts) - 1; }

bool GameState::IsXPBoosted() {
    const BetTier* tier = GetCurrentBetTier();
    return tier && tier->boostTier > 0;
}

}  // namespace Slots
