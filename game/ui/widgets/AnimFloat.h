#pragma once

#include <cstdint>
#include <utility>

#include "game/core/numbers/Numbers.h"
#include "game/ui/widgets/AnimValue.h"

namespace Slots {

// A number on its way; see AnimValue.
class AnimFloat : public AnimValue<float> {
public:
    void Invert() { std::swap(start, goal); }  // the next transition leads back
    std::int64_t LongValue() const { return GameUtils::ToWhole(value); }

    std::int64_t longGoal = 0;  // the owner's note of an exact goal
};

}  // namespace Slots
