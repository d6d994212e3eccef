#pragma once

#include <memory>

#include "game/core/events/EventChannels.h"

namespace Slots {

class IMachineInformation;

// The star on a tile. A press makes the machine a favourite, or no longer one; the other tiles of the same
// machine follow as soon as the backend has agreed. Its looks are those of an animator that listens to its
// events.
class LobbyFavoriteDisplay : public Engine::Component {
public:
    void Initialize();  // for the machine that the tile has now
    void ResetFavoriteAnimations(bool favorited);

    // ---- A press ----

    void BeginToggleAnimation();
    void ToggleFavoriteDisplay();
    void FavoriteTile() { Toggle(true); }
    void UnFavoriteTile() { Toggle(false); }

    // ---- Another tile has changed ----

    void TileFavorited(Engine::Ref<Engine::SceneObject> tileFavorited) { Follow(tileFavorited, true); }
    void TileUnfavorited(Engine::Ref<Engine::SceneObject> tileUnfavorited) { Follow(tileUnfavorited, false); }

    void OnEnabled() override { Initialize(); }

private:
    std::shared_ptr<IMachineInformation> Machine() const;  // none: the lobby does not list it
    void Toggle(bool favorite);
    void Follow(const Engine::SceneObject* tile, bool favorite);

    Engine::Event<> _initializeTileFavorite, _initializeTileNotFavorite;           // at rest
    Engine::Event<> _selectedAsFavoriteBeginAnim, _deselectedAsFavoriteBeginAnim;  // on the way there
    std::shared_ptr<SceneObjectEventIdentifier> _favoriteTileEvent, _unFavoriteTileEvent;
    AUTHORED(LobbyFavoriteDisplay, _initializeTileFavorite, _initializeTileNotFavorite,
             _selectedAsFavoriteBeginAnim, _deselectedAsFavoriteBeginAnim, _favoriteTileEvent,
             _unFavoriteTileEvent, BeginToggleAnimation, ToggleFavoriteDisplay, FavoriteTile, UnFavoriteTile,
             TileFavorited, TileUnfavorited)

    std::shared_ptr<IMachineInformation> _toggled;  // until the backend has answered
};

}  // namespace Slots
