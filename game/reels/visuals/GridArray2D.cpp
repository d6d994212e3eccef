/*
 * Registers the table type and finds the largest magnitude in a row of numbers.
 */
#include "game/reels/visuals/GridArray2D.h"

#include <limits>

#include "engine/object/Described.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(GridArray2D, Asset);

float FloatArray::MaxAbsoluteArrayValue() const {
    float highest = std::numeric_limits<float>::lowest();
    // The sign is dropped before comparing, so {-3, 2} gives 3.
    for (const float value : array) highest = std::max(highest, std::abs(value));
    return highest;
}

}  // namespace Slots
