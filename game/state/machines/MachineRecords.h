#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Slots {

struct SlotsPlayerGlobalProgressiveState;

// What the game remembers about a machine while the player is in it.
struct MachineState {
    MachineState() = default;
    explicit MachineState(std::string machineName) : MachineName(std::move(machineName)) {}

    std::string MachineName;
    std::int64_t LastWin = 0;
    int BetIndex = 0;  // the index of the chosen bet tier
};
std::string ToString(const MachineState& state);

struct MachineStates {
    std::vector<std::shared_ptr<SlotsPlayerGlobalProgressiveState>> progressiveStates;
};

// A machine's settings in the form that older content has.
struct MachineConfig {
    std::vector<std::string> machineDescription;
    int maxBetMultiplier = 0;
    bool isTall = false;
    std::string displayName, name;
    int coinsPerLine = 0;
    std::string newMachineText, topBannerText, mathModel;
    int priorityIndex = 0;
    std::vector<std::string> mathModels;
    int mathModelMinBet = 0;
    std::string expirationDate;
    std::vector<std::string> assetBundles;
    int ante = 0;
    bool hasChestBonus = false;
    std::string topBannerType;
    bool jackpotEnabled = false;
    int unlockLevel = 0, betLines = 0, keyCost = 0;
};

}  // namespace Slots
