#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>
#include <string>
#include <vector>

// The economy as the backend publishes it, with one record for each member of its configuration.
namespace Slots {

struct EconomyRecord {
    virtual ~EconomyRecord() = default;
    std::string ToString() const;  // for logs: "[POCO_BetMultipliers]"
};

struct POCO_OneBetMultiplier : EconomyRecord {
    int level = 0;
    double betMultiplier = 0;
};

struct POCO_BetMultipliers : EconomyRecord {
    std::vector<POCO_OneBetMultiplier> BetMultipliers;
};

struct POCO_EconomyConfiguration : EconomyRecord {
    std::int64_t NewPlayerCoinAward = 0, FacebookConnectAward = 0;
};

// What happens to the lobby's coin button while the free coins recharge.
enum class LobbyCoinCooldownAction { V4VCButton_Enabled, V4VCButton_Disabled, None };
BOOST_DESCRIBE_ENUM(LobbyCoinCooldownAction, V4VCButton_Enabled, V4VCButton_Disabled, None)

struct POCO_EconomyLobbyCoin : EconomyRecord {
    std::string CooldownAction;
    std::int64_t IntervalInSeconds = 0;
    std::vector<std::int64_t> Coins;  // starts with level 1

    LobbyCoinCooldownAction GetCooldownAction() const;
};

struct POCO_ExperiencePerLevel : EconomyRecord {
    std::vector<std::int64_t> xpTable;  // the first entry belongs to no level
};

struct POCO_CoinsAwardedPerLevel : EconomyRecord {
    std::vector<std::int64_t> CoinsAwardedPerLevel;  // starts with level 2
};

struct POCO_VIPPointsAwardedPerLevel : EconomyRecord {
    std::vector<std::int64_t> VIPPointsAwardedPerLevel;
};

struct POCO_WinTypeRatios : EconomyRecord {
    float epicWinMinRatio = 0, megaWinMinRatio = 0, bigWinMinRatio = 0, mediumWinMinRatio = 0;
};

struct POCO_PostSpinEventOrder : EconomyRecord {
    std::vector<std::string> PostSpinEventOrder;
};

struct POCO_ShowAllMachinesUnlocked : EconomyRecord {
    bool showAllMachinesUnlocked = false;
};

struct POCO_MachinesJSONFile : EconomyRecord {
    std::vector<std::string> machines;
};

}  // namespace Slots
