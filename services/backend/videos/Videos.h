#pragma once

#include "services/backend/events/Event.h"

// Videos that are watched for coins: a few in an hour, wherever they are offered.
namespace Services {

// For a while a video pays these hourly coins once more. False: the player has no video left.
bool OfferVideoForHourlyCoins(Act& act, Coins coins);

}  // namespace Services
