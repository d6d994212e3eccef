#pragma once

#include <cstdint>
#include <string>

#include "game/slot/IFeature.h"

namespace Slots {

// A feature that gives each free spin another multiplier. Dialogs and paytable pages describe it to the
// player.
class IFreeSpinsMultiplierFeature : public IFeature {
public:
    virtual std::string DescribeMultiplier() const = 0;  // a sentence for the dialogs; may be empty
    // The highest multiplier that the feature can draw, or 0 if it draws none.
    virtual std::uint32_t HighestMultiplier() const { return 0; }
};

}  // namespace Slots
