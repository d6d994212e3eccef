#pragma once

#include "game/spin_service/model/SpinModel.h"

// The plain entries of weighted tables, and chances. Some names promise more than the value holds: numbers
// are always signed, and a `WeightedString` has a list of them.
namespace Slots::SpinModel {

struct WeightedIdentifier : IWeighted {
    Text Value;
};

struct WeightedInt32 : IWeighted {
    Int32 Value;
};

struct WeightedUInt32 : IWeighted {
    Int32 Value;
};

struct WeightedUInt64 : IWeighted {
    Int64 Value;
};

struct WeightedString : IWeighted {
    Values<std::string> Value;
};

struct WeightedStringArray : IWeighted {
    Values<std::string> Value;
};

struct WeightedWeightedStringArray : IWeighted {
    List<WeightedStringArray> Value;
};

struct WeightedPayout : IWeighted {
    Int32 Payout;
};

struct WeightedJackpotBonus : IWeighted {
    Text Key;
};

// So many outcomes of so many.
struct RandomChance {
    Int32 Chance;
    Int32 OutOf;
};

}  // namespace Slots::SpinModel
