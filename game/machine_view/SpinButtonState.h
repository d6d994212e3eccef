#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// What a press on the spin button does.
enum class SpinButtonState { None, Normal, AutoSpin, Stop, Skip, FreeSpin };
BOOST_DESCRIBE_ENUM(SpinButtonState, None, Normal, AutoSpin, Stop, Skip, FreeSpin)

}  // namespace Slots
