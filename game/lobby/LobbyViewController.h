#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The lobby in one scene, as players see it who look at their favourites.
class LobbyViewController : public Engine::Component {
public:
    static inline bool FirstLoad = true;          // the player comes from the loading scene
    static inline bool LoadingFromScene = false;  // he comes back from a machine
};

}  // namespace Slots
