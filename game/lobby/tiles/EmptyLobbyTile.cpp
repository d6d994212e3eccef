#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "game/state/machines/FavoritesConfig.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;

// The tile before the first machine. It explains how to use favourites.
class EmptyLobbyTile : public Component {
public:
    void OnTileSelected() { Overlays::ShowFavoriteFTUEPrompt(); }
    void OnEnabled() override { _board->SetActive(AreFavoritesOpen()); }

private:
    Engine::Ref<Engine::SceneObject> _board;
    AUTHORED(EmptyLobbyTile, _board, OnTileSelected)
};
DESCRIBED(EmptyLobbyTile, Component);

}  // namespace Slots
