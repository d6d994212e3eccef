#pragma once

#include <memory>

#include "game/core/events/EventChannels.h"

namespace Engine {
class Animator;
}

namespace Slots {

class IMachineInformation;

// The star on a tile. A press makes the machine a favourite, or no longer one; the other tiles of the same
// machine follow as soon as the backend has agreed. Its looks are those of an animator that listens to its
// events.
class LobbyFavoriteDisplay : public Engine::Component {
public:
    void Initialize();  // for the machine that the tile has now
    void ResetFavoriteAnimations(bool favorited);

    // Its tile is a copy in a row of favourites, and goes when the machine is no longer one.
    bool IsFavoriteTile() const { return _isFavoriteTile; }
    void SetIsFavoriteTile(bool isCopy) { _isFavoriteTile = isCopy; }

    // ---- A press ----

    void BeginToggleAnimation();
    void CancelToggleAnimation();  // the finger has left too early
    void ToggleFavoriteDisplay();
    void FavoriteTile() { Toggle(true); }
    void UnFavoriteTile() { Toggle(false); }

    // ---- A tile has changed, this one or another ----

    void TileFavorited(Engine::Ref<Engine::SceneObject> tileFavorited) { Follow(tileFavorited); }
    void TileUnfavorited(Engine::Ref<Engine::SceneObject> tileUnfavorited);

    void OnEnabled() override { Initialize(); }
    void OnDisabled() override;

private:
    std::shared_ptr<IMachineInformation> Machine() const;  // none: the lobby does not list it
    bool IsStaleCopy() const;
    void Toggle(bool favorite);
    void Follow(const Engine::SceneObject* changed);
    Engine::Routine LeaveWhenDark();
    void Leave();

    Engine::Event<> _initializeTileFavorite, _initializeTileNotFavorite;           // at rest
    Engine::Event<> _selectedAsFavoriteBeginAnim, _deselectedAsFavoriteBeginAnim;  // on the way there
    Engine::Event<> _cancelFavoriteAnims, _cancelUnfavoriteAnims;
    Engine::OptionalRef<Engine::Animator> UnfavoriteDirector;  // a copy stays while it is in "GoingOut"
    Engine::OptionalRef<Engine::SceneObject> ParentTransform;  // gets back the size that it has left with
    std::shared_ptr<SceneObjectEventIdentifier> _favoriteTileEvent, _unFavoriteTileEvent;
    AUTHORED(LobbyFavoriteDisplay, _initializeTileFavorite, _initializeTileNotFavorite,
             _selectedAsFavoriteBeginAnim, _deselectedAsFavoriteBeginAnim, _cancelFavoriteAnims,
             _cancelUnfavoriteAnims, UnfavoriteDirector, ParentTransform, _favoriteTileEvent,
             _unFavoriteTileEvent, BeginToggleAnimation, CancelToggleAnimation, ToggleFavoriteDisplay,
             FavoriteTile, UnFavoriteTile, TileFavorited, TileUnfavorited)

    std::shared_ptr<IMachineInformation> _toggled;  // until the backend has answered
    bool _isFavoriteTile = false;
};

}  // namespace Slots
