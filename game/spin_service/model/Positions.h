#pragma once

#include "game/spin_service/model/SpinModel.h"

namespace Slots::SpinModel {

// A cell of the reel window. An absent coordinate counts as 0.
struct Position2D {
    Int32 X;  // the reel
    Int32 Y;  // the row
};

// The same, where there may be no cell.
struct NullablePosition2D {
    Int32 X;
    Int32 Y;
};

// A number at a cell, such as the multiplier that its symbol carries.
struct ReelWindowMappingInt32 {
    std::shared_ptr<Position2D> Position;
    Int32 Value;
};

// An amount at a cell. It may be negative.
struct ReelWindowMappingUInt64 {
    std::shared_ptr<Position2D> Position;
    Int64 Value;
};

}  // namespace Slots::SpinModel
