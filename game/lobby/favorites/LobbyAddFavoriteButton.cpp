#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

using Engine::Component;

// Among the favourites: tells how to get more of them.
class LobbyAddFavoriteButton : public Component {
public:
    void OnAddFavoriteButtonSelected() { Overlays::ShowFavoriteFTUEPrompt(); }

private:
    AUTHORED(LobbyAddFavoriteButton, OnAddFavoriteButtonSelected)
};
DESCRIBED(LobbyAddFavoriteButton, Component);

}  // namespace Slots
