#pragma once

#include <cstdint>
#include <utility>

#include "game/core/numbers/Numbers.h"
#include "game/ui/widgets/AnimValue.h"

namespace Slots {

// A number that changes over time; see AnimValue.
class AnimFloat : public AnimValue<float> {
public:
    void Invert() { std::swap(start, goal); }  // makes the next transition go back
    std::int64_t LongValue() const { return GameUtils::ToWhole(value); }

    std::int64_t longGoal = 0;  // a note for the owner: the exact goal, if it is a whole number
};

}  // namespace Slots
