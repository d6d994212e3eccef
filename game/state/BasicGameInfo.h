#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "game/state/EconomyRecords.h"

namespace Slots {

// The game's economy: what levels cost and give, the free coins of the lobby, and how high a win must be to
// count as big. All values are 0 or empty until they have been loaded.
//
//     const auto coins = TheGameInfo().CoinsForLevel(newLevel);
struct BasicGameInfo {
    // Reads the global data. Values that are missing there stay unchanged.
    void LoadBasicGameInfo();
    bool LoadEconomyLobbyCoinInfo();  // loads only the free coins of the lobby

    const std::vector<std::int64_t>& GetExperienceDeltas() const { return experienceDeltas; }
    std::int64_t CoinsForLevel(int level) const;  // the reward for reaching this level
    std::int64_t VIPPointsForLevel(int level) const;

    std::int64_t CollectionTimerCoins(int level) const;  // includes the league's bonus
    std::int64_t CollectionTimerLeagueBonusCoins(int level) const;

    std::optional<double> MaxBetIncreasesForLevel(int level) const;
    static std::vector<double> GetBetValues(double coinMultiplier, int level, double largestBetMultiplier,
                                            const std::map<int, std::vector<double>>& rawBetAmounts);

    // The experience that level 1, 2, 3... needs until the next one.
    std::vector<std::int64_t> experienceDeltas;
    std::vector<std::int64_t> coinsPerLevel, VIPPointsPerLevel;
    std::vector<std::int64_t> collectionTimerCoins;
    std::int64_t startingCoinBalance = 0;
    bool showAllMachinesUnlocked = false;
    // If empty, events run in the order in which they are queued.
    std::vector<std::string> PostSpinEventOrder;
    // Win divided by bet.
    double bigWinMinRatio = 0, megaWinMinRatio = 0, epicWinMinRatio = 0, mediumWinMinRatio = 0;
    std::int64_t facebookLoginIncentive = 0;
    std::vector<double> AvailableBetAmounts;
    double CollectionTimerRechargeTime = 0;  // seconds
    LobbyCoinCooldownAction CollectionCooldownAction = LobbyCoinCooldownAction::V4VCButton_Enabled;
    std::map<int, std::vector<double>> maxBetIncreases;
};
BasicGameInfo& TheGameInfo();

}  // namespace Slots
