#pragma once

#include <boost/json/object.hpp>

namespace Slots {

// The data about the player that the support staff sees.
boost::json::object SupportMetadata();

}  // namespace Slots
