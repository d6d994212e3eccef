/*
 * Builds the path of a machine's own tall or short tile from its id, and loads the template from
 * the first bundle that TileBundles names for that kind of tile.
 */
#include "game/lobby/tiles/LobbyTileObjectRetrieval.h"

#include "engine/object/Described.h"
#include "game/core/content/BundleManager.h"
#include "game/core/text/Format.h"
#include "game/lobby/tiles/TileBundles.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyTileObjectRetrieval, Component);

// The id is used twice: for an unlocked machine "abc" the path is
// "abc/Lobby/abc_UnlockedLobbyTile".
static constexpr const char *_formatUnlockedPath = "{0}/Lobby/{0}_UnlockedLobbyTile",
                            *_formatLockedPath = "{0}/Lobby/{0}_LockedLobbyTile";

const Engine::SceneObject* LobbyTileObjectRetrieval::GetMachineTile(const std::string& machineId,
                                                                    bool unlocked) const {
    // The same flag has to select both the bundles and the path, as the two kinds of tiles are
    // looked up separately.
    const auto bundles = unlocked ? TileBundles::OfTallTile(machineId) : TileBundles::OfShortTile(machineId);
    return BundleManager::Instance()->LoadTemplate(
        bundles.front(), Format(unlocked ? _formatUnlockedPath : _formatLockedPath, machineId));
}

}  // namespace Slots
