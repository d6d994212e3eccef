/*
 * Sorts a win into a class by comparing it with the bet. Reel wins are measured against coin
 * thresholds, which are computed on each call from the ratios in the game info. Wheel wins are
 * measured in whole multiples of the bet, with limits that the caller supplies.
 */
#include "game/slot/ReelResultInfo.h"

#include "game/core/numbers/Numbers.h"
#include "game/state/BasicGameInfo.h"

namespace Slots::ReelResultInfo {

namespace {

std::int64_t Threshold(double ratio, std::int64_t betAmount) {
    return GameUtils::ToWhole(ratio * double(betAmount));
}

}  // namespace

std::int64_t EpicWinThreshold(std::int64_t betAmount) {
    return Threshold(TheGameInfo().epicWinMinRatio, betAmount);
}
std::int64_t MegaWinThreshold(std::int64_t betAmount) {
    return Threshold(TheGameInfo().megaWinMinRatio, betAmount);
}
std::int64_t BigWinThreshold(std::int64_t betAmount) {
    return Threshold(TheGameInfo().bigWinMinRatio, betAmount);
}
std::int64_t MediumWinThreshold(std::int64_t betAmount) {
    return Threshold(TheGameInfo().mediumWinMinRatio, betAmount);
}

ReelsResultType GetReelsResultPayoutType(std::int64_t previousReelsWin, std::int64_t betAmount) {
    if (previousReelsWin <= 0) return ReelsResultType::None;
    // The classes are tried from the largest down, so the first threshold reached decides. With a
    // bet of 100 and ratios of 25 for mega and 10 for big, a win of 1200 misses 2500 but reaches
    // 1000, and is big. The order relies on ratios that fall from epic to medium.
    if (previousReelsWin >= EpicWinThreshold(betAmount)) return ReelsResultType::EpicWin;
    if (previousReelsWin >= MegaWinThreshold(betAmount)) return ReelsResultType::MegaWin;
    if (previousReelsWin >= BigWinThreshold(betAmount)) return ReelsResultType::BigWin;
    if (previousReelsWin >= MediumWinThreshold(betAmount)) return ReelsResultType::MediumWin;
    return ReelsResultType::SmallWin;
}

ReelsResultType GetReelsResultType(std::int64_t previousReelsWin, std::int64_t betAmount,
                                   bool allReelsMatch) {
    const auto type = GetReelsResultPayoutType(previousReelsWin, betAmount);
    const bool isSmall = type == ReelsResultType::MediumWin || type == ReelsResultType::SmallWin;
    // A result of `None` stays `None` even if the reels match, because there is no win to raise.
    return allReelsMatch && isSmall ? ReelsResultType::AllReelsMatch : type;
}

ReelsResultType GetVedozOvAzazovWheelResultType(std::int64_t previousReelsWin, std::int64_t betAmount,
                                                const WheelWinMultipliers& config) {
    if (previousReelsWin <= 0) return ReelsResultType::None;
    const auto reaches = [&](std::int32_t bets) {
        // The division drops the remainder: a win of 1999 at a bet of 100 counts as 19 bets and
        // misses a limit of 20. A bet of 0 or less would make the division meaningless, so it
        // reaches each limit and the win is epic.
        return betAmount <= 0 || previousReelsWin / betAmount >= bets;
    };
    if (reaches(config.EpicWinMinMultiplier)) return ReelsResultType::EpicWin;
    if (reaches(config.MegaWinMinMultiplier)) return ReelsResultType::MegaWin;
    return reaches(config.BigWinMinMultiplier) ? ReelsResultType::BigWin : ReelsResultType::SmallWin;
}

}  // namespace Slots::ReelResultInfo
