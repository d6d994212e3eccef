#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class SlotGame;

// Beside the main one of several machines that stand in one scene.
class SlotGameGroup : public Engine::Component {
public:
    SlotGame* GetActivatedSlotGame() const { return nullptr; }  // the one that is played
};

}  // namespace Slots
