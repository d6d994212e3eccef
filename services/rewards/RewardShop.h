#pragma once

#include "services/backend/Errand.h"

namespace Services {

class GSData;

// The rules by which bucks are spent, on what content/backend/rewards.json offers. Each answers one member of
// a request to the rewards service.
namespace RewardShop {

// The names of the offers' pictures become addresses below `pictures`.
boost::json::object ShowOffers(Errand& errand, const GSData& request, const std::string& pictures);
// Cost, goods, stock and history change together, and once for each "RequestId".
boost::json::object Sell(Errand& errand, const GSData& request);
boost::json::object TellHistory(const Player& player);

}  // namespace RewardShop
}  // namespace Services
