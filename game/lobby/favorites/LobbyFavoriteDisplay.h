#pragma once

#include <memory>

#include "game/core/events/EventChannels.h"

namespace Engine {
class Animator;
}

namespace Slots {

class IMachineInformation;

// The star on a tile, which marks favourites. A press adds the machine to the favourites or removes it. When
// the backend has agreed, the other tiles of the same machine are updated. An animator, which listens to the
// events below, shows the star.
class LobbyFavoriteDisplay : public Engine::Component {
public:
    void Initialize();  // shows the state of the tile's current machine
    void ResetFavoriteAnimations(bool favorited);

    // True if the tile is a copy in a row of favourites. It is removed when the machine is no longer a
    // favourite.
    bool IsFavoriteTile() const { return _isFavoriteTile; }
    void SetIsFavoriteTile(bool isCopy) { _isFavoriteTile = isCopy; }

    // ---- Called when the star is pressed ----

    void BeginToggleAnimation();
    void CancelToggleAnimation();  // called when the finger leaves the star too early
    void ToggleFavoriteDisplay();
    void FavoriteTile() { Toggle(true); }
    void UnFavoriteTile() { Toggle(false); }

    // ---- Called when this or another tile has changed ----

    void TileFavorited(Engine::Ref<Engine::SceneObject> tileFavorited) { Follow(tileFavorited); }
    void TileUnfavorited(Engine::Ref<Engine::SceneObject> tileUnfavorited);

    void OnEnabled() override { Initialize(); }
    void OnDisabled() override;

private:
    std::shared_ptr<IMachineInformation> Machine() const;  // null if the lobby does not list the machine
    bool IsStaleCopy() const;
    void Toggle(bool favorite);
    void Follow(const Engine::SceneObject* changed);
    Engine::Routine LeaveWhenDark();
    void Leave();

    Engine::Event<> _initializeTileFavorite, _initializeTileNotFavorite;  // without an animation
    // Begin the change with an animation.
    Engine::Event<> _selectedAsFavoriteBeginAnim, _deselectedAsFavoriteBeginAnim;
    Engine::Event<> _cancelFavoriteAnims, _cancelUnfavoriteAnims;
    // A copy is removed only after the state "GoingOut".
    Engine::OptionalRef<Engine::Animator> UnfavoriteDirector;
    // Its size is reset, because the animation may have changed it.
    Engine::OptionalRef<Engine::SceneObject> ParentTransform;
    std::shared_ptr<SceneObjectEventIdentifier> _favoriteTileEvent, _unFavoriteTileEvent;
    AUTHORED(LobbyFavoriteDisplay, _initializeTileFavorite, _initializeTileNotFavorite,
             _selectedAsFavoriteBeginAnim, _deselectedAsFavoriteBeginAnim, _cancelFavoriteAnims,
             _cancelUnfavoriteAnims, UnfavoriteDirector, ParentTransform, _favoriteTileEvent,
             _unFavoriteTileEvent, BeginToggleAnimation, CancelToggleAnimation, ToggleFavoriteDisplay,
             FavoriteTile, UnFavoriteTile, TileFavorited, TileUnfavorited)

    std::shared_ptr<IMachineInformation> _toggled;  // set until the backend has answered
    bool _isFavoriteTile = false;
};

}  // namespace Slots
