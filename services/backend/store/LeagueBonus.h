#pragma once

#include <cmath>
#include <string_view>

#include "services/backend/events/Event.h"

namespace Services {

// A benefit of the player's league by its name, such as "storeCoinBonus". 0.1 is a tenth more.
float LeagueBenefit(const Act& act, std::string_view benefit);

// The coins that the benefit adds to an amount. Uses single precision, like the game when it shows them.
inline Coins LeagueBonus(const Act& act, std::string_view benefit, Coins coins) {
    const float share = LeagueBenefit(act, benefit);
    const float bonus = float(coins) * share;  // in a variable of its own, so that all processors round alike
    return share > 0 ? std::llrint(bonus + float(coins)) - coins : 0;
}

}  // namespace Services
