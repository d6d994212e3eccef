#pragma once

#include <functional>

namespace Engine {
class Label;
class Toggle;
}  // namespace Engine

namespace Slots {

// What a cell of the debug menu shows and does: the menu's content, in callbacks that may be missing.
struct DebugControllerData {
    virtual ~DebugControllerData() = default;

    std::function<void(Engine::Label& title)> UpdateText;
};
struct DebugToggleData : DebugControllerData {
    std::function<void(Engine::Toggle&)> Toggled, SetToggle;
};

}  // namespace Slots
