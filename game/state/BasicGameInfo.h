#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/state/EconomyRecords.h"

namespace Slots {

// The game's economy: what levels take and give, the free coins of the lobby, and from when on a win is a big
// one. It is 0 and empty until it has been loaded.
//
//     const auto coins = TheGameInfo().CoinsForLevel(newLevel);
struct BasicGameInfo {
    // From the global data. What is missing there stays as it was.
    void LoadBasicGameInfo();
    bool LoadEconomyLobbyCoinInfo();  // only the free coins of the lobby

    const std::vector<std::int64_t>& GetExperienceDeltas() const { return experienceDeltas; }
    std::int64_t CoinsForLevel(int level) const;  // for reaching it
    std::int64_t VIPPointsForLevel(int level) const;

    std::int64_t CollectionTimerCoins(int level) const;  // with the league's bonus
    std::int64_t CollectionTimerLeagueBonusCoins(int level) const;

    std::optional<double> MaxBetIncreasesForLevel(int level) const;
    static std::vector<double> GetBetValues(double coinMultiplier, int level, double largestBetMultiplier,
                                            const std::map<int, std::vector<double>>& rawBetAmounts);

    std::vector<std::int64_t> experienceDeltas;  // what it takes to leave level 1, 2, 3...
    std::vector<std::int64_t> coinsPerLevel, VIPPointsPerLevel;
    std::vector<std::int64_t> collectionTimerCoins;
    std::int64_t startingCoinBalance = 0;
    bool showAllMachinesUnlocked = false;
    std::vector<std::string> PostSpinEventOrder;  // empty: as they are queued
    double bigWinMinRatio = 0, megaWinMinRatio = 0, epicWinMinRatio = 0, mediumWinMinRatio = 0;  // win / bet
    std::int64_t facebookLoginIncentive = 0;
    std::vector<double> AvailableBetAmounts;
    double CollectionTimerRechargeTime = 0;  // seconds
    LobbyCoinCooldownAction CollectionCooldownAction = LobbyCoinCooldownAction::V4VCButton_Enabled;
    std::map<int, std::vector<double>> maxBetIncreases;
};
BasicGameInfo& TheGameInfo();

}  // namespace Slots
