/*
 * Gives `MODEL` the members of the cell records.
 */
#include "game/spin_service/model/Positions.h"

#include "game/core/json/RecordType.h"

namespace Slots::SpinModel {

// `X` 2 and `Y` 0 mean the top visible cell of the third reel.
MODEL(Position2D, (), (X, Y));
MODEL(NullablePosition2D, (), (X, Y));
MODEL(ReelWindowMappingInt32, (), (Position, Value));
MODEL(ReelWindowMappingUInt64, (), (Position, Value));

}  // namespace Slots::SpinModel
