#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/core/text/Format.h"
#include "game/lobby/favorites/LobbyFavoriteDisplay.h"
#include "game/lobby/tiles/LobbyTile.h"
#include "game/lobby/tiles/LobbyTileSetup.h"
#include "game/lobby/tiles/TileBundles.h"

namespace Slots {

using Engine::Component;
using Engine::SceneObject;

// Adds new favourites to a row of tiles in a scene: a copy of the tile is placed at the front. The machine
// that was played last is skipped, because it has a place of its own.
class DynamicFavoriteLobbyTileCreator : public Component {
public:
    void AddFavoriteTile(Engine::Ref<SceneObject> source);  // `source` is a tile or its star

private:
    Engine::Ref<SceneObject> _favoriteTileParent;
    AUTHORED(DynamicFavoriteLobbyTileCreator, _favoriteTileParent, AddFavoriteTile)
};
DESCRIBED(DynamicFavoriteLobbyTileCreator, Component);

void DynamicFavoriteLobbyTileCreator::AddFavoriteTile(Engine::Ref<SceneObject> source) {
    const auto* tile = source->GetInParents<LobbyTile>();
    if (!tile)
        return Engine::LogError(
            Format("Could not find the lobby tile component on the {0} machine!", source->Name()));
    const LobbyTileInformation& information = tile->TileInformation();
    if (information.MachineId == ExternalDataRepository::Instance().LobbyInformation().LastPlayedMachineId())
        return;

    LobbyTile& copy = *Engine::Content::Copy(tile->Whole(), _favoriteTileParent).GetInChildren<LobbyTile>();
    copy.Whole().SetAsFirstSibling();
    copy.SetTileInformation(information);
    if (auto* setup = copy.GetInParents<LobbyTileSetup>())
        setup->Initialize(information, TileBundles::OfTallTile(information.MachineId));

    auto* star = copy.GetInChildren<LobbyFavoriteDisplay>();
    if (!star)
        return Engine::LogError(
            Format("There was no Favorite Display component found on the passed in {0} tile! Ability to "
                   "remove favorite will not function properly.",
                   source->Name()));
    star->SetIsFavoriteTile(true);
    star->Initialize();
}

}  // namespace Slots
