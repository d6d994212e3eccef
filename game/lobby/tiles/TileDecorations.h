#pragma once

#include "engine/scene/SceneObject.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

// A ticker that shows a number of its machine.
class ITickerSetup {
public:
    virtual void AssignLobbyTileInformation(const LobbyTileInformation& lobbyTileInformation) = 0;

protected:
    ~ITickerSetup() = default;
};

// Creates the decorations of a tile. The backend names the banner, sticker and ticker of each machine, and
// content has a template for each name. Behind a colon there may be a value, for which the template's text
// has room: "level:12". Returns null if the machine has no such decoration, or if content has no template for
// it.
namespace TileDecorations {

using Engine::SceneObject;

SceneObject* BuildBanner(const LobbyTileInformation& lobbyTileInformation, SceneObject* bannerParent);
SceneObject* BuildSticker(const LobbyTileInformation& lobbyTileInformation, SceneObject* stickerParent);
SceneObject* BuildTicker(const LobbyTileInformation& lobbyTileInformation, SceneObject* tickerParent);
SceneObject* BuildFooter(SceneObject* footerParent);  // the same for all machines

}  // namespace TileDecorations
}  // namespace Slots
