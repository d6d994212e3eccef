#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// The pages of the dialog about leagues.
enum class TabType { None, DailyChallenge, LeaguePlacement, LeagueBenefits, GlobalRankings };
BOOST_DESCRIBE_ENUM(TabType, None, DailyChallenge, LeaguePlacement, LeagueBenefits, GlobalRankings)

}  // namespace Slots
