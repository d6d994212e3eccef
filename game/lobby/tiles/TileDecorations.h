#pragma once

#include "engine/scene/SceneObject.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

// A ticker that counts something of its machine.
class ITickerSetup {
public:
    virtual void AssignLobbyTileInformation(const LobbyTileInformation& lobbyTileInformation) = 0;

protected:
    ~ITickerSetup() = default;
};

// What hangs on a tile besides its picture. The backend names banner, sticker and ticker of each machine;
// content has a template for each name. None: the machine has no such thing, or content does not know it.
namespace TileDecorations {

using Engine::SceneObject;

SceneObject* BuildBanner(const LobbyTileInformation& lobbyTileInformation, SceneObject* bannerParent);
SceneObject* BuildSticker(const LobbyTileInformation& lobbyTileInformation, SceneObject* stickerParent);
SceneObject* BuildTicker(const LobbyTileInformation& lobbyTileInformation, SceneObject* tickerParent);
SceneObject* BuildFooter(SceneObject* footerParent);  // the same for all

}  // namespace TileDecorations
}  // namespace Slots
