#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class DividerManager;

// Rearranges the locked tiles below this object, two in each holder. Tiles that do not fit stay in the row.
class LobbyTilePlacer : public Engine::Component {
public:
    void OrganizeTiles();

private:
    Engine::Ref<DividerManager> _dividerManager;
    AUTHORED(LobbyTilePlacer, _dividerManager, OrganizeTiles)
};

}  // namespace Slots
