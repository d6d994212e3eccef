/*
 * Copies the economy tables from the global data into one shared object and answers questions by
 * level from it. A load replaces only the values whose table is present, and a broken table stops
 * it with an exception, after which the tables read earlier stay applied. The lookups by level
 * share one clamped access and differ in the level that index 0 stands for.
 */
#include "game/state/BasicGameInfo.h"

#include <algorithm>
#include <cmath>

#include "engine/object/OfThisRun.h"
#include "game/core/collections/Lists.h"
#include "game/core/numbers/Numbers.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {
namespace {

// A level above the end of the table gets the last entry.
std::int64_t Entry(const std::vector<std::int64_t>& table, int index) {
    // A negative index is clamped too: `CoinsForLevel(1)` asks for index -1 and gets the first
    // entry, the reward of level 2.
    if (table.empty()) return 0;
    return table[std::size_t(std::clamp(index, 0, int(table.size()) - 1))];
}

// Null if the backend has published no such table. A table that cannot be read throws, because the game would
// count differently from the backend.
template <class Table>
std::shared_ptr<Table> EconomyTable(std::string_view key) {
    const GlobalData& data = *GlobalData::Instance();
    const auto table = data.GetData<Table>(key);
    if (!table && data.MasterDictionary && data.MasterDictionary->contains(key))
        throw std::runtime_error("the table " + std::string(key) + " cannot be read");
    return table;
}

}  // namespace

BasicGameInfo& TheGameInfo() {
    static auto& info = Engine::OfThisRun<BasicGameInfo>();
    return info;
}

void BasicGameInfo::LoadBasicGameInfo() {
    if (const auto read = EconomyTable<POCO_BetMultipliers>(GlobalData::s_BetMultipliers)) {
        // Cleared first, so that a level missing from the new table loses its old bet. If a level
        // is listed twice, the later entry replaces the earlier one.
        maxBetIncreases.clear();
        for (const POCO_OneBetMultiplier& bet : read->BetMultipliers)
            maxBetIncreases[bet.level] = {bet.betMultiplier};
    }
    if (const auto read = EconomyTable<POCO_EconomyConfiguration>(GlobalData::s_EconomyConfiguration)) {
        startingCoinBalance = read->NewPlayerCoinAward;
        facebookLoginIncentive = read->FacebookConnectAward;
    }
    LoadEconomyLobbyCoinInfo();
    if (const auto read = EconomyTable<POCO_ExperiencePerLevel>(GlobalData::s_ExperiencePerLevel)) {
        experienceDeltas = std::move(read->xpTable);
        // Without the entry that belongs to no level, index 0 is level 1, as
        // `GameState::XPForLevel` expects. A table of 0, 100, 250 becomes 100, 250, so level 1
        // needs 100.
        if (!experienceDeltas.empty()) experienceDeltas.erase(experienceDeltas.begin());
    }
    if (const auto read = EconomyTable<POCO_CoinsAwardedPerLevel>(GlobalData::s_CoinsAwardedPerLevel))
        coinsPerLevel = std::move(read->CoinsAwardedPerLevel);
    if (const auto read = EconomyTable<POCO_WinTypeRatios>(GlobalData::s_WinTypeRatios)) {
        epicWinMinRatio = read->epicWinMinRatio;
        megaWinMinRatio = read->megaWinMinRatio;
        bigWinMinRatio = read->bigWinMinRatio;
        mediumWinMinRatio = read->mediumWinMinRatio;
    }
    if (const auto read = EconomyTable<POCO_ShowAllMachinesUnlocked>(GlobalData::s_ShowAllMachinesUnlocked))
        showAllMachinesUnlocked = read->showAllMachinesUnlocked;
}

bool BasicGameInfo::LoadEconomyLobbyCoinInfo() {
    const auto read = EconomyTable<POCO_EconomyLobbyCoin>(GlobalData::s_EconomyLobbyCoin);
    // The earlier interval, coins and action stay in force here.
    if (!read) return false;
    CollectionCooldownAction = read->GetCooldownAction();
    CollectionTimerRechargeTime = double(read->IntervalInSeconds);
    collectionTimerCoins = std::move(read->Coins);
    return true;
}

// ---- Rewards of levels ----

std::int64_t BasicGameInfo::CoinsForLevel(int level) const { return Entry(coinsPerLevel, level - 2); }
// Index 0 is level 2, as with the coins, so level 5 reads index 3. An empty table gives 0.
std::int64_t BasicGameInfo::VIPPointsForLevel(int level) const { return Entry(VIPPointsPerLevel, level - 2); }

std::int64_t BasicGameInfo::CollectionTimerCoins(int level) const {
    // Base and bonus both start from the same entry; for level 3 that is index 2.
    return GameUtils::AddValue(Entry(collectionTimerCoins, level - 1),
                               CollectionTimerLeagueBonusCoins(level));
}

std::int64_t BasicGameInfo::CollectionTimerLeagueBonusCoins(int level) const {
    return LeagueBonus(Entry(collectionTimerCoins, level - 1), LeagueBenefitType::HOURLY_BONUS);
}

// ---- Bets ----

std::optional<double> BasicGameInfo::MaxBetIncreasesForLevel(int level) const {
    // Overrides of the current machine replace the general table completely: a level that they do
    // not list gives no value, even if `maxBetIncreases` has one.
    if (const auto& profile = TheGameState().CurrentMachineProfile;
        profile && !profile->betOverrides.empty()) {
        const auto bet = std::ranges::find(profile->betOverrides, level, &POCO_OneBetMultiplier::level);
        return bet == profile->betOverrides.end() ? std::nullopt : std::optional(bet->betMultiplier);
    }
    const auto bets = maxBetIncreases.find(level);
    if (bets == maxBetIncreases.end() || bets->second.empty()) return std::nullopt;
    return bets->second.front();
}

// Lists the bets open at `level`, in the order in which they unlock and without repeats. With a
// coin multiplier of 100, level 5, no limit and the multipliers 1, 2 at level 1, 2, 3 at level 5
// and 5 at level 9, the result is 100, 200, 300.
std::vector<double> BasicGameInfo::GetBetValues(double coinMultiplier, int level, double largestBetMultiplier,
                                                const std::map<int, std::vector<double>>& rawBetAmounts) {
    std::vector<double> values;
    for (const auto& [unlockLevel, multipliers] : rawBetAmounts) {
        // The map is sorted by level, so nothing after this entry can be unlocked either.
        if (unlockLevel > level) break;
        for (const double multiplier : multipliers) {
            // The limit is compared with the raw multiplier, before the coin multiplier is
            // applied. A limit of 0 or less means none.
            const bool isTooLarge = largestBetMultiplier > 0 && multiplier > largestBetMultiplier;
            const double value = multiplier * coinMultiplier;
            if (!isTooLarge && !Contains(values, value)) values.push_back(value);
        }
    }
    return values;
}

}  // namespace Slots
