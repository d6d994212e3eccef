#pragma once

namespace Slots {

// When players may mark machines as their favourites.
struct FavoritesConfig {
    bool enabled = false;
    int unlockLevel = 0;
    float holdTime = 0;  // seconds to press a machine's tile
};

}  // namespace Slots
