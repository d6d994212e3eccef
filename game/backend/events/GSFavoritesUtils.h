#pragma once

#include <functional>
#include <string>

// The player's favourite machines. Callbacks may be empty, and are called exactly once.
namespace Slots::GSFavoritesUtils {

// The first value tells whether it worked, the second whether the machine is a favourite now.
void ToggleFavoriteMachine(const std::string& machineName, std::function<void(bool, bool)> callback);

void ToggleFavoriteView(std::function<void(bool)> callback);  // true if the lobby now shows only favourites

}  // namespace Slots::GSFavoritesUtils
