/*
 * Works out figures about bets and wins, and turns times, multipliers and amounts into display
 * texts. The functions keep no state.
 */
#include <boost/algorithm/string/predicate.hpp>

#include "game/core/numbers/Numbers.h"
#include "game/core/text/Format.h"
#include "game/core/text/ShortTexts.h"
#include "game/ui/SlotsUtils.h"

// Numbers about play, and texts for players.
namespace Slots::SlotsUtils {

std::int64_t CalculateTheoreticalWin(std::int64_t betAmount, float returnToPlayer) {
    // With a return of 0.75, a bet of 1000 leaves the house 250.
    return GameUtils::ToWhole((1 - returnToPlayer) * float(betAmount));
}

float CalculateReturnToPlayer(std::int64_t coinsEarned, std::int64_t coinsSpent) {
    return coinsSpent < 1 ? 0 : float(double(coinsEarned) / double(coinsSpent));
}
float CalculateTheoreticalHold(std::int64_t coinsEarned, std::int64_t coinsSpent) {
    // Repeats the test for spent coins, because 1 minus the 0 returned for no bets would report a
    // hold of 1.
    return coinsSpent < 1 ? 0 : 1 - CalculateReturnToPlayer(coinsEarned, coinsSpent);
}

bool ValidTimeRamining(Engine::TimeSpan time) { return time < std::chrono::days(1); }

std::string TimeRemainingText(Engine::TimeSpan expireTime) {
    if (ValidTimeRamining(expireTime)) return GameUtils::TimeRemainingText(expireTime).value_or("");
    // Days are rounded down and capped at 999, so 47 hours give "1 DAY REMAINING". The branch
    // above has handled less than a day, so 0 can't occur.
    const auto days = std::min<std::int64_t>(expireTime / std::chrono::days(1), 999);
    return Format(days == 1 ? "{0} DAY REMAINING" : "{0} DAYS REMAINING", days);
}

std::string MultiplierText(float multiplier) { return ToText(multiplier, "#.#") + "x"; }
std::string FormatCountingText(std::int64_t coins) { return ToText(coins, "n0"); }
bool ConfigEquals(std::string_view a, std::string_view b) { return boost::algorithm::iequals(a, b); }

}  // namespace Slots::SlotsUtils
