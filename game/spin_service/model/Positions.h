#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

// A cell of the reel window. An absent coordinate counts as 0.
struct Position2D {
    Int32 X;  // the reel
    Int32 Y;  // the row
};

// A position that may be missing.
struct NullablePosition2D {
    Int32 X;
    Int32 Y;
};

// A number that belongs to a cell, such as the multiplier of its symbol.
struct ReelWindowMappingInt32 {
    std::shared_ptr<Position2D> Position;
    Int32 Value;
};

// An amount that belongs to a cell. Despite the name it may be negative.
struct ReelWindowMappingUInt64 {
    std::shared_ptr<Position2D> Position;
    Int64 Value;
};

}  // namespace Slots::SpinModel
