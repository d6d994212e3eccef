#pragma once

#include <boost/describe.hpp>

namespace Slots {

// The first two modes only show the strips. The others choose the stops of a spin or of several free spins.
enum class ReelsSelectorMode { View, FreeSpinView, Customize, FreeSpinCustomize };
BOOST_DESCRIBE_ENUM(ReelsSelectorMode, View, FreeSpinView, Customize, FreeSpinCustomize)

}  // namespace Slots
