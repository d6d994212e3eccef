#pragma once

#include <vector>

#include "engine/ui/Graphic.h"

namespace Slots {

// Returns the background colour for the next row of a list. The colours take turns in the order in which rows
// are built; without any colours every row is white.
inline Engine::Color NextRowColor(const std::vector<Engine::Color>& colors, std::size_t& next) {
    if (colors.empty()) return {};
    return colors[std::exchange(next, (next + 1) % colors.size())];
}

}  // namespace Slots
