#pragma once

#include <functional>
#include <memory>
#include <string>
#include "game/debug/cells/DebugControllerData.h"

namespace Slots {

// The records of the usual rows, each from its title and what it does.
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
