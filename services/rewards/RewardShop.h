#pragma once

#include "services/backend/Errand.h"

namespace Services {

class GSData;

// The rules for spending bucks on the rewards of content/backend/rewards.json. Each function answers one
// member of a request to the rewards service.
namespace RewardShop {

// The offers. `pictures` is the address at which their pictures are found.
boost::json::object ShowOffers(Errand& errand, const GSData& request, const std::string& pictures);
// Takes the price, gives the goods, and changes stock and history, all together and once for each
// "RequestId".
boost::json::object Sell(Errand& errand, const GSData& request);
boost::json::object TellHistory(const Player& player);

}  // namespace RewardShop
}  // namespace Services
