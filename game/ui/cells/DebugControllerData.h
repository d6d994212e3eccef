#pragma once

#include <functional>

namespace Engine {
class Label;
class Toggle;
}  // namespace Engine

namespace Slots {

// What a row shows and does, in callbacks that may be missing. Each kind of cell has its own.
struct DebugControllerData {
    virtual ~DebugControllerData() = default;

    std::function<void(Engine::Label& title)> UpdateText;
};

struct DebugToggleData : DebugControllerData {
    std::function<void(Engine::Toggle&)> Toggled, SetToggle;
};

}  // namespace Slots
