#pragma once

#include "engine/scene/Component.h"
#include "game/lobby/tiles/LobbyTileInformation.h"

namespace Slots {

class LockedLobbyTileHolder;

// Makes a machine's tile of an object that stands in a scene, outside of the recycling strip. An object that
// is no tile is only switched on.
class LockedTileFactory : public Engine::Component {
public:
    virtual void BuildTile(Engine::SceneObject& tileObject, const LobbyTileInformation& tileInformation);
};
class UnlockedTileFactory : public Engine::Component {
public:
    virtual void BuildTile(Engine::SceneObject& tileObject, const LobbyTileInformation& tileInformation);
};

class BasicUnlockedTileFactory : public UnlockedTileFactory {};

// Puts each two tiles, one after the other, into a holder.
class BasicLockedTileFactory : public LockedTileFactory {
public:
    void BuildTile(Engine::SceneObject& tileObject, const LobbyTileInformation& tileInformation) override;

    void OnDisabled() override;  // a holder with one tile goes

private:
    Engine::Ref<LockedLobbyTileHolder> _lockedTilesHolder;
    AUTHORED(BasicLockedTileFactory, _lockedTilesHolder)

    Engine::Ref<LockedLobbyTileHolder> _currentTileHolder;  // with room for another one
};

}  // namespace Slots
