#pragma once

#include <cmath>
#include <string_view>

#include "services/backend/events/Event.h"

namespace Services {

// What the player's league adds, by its name among a tier's "benefits": "storeCoinBonus". 0.1 is a tenth
// more.
float LeagueBenefit(const Act& act, std::string_view benefit);

// The coins that it adds to an amount, reckoned in single precision, as the game does for its own texts.
inline Coins LeagueBonus(const Act& act, std::string_view benefit, Coins coins) {
    const float share = LeagueBenefit(act, benefit);
    const float bonus = float(coins) * share;  // rounded by itself, on every processor
    return share > 0 ? std::llrint(bonus + float(coins)) - coins : 0;
}

}  // namespace Services
