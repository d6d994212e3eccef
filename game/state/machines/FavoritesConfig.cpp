/*
 * Describes the record of the favourites' settings and tests the player against it.
 */
#include "game/state/machines/FavoritesConfig.h"

#include "game/core/json/RecordType.h"
#include "game/state/GameState.h"

namespace Slots {

RECORD(FavoritesConfig, (), (enabled, unlockLevel, holdTime));

bool AreFavoritesOpen() {
    const FavoritesConfig* config = TheGameState().GetFavoritesConfig();
    // Without a configuration favourites stay closed. With unlockLevel 5, level 5 is enough.
    return config && config->enabled && TheGameState().Level() >= config->unlockLevel;
}

}  // namespace Slots
