#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class BottomBarController;

// Stands between a machine and the bars around it.
class GameViewUIController : public Engine::Component {
public:
    static GameViewUIController* Instance() { return nullptr; }  // none outside of a machine's scene
    static void ClearSlotGame() {}  // the developers' switches of the last machine

    Slots::BottomBarController* BottomBarController() const { return nullptr; }

    Engine::Event<int, int, float> FreeSpinsUpdated;  // spins left, all of them, the multiplier
};

}  // namespace Slots
