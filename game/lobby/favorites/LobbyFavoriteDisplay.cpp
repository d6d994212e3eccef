#include "game/lobby/favorites/LobbyFavoriteDisplay.h"

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/lobby/tiles/LobbyTile.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyFavoriteDisplay, Component);

static std::string MachineOf(const Engine::SceneObject& display) {
    const auto* tile = display.GetInParents<LobbyTile>();
    return tile ? tile->TileInformation().MachineId : "";
}

std::shared_ptr<IMachineInformation> LobbyFavoriteDisplay::Machine() const {
    const std::string id = MachineOf(Host());
    return id.empty() ? nullptr
                      : ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(id);
}

void LobbyFavoriteDisplay::Initialize() {
    const auto machine = Machine();
    ResetFavoriteAnimations(machine && machine->Favorite());
}

void LobbyFavoriteDisplay::ResetFavoriteAnimations(bool favorited) {
    favorited ? _initializeTileFavorite() : _initializeTileNotFavorite();
}

void LobbyFavoriteDisplay::BeginToggleAnimation() {
    const auto machine = Machine();
    if (!machine || !machine->Unlocked() || _toggled) return;
    machine->Favorite() ? _deselectedAsFavoriteBeginAnim() : _selectedAsFavoriteBeginAnim();
}

void LobbyFavoriteDisplay::ToggleFavoriteDisplay() {
    if (const auto machine = Machine()) Toggle(!machine->Favorite());
}

void LobbyFavoriteDisplay::Toggle(bool favorite) {
    const auto machine = Machine();
    if (!machine || !machine->Unlocked() || machine->Favorite() == favorite || _toggled) return;
    _toggled = machine;
    machine->ToggleFavorite(Engine::Tied(this, [this, favorite] {
        const auto toggled = std::exchange(_toggled, nullptr);
        if (toggled->Favorite() != favorite) return Initialize();  // the backend has refused
        SendTo(favorite ? _favoriteTileEvent : _unFavoriteTileEvent, &Host());
    }));
}

void LobbyFavoriteDisplay::Follow(const Engine::SceneObject* tile, bool favorite) {
    if (tile && tile != &Host() && MachineOf(*tile) == MachineOf(Host())) ResetFavoriteAnimations(favorite);
}

}  // namespace Slots
