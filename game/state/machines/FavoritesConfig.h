#pragma once

namespace Slots {

// From which level, and how, players can mark machines as favourites.
struct FavoritesConfig {
    bool enabled = false;
    int unlockLevel = 0;
    float holdTime = 0;  // seconds that the player has to press a machine's tile
};
bool AreFavoritesOpen();  // to this player

}  // namespace Slots
