/*
 * Sets up tiles from existing scene objects, with the short tile's bundles for locked machines and
 * the tall tile's for unlocked ones. The basic locked factory first moves each object into a
 * two-place holder, which it remembers between calls until the holder is full.
 */
#include "game/lobby/tiles/TileFactories.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "game/lobby/tiles/LobbyTileSetup.h"
#include "game/lobby/tiles/LockedLobbyTileHolder.h"
#include "game/lobby/tiles/TileBundles.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LockedTileFactory, Component);
DESCRIBED(UnlockedTileFactory, Component);
DESCRIBED(BasicUnlockedTileFactory, UnlockedTileFactory);
DESCRIBED(BasicLockedTileFactory, LockedTileFactory);

static void Build(Engine::SceneObject& tileObject, const LobbyTileInformation& tileInformation,
                  std::vector<std::string> bundles) {
    tileObject.SetActive(true);
    if (auto* setup = tileObject.Get<LobbyTileSetup>())
        setup->Initialize(tileInformation, std::move(bundles));
}

void LockedTileFactory::BuildTile(Engine::SceneObject& tileObject,
                                  const LobbyTileInformation& tileInformation) {
    Build(tileObject, tileInformation, TileBundles::OfShortTile(tileInformation.MachineId));
}

void UnlockedTileFactory::BuildTile(Engine::SceneObject& tileObject,
                                    const LobbyTileInformation& tileInformation) {
    Build(tileObject, tileInformation, TileBundles::OfTallTile(tileInformation.MachineId));
}

void BasicLockedTileFactory::BuildTile(Engine::SceneObject& tileObject,
                                       const LobbyTileInformation& tileInformation) {
    // The new holder goes below the tile's current parent. That parent has to be read before
    // AddTile, which moves the tile into the holder.
    if (!_currentTileHolder)
        _currentTileHolder = &Engine::Content::Copy(*_lockedTilesHolder, tileObject.Parent());
    _currentTileHolder->AddTile(tileObject);
    // A full holder is forgotten but stays in the scene. With three tiles, the first two share a
    // holder and the third starts another.
    if (_currentTileHolder->IsFull()) _currentTileHolder = nullptr;
    LockedTileFactory::BuildTile(tileObject, tileInformation);
}

void BasicLockedTileFactory::OnDisabled() {
    // Only the holder that still has room is known here, so full ones are left alone.
    if (_currentTileHolder) Engine::Destroy(&_currentTileHolder->Host());
    _currentTileHolder = nullptr;
}

}  // namespace Slots
