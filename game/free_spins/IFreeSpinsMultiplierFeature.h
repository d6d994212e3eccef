#pragma once

#include <cstdint>
#include <string>

#include "game/slot/IFeature.h"

namespace Slots {

// A feature by which the multiplier of free spins changes from one to the next. The dialogs and the pages of
// the paytable tell the player what he may expect of it.
class IFreeSpinsMultiplierFeature : public IFeature {
public:
    virtual std::string DescribeMultiplier() const = 0;            // a sentence for the dialogs; or none
    virtual std::uint32_t HighestMultiplier() const { return 0; }  // of those that it draws; 0: it draws none
};

}  // namespace Slots
