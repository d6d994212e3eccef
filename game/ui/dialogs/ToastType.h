/*
 * Lists the toast kinds twice, because Boost.Describe needs each enumerator named again.
 */
#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

enum class ToastType { XP, BoostedXP, Download, IncreaseMaxBet, Error, Jackpot };
BOOST_DESCRIBE_ENUM(ToastType, XP, BoostedXP, Download, IncreaseMaxBet, Error, Jackpot)

}  // namespace Slots
