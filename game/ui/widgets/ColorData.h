#pragma once

#include <algorithm>
#include <cmath>

#include "engine/render/Color.h"

namespace Slots {

// A colour whose components go from 0 to 1.
struct ColorData {
    float Red = 0, Green = 0, Blue = 0, Alpha = 0;

    Engine::Color ToVexelColor() const {
        const auto byte = [](float share) {
            return std::uint8_t(std::lround(std::clamp(share, 0.f, 1.f) * 255));
        };
        return {byte(Red), byte(Green), byte(Blue), byte(Alpha)};
    }
};

}  // namespace Slots
