#pragma once

#include <boost/describe/enum.hpp>

#include <cstdint>

namespace Slots {

// Which of the player's coins a league adds to.
enum class LeagueBenefitType { HOURLY_BONUS, STORE_BONUS, GIFT_BONUS, DAILY_WHEEL_BONUS, VIDEO_AD_BONUS };
BOOST_DESCRIBE_ENUM(LeagueBenefitType, HOURLY_BONUS, STORE_BONUS, GIFT_BONUS, DAILY_WHEEL_BONUS,
                    VIDEO_AD_BONUS)

// What the player's place in the leagues is worth.
class LeagueConfig {
public:
    static const LeagueConfig* Instance();  // none while the backend has published none

    float GetLeagueBenefitsForPlayer(LeagueBenefitType leagueBenefitType) const;  // 0.1: a tenth more
    std::int64_t GetLeagueBonusTotalApplied(std::int64_t argOriginalToal,
                                            LeagueBenefitType argLeagueBenefitType) const;
};

}  // namespace Slots
