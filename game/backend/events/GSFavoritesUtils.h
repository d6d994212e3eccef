#pragma once

#include <functional>
#include <string>

// Favourite machines. Each callback may be none, and comes exactly once.
namespace Slots::GSFavoritesUtils {

// Tells whether it worked, and whether the machine is a favourite now.
void ToggleFavoriteMachine(const std::string& machineName, std::function<void(bool, bool)> callback);

void ToggleFavoriteView(std::function<void(bool)> callback);  // whether the lobby shows favourites alone

}  // namespace Slots::GSFavoritesUtils
