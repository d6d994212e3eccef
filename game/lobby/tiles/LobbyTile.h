#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

// Belongs to every tile, and stores which machine it shows.
class LobbyTile : public Engine::Component {
public:
    const LobbyTileInformation& TileInformation() const { return _tileInformation; }
    void SetTileInformation(LobbyTileInformation information) { _tileInformation = std::move(information); }

    Engine::SceneObject& Whole() const;  // the tile's object, or the list cell that surrounds it

    // Called when the player sees the unlocked machine for the first time.
    void JustUnlockedTile() { _justUnlocked(); }

private:
    Engine::Event<> _justUnlocked;
    AUTHORED(LobbyTile, _justUnlocked)

    LobbyTileInformation _tileInformation;
};

}  // namespace Slots
