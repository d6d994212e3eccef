#pragma once

#include "game/spin_service/model/SpinModel.h"

// Simple entries of weighted tables, and probabilities. Some names are misleading: all numbers are signed,
// and a `WeightedString` contains a list of strings.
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

// A probability of `Chance` in `OutOf`.
struct RandomChance {
    Int32 Chance;
    Int32 OutOf;
};

}  // namespace Slots::SpinModel
