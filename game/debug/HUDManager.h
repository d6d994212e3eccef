#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The developers' readouts on the screen.
class HUDManager : public Engine::Component {
public:
    static HUDManager* Instance() { return nullptr; }  // none before they have been switched on
};

}  // namespace Slots
