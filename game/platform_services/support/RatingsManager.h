#pragma once

#include <string>

namespace Slots {

// Opens the page on which players can rate the game.
namespace RatingsManager {

std::string RateURL();

// Uses the app store's program, or the browser if there is none.
void OpenRatingsInAppStore();
void OpenRatingsPrompt();

}  // namespace RatingsManager
}  // namespace Slots
