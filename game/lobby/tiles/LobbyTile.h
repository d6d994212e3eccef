#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

// On every tile: tells whose it is.
class LobbyTile : public Engine::Component {
public:
    const LobbyTileInformation& TileInformation() const { return _tileInformation; }
    void SetTileInformation(LobbyTileInformation information) { _tileInformation = std::move(information); }

    Engine::SceneObject& Whole() const;  // its own object, or the cell around it that dresses it

    void JustUnlockedTile() { _justUnlocked(); }  // the player sees it for the first time

private:
    Engine::Event<> _justUnlocked;
    AUTHORED(LobbyTile, _justUnlocked)

    LobbyTileInformation _tileInformation;
};

}  // namespace Slots
