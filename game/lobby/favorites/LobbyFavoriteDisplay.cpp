/*
 * Drives the star on a lobby tile: it shows whether the tile's machine is a favourite, and asks
 * the backend to change that. The machine is looked up anew through the tile each time, since a
 * tile can be given another one. A toggle is held in `_toggled` until the answer arrives, which
 * blocks further toggles and refreshes. Tiles that stand among the favourites also remove
 * themselves once their machine is no longer one.
 */
#include "game/lobby/favorites/LobbyFavoriteDisplay.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/lobby/tiles/LobbyTile.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyFavoriteDisplay, Component);

std::shared_ptr<IMachineInformation> LobbyFavoriteDisplay::Machine() const {
    const auto* tile = GetInParents<LobbyTile>();
    if (!tile || tile->TileInformation().MachineId.empty()) return nullptr;
    return ExternalDataRepository::Instance().LobbyInformation().GetMachineInformation(
        tile->TileInformation().MachineId);
}

// False as well if the machine is unknown, so a tile that has not been filled yet is not removed.
bool LobbyFavoriteDisplay::IsStaleCopy() const {
    const auto machine = _isFavoriteTile ? Machine() : nullptr;
    return machine && !machine->Favorite();
}

void LobbyFavoriteDisplay::Initialize() {
    if (ParentTransform) ParentTransform->place.scale = {1, 1};
    if (IsStaleCopy()) return Leave();
    const auto machine = Machine();
    ResetFavoriteAnimations(machine && machine->Favorite());
}

// If the tile is disabled while its last animation plays, the animation never ends. So the tile is removed
// here.
void LobbyFavoriteDisplay::OnDisabled() {
    if (IsStaleCopy()) Leave();
}

void LobbyFavoriteDisplay::ResetFavoriteAnimations(bool favorited) {
    favorited ? _initializeTileFavorite() : _initializeTileNotFavorite();
}

void LobbyFavoriteDisplay::BeginToggleAnimation() {
    const auto machine = Machine();
    if (!machine || !machine->Unlocked() || _toggled) return;
    // The favourite state has not changed yet at this point, so the animation and the sound are
    // chosen for the opposite of the current state.
    machine->Favorite() ? _deselectedAsFavoriteBeginAnim() : _selectedAsFavoriteBeginAnim();
    AudioManager::Instance()->TriggerOneShot(machine->Favorite() ? "lobby_favorites_unfavorited_event"
                                                                 : "lobby_favorites_favorited_event");
}

// The counterpart of `BeginToggleAnimation`: the state is still the old one, so a favourite
// cancels its removal and any other machine its addition.
void LobbyFavoriteDisplay::CancelToggleAnimation() {
    if (const auto machine = Machine())
        machine->Favorite() ? _cancelUnfavoriteAnims() : _cancelFavoriteAnims();
}

void LobbyFavoriteDisplay::ToggleFavoriteDisplay() {
    if (const auto machine = Machine()) Toggle(!machine->Favorite());
}

void LobbyFavoriteDisplay::Toggle(bool favorite) {
    const auto machine = Machine();
    if (!machine || !machine->Unlocked() || machine->Favorite() == favorite || _toggled) return;
    // Set before the request, so that an immediate answer also finds it.
    _toggled = machine;
    machine->ToggleFavorite(Engine::Tied(this, [this, favorite] {
        // The result is checked on the remembered machine, because the tile may show another one
        // by now. Clearing the field first lets the star be toggled and refreshed again.
        const auto toggled = std::exchange(_toggled, nullptr);
        if (toggled->Favorite() != favorite) return Initialize();  // the backend has refused
        SendTo(favorite ? _favoriteTileEvent : _unFavoriteTileEvent, &Host());
    }));
}

// When the backend answers, the changed tile may already show another machine. So every star checks its own
// machine.
void LobbyFavoriteDisplay::Follow(const Engine::SceneObject* changed) {
    // The changed tile itself is left out, so that its own animation is not reset. A star with an
    // open request waits for its own answer.
    if (changed != &Host() && !_toggled) Initialize();
}

void LobbyFavoriteDisplay::TileUnfavorited(Engine::Ref<Engine::SceneObject> tileUnfavorited) {
    Follow(tileUnfavorited);
    // Only copies among the favourites leave; a machine's regular tile stays.
    if (tileUnfavorited == &Host() && _isFavoriteTile) StartRoutine(LeaveWhenDark());
}

Engine::Routine LobbyFavoriteDisplay::LeaveWhenDark() {
    // Without a director the condition is false at once, and the tile leaves without an animation.
    co_await Engine::While(
        [this] { return UnfavoriteDirector && UnfavoriteDirector->StateName() == "GoingOut"; });
    Leave();
}

// Removes the whole tile and not just the star, which is only a part of it.
void LobbyFavoriteDisplay::Leave() { Engine::Destroy(&GetInParents<LobbyTile>()->Whole()); }

}  // namespace Slots
