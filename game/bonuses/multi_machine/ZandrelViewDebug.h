#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class SlotGame;
class ZandrelBonus;

// Lets the debug menu start the bonus with a random result.
class ZandrelViewDebug : public Engine::Component {
public:
    void Initialize(SlotGame& slotGame, ZandrelBonus& bonus);
};

}  // namespace Slots
