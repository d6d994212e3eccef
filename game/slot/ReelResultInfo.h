#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>

namespace Slots {

// How large a win is compared with the bet. `EpicWin` to `BigWin` are celebrated. Analytics reports contain
// the names of the members.
enum class ReelsResultType { AllReelsMatch, EpicWin, MegaWin, BigWin, MediumWin, SmallWin, None };
BOOST_DESCRIBE_ENUM(ReelsResultType, AllReelsMatch, EpicWin, MegaWin, BigWin, MediumWin, SmallWin, None)

inline bool IsBigWin(ReelsResultType type) {
    return type >= ReelsResultType::EpicWin && type <= ReelsResultType::BigWin;
}

// Classifies wins by their ratio to the bet. The backend sets the limits.
namespace ReelResultInfo {

ReelsResultType GetReelsResultPayoutType(std::int64_t previousReelsWin, std::int64_t betAmount);
// A line over all reels raises a win that isn't big to `AllReelsMatch`.
ReelsResultType GetReelsResultType(std::int64_t previousReelsWin, std::int64_t betAmount, bool allReelsMatch);

// A prize wheel has its own limits, in multiples of the bet, and no medium win.
struct WheelWinMultipliers {
    std::int32_t EpicWinMinMultiplier = 0, MegaWinMinMultiplier = 0, BigWinMinMultiplier = 0;
};
ReelsResultType GetVedozOvAzazovWheelResultType(std::int64_t previousReelsWin, std::int64_t betAmount,
                                                const WheelWinMultipliers& config);

// The smallest win of each class, in coins.
std::int64_t EpicWinThreshold(std::int64_t betAmount);
std::int64_t MegaWinThreshold(std::int64_t betAmount);
std::int64_t BigWinThreshold(std::int64_t betAmount);
std::int64_t MediumWinThreshold(std::int64_t betAmount);

}  // namespace ReelResultInfo
}  // namespace Slots
