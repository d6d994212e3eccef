#pragma once

#include "services/backend/events/Event.h"

// Videos that are watched for coins. The limit for each hour is the same for all places where they are
// offered.
namespace Services {

// Until the next offer, one video pays these coins. Answers false if the player has no video left.
bool OfferVideoForHourlyCoins(Act& act, Coins coins);

}  // namespace Services
