#include "game/lobby/tiles/LobbyTile.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LobbyTile, Component);

}  // namespace Slots
