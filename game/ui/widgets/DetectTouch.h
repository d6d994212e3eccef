#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// Hears of every finger that comes down, wherever it does: a tap anywhere skips a celebration.
class DetectTouch : public Engine::Component {
public:
    Engine::Event<> Touched;

    void OnFrame() override;

private:
    AUTHORED(DetectTouch, Touched)
};

}  // namespace Slots
