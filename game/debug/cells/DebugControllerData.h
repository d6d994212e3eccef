#pragma once

#include <functional>
#include <memory>
#include <string>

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

struct DebugSingleButtonData : DebugControllerData {
    std::function<void()> ButtonPressed;
};

struct DebugDoubleButtonData : DebugControllerData {
    std::function<void(bool isFirst)> ButtonPressed;
    std::string firstCaption, secondCaption;
};

struct SpinTrackWrapper;
struct DebugDropdownData : DebugControllerData {
    std::function<void(int index)> DropdownValueChange;
    std::shared_ptr<SpinTrackWrapper> SpinTrackData;
};

struct DebugTitleData : DebugControllerData {};

}  // namespace Slots
