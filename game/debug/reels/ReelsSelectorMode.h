#pragma once

#include <boost/describe.hpp>

namespace Slots {

// Two that only show the strips; one that chooses a spin's stops, and one those of several free spins.
enum class ReelsSelectorMode { View, FreeSpinView, Customize, FreeSpinCustomize };
BOOST_DESCRIBE_ENUM(ReelsSelectorMode, View, FreeSpinView, Customize, FreeSpinCustomize)

}  // namespace Slots
