#pragma once

#include <string>

namespace Slots {

// Leads players to the page where they can rate the game.
namespace RatingsManager {

std::string RateURL();

// In the app store's own program; without one, the page.
void OpenRatingsInAppStore();
void OpenRatingsPrompt();

}  // namespace RatingsManager
}  // namespace Slots
