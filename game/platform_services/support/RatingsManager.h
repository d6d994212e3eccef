#pragma once

#include "game/platform_services/WebAddresses.h"

namespace Slots {

// Leads players to the page where they can rate the game.
namespace RatingsManager {

inline std::string RateURL() { return WebAddresses::Find()->rating; }

}  // namespace RatingsManager
}  // namespace Slots
