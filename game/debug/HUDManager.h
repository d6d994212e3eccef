#pragma once

#include "engine/object/Object.h"

#include "engine/scene/Component.h"

namespace Slots {

// The developers' readouts on the screen.
class HUDManager : public Engine::Component {
public:
    static Engine::Ref<HUDManager> Instance() { return {}; }  // none before they have been switched on
};

}  // namespace Slots
