#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>

namespace Slots {

// How large a win is against the bet. `EpicWin` to `BigWin` are celebrated. Reports name the members.
enum class ReelsResultType { AllReelsMatch, EpicWin, MegaWin, BigWin, MediumWin, SmallWin, None };
BOOST_DESCRIBE_ENUM(ReelsResultType, AllReelsMatch, EpicWin, MegaWin, BigWin, MediumWin, SmallWin, None)

inline bool IsBigWin(ReelsResultType type) {
    return type >= ReelsResultType::EpicWin && type <= ReelsResultType::BigWin;
}

// Sorts wins by the ratios to the bet that the backend has set.
namespace ReelResultInfo {

ReelsResultType GetReelsResultPayoutType(std::int64_t previousReelsWin, std::int64_t betAmount);
// A line over all reels makes more of a win that isn't big.
ReelsResultType GetReelsResultType(std::int64_t previousReelsWin, std::int64_t betAmount, bool allReelsMatch);

// A prize wheel has classes of its own, in whole bets, and no medium one.
struct WheelWinMultipliers {
    std::int32_t EpicWinMinMultiplier = 0, MegaWinMinMultiplier = 0, BigWinMinMultiplier = 0;
};
ReelsResultType GetVedozOvAzazovWheelResultType(std::int64_t previousReelsWin, std::int64_t betAmount,
                                                const WheelWinMultipliers& config);

// The least coins of each class.
std::int64_t EpicWinThreshold(std::int64_t betAmount);
std::int64_t MegaWinThreshold(std::int64_t betAmount);
std::int64_t BigWinThreshold(std::int64_t betAmount);
std::int64_t MediumWinThreshold(std::int64_t betAmount);

}  // namespace ReelResultInfo
}  // namespace Slots
