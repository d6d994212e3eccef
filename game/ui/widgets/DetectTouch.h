#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// Reports every touch, wherever it is. With this, a tap anywhere skips a celebration.
class DetectTouch : public Engine::Component {
public:
    Engine::Event<> Touched;

    void OnFrame() override;

private:
    AUTHORED(DetectTouch, Touched)
};

}  // namespace Slots
