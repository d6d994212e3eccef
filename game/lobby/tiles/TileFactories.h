#pragma once

#include "engine/scene/Component.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

class LockedLobbyTileHolder;

// Turns an object in a scene into the tile of a machine, outside of the recycling strip. If the object is not
// a tile, it is only activated.
class LockedTileFactory : public Engine::Component {
public:
    virtual void BuildTile(Engine::SceneObject& tileObject, const LobbyTileInformation& tileInformation);
};
class UnlockedTileFactory : public Engine::Component {
public:
    virtual void BuildTile(Engine::SceneObject& tileObject, const LobbyTileInformation& tileInformation);
};

class BasicUnlockedTileFactory : public UnlockedTileFactory {};

// Puts two tiles after each other into a holder.
class BasicLockedTileFactory : public LockedTileFactory {
public:
    void BuildTile(Engine::SceneObject& tileObject, const LobbyTileInformation& tileInformation) override;

    void OnDisabled() override;  // removes a holder that has only one tile

private:
    Engine::Ref<LockedLobbyTileHolder> _lockedTilesHolder;
    AUTHORED(BasicLockedTileFactory, _lockedTilesHolder)

    Engine::Ref<LockedLobbyTileHolder> _currentTileHolder;  // has room for another tile
};

}  // namespace Slots
