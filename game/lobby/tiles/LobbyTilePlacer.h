#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class DividerManager;

// Lays out the locked tiles below it anew, two in each of its holders. What finds no room stays in the row.
class LobbyTilePlacer : public Engine::Component {
public:
    void OrganizeTiles();

private:
    Engine::Ref<DividerManager> _dividerManager;
    AUTHORED(LobbyTilePlacer, _dividerManager, OrganizeTiles)
};

}  // namespace Slots
