/*
 * There is no league config here: the benefit is 0, and a bonus total comes back unchanged.
 */
#include "game/social/LeagueConfig.h"

namespace Slots {

const LeagueConfig* LeagueConfig::Instance() { return nullptr; }

float LeagueConfig::GetLeagueBenefitsForPlayer(LeagueBenefitType) const { return 0; }

std::int64_t LeagueConfig::GetLeagueBonusTotalApplied(std::int64_t argOriginalToal, LeagueBenefitType) const {
    return argOriginalToal;
}

}  // namespace Slots
