#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;

// A button among the favourites that explains how to add more.
class LobbyAddFavoriteButton : public Component {
public:
    void OnAddFavoriteButtonSelected() { Overlays::ShowFavoriteFTUEPrompt(); }

private:
    AUTHORED(LobbyAddFavoriteButton, OnAddFavoriteButtonSelected)
};
DESCRIBED(LobbyAddFavoriteButton, Component);

}  // namespace Slots
