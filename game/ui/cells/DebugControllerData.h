#pragma once

#include <functional>

namespace Engine {
class Label;
class Toggle;
}  // namespace Engine

namespace Slots {

// The callbacks of a row, any of which may be empty. Each kind of row has a record of its own.
struct DebugControllerData {
    virtual ~DebugControllerData() = default;

    std::function<void(Engine::Label& title)> UpdateText;
};

struct DebugToggleData : DebugControllerData {
    std::function<void(Engine::Toggle&)> Toggled, SetToggle;
};

}  // namespace Slots
