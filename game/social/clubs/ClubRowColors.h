#pragma once

#include <vector>

#include "engine/ui/Graphic.h"

namespace Slots {

// The grounds of a list's rows take turns, in the order in which rows are built. Without any they are white.
inline Engine::Color NextRowColor(const std::vector<Engine::Color>& colors, std::size_t& next) {
    if (colors.empty()) return {};
    return colors[std::exchange(next, (next + 1) % colors.size())];
}

}  // namespace Slots
