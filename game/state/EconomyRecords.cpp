/*
 * Lists the fields of the economy records by name for the JSON code, and turns a record's type and
 * its cooldown text into usable values.
 */
#include "game/state/EconomyRecords.h"

#include "engine/object/Class.h"
#include "engine/object/Log.h"
#include "game/core/json/RecordType.h"
#include "game/core/text/EnumByName.h"

namespace Slots {

RECORD(POCO_OneBetMultiplier, (), (level, betMultiplier));
RECORD(POCO_BetMultipliers, (), (BetMultipliers));
RECORD(POCO_EconomyConfiguration, (), (NewPlayerCoinAward, FacebookConnectAward));
RECORD(POCO_EconomyLobbyCoin, (), (CooldownAction, IntervalInSeconds, Coins));
RECORD(POCO_ExperiencePerLevel, (), (xpTable));
RECORD(POCO_CoinsAwardedPerLevel, (), (CoinsAwardedPerLevel));
RECORD(POCO_VIPPointsAwardedPerLevel, (), (VIPPointsAwardedPerLevel));
RECORD(POCO_WinTypeRatios, (), (epicWinMinRatio, megaWinMinRatio, bigWinMinRatio, mediumWinMinRatio));
RECORD(POCO_PostSpinEventOrder, (), (PostSpinEventOrder));
RECORD(POCO_ShowAllMachinesUnlocked, (), (showAllMachinesUnlocked));
RECORD(POCO_MachinesJSONFile, (), (machines));

std::string EconomyRecord::ToString() const {
    // The virtual destructor makes `typeid` give the type of the derived record, although this
    // method is not virtual.
    const std::string name = Engine::NameOf(typeid(*this));
    // Drops the namespace. If the name has no colon, `rfind` gives `npos`, which plus 1 is 0, so
    // the whole name stays.
    return "[" + name.substr(name.rfind(':') + 1) + "]";
}

LobbyCoinCooldownAction POCO_EconomyLobbyCoin::GetCooldownAction() const {
    const auto action = EnumByName<LobbyCoinCooldownAction>(CooldownAction);
    // An empty text gives `None` silently; an unknown name gives `None` too, but is logged.
    if (!action && !CooldownAction.empty())
        Engine::LogError("Incorrectly named lobby cooldown action: " + CooldownAction);
    return action.value_or(LobbyCoinCooldownAction::None);
}

}  // namespace Slots
