#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class GameViewUIController;

// One concern of a machine's view, with all the state that belongs to it. The parts stand beside the view in
// the machine's scene, and reach each other through it.
class GameViewPart : public Engine::Component {
protected:
    GameViewUIController& View() const;
};

}  // namespace Slots
