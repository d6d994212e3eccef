#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/ui/cells/DebugControllerData.h"

namespace Slots {

struct SpinTrackWrapper;

// ---- The data of the cells in the debug menu ----

struct DebugSingleButtonData : DebugControllerData {
    std::function<void()> ButtonPressed;
};

struct DebugDoubleButtonData : DebugControllerData {
    std::function<void(bool isFirst)> ButtonPressed;
    std::string firstCaption, secondCaption;
};

struct DebugDropdownData : DebugControllerData {
    std::function<void(int index)> DropdownValueChange;
    std::shared_ptr<SpinTrackWrapper> SpinTrackData;
};

struct DebugTitleData : DebugControllerData {};

// Create the data of the usual kinds of rows, from the title and the action.
namespace DebugRows {

using Row = std::shared_ptr<DebugControllerData>;

Row Heading(std::string title);
Row Button(std::string title, std::function<void()> pressed);
Row Buttons(std::string title, std::string first, std::string second,
            std::function<void(bool isFirst)> pressed);
Row Switch(std::string title, std::function<bool()> isOn, std::function<void(bool)> set);
Row Titled(std::string title, Row row);

}  // namespace DebugRows

}  // namespace Slots
