#pragma once

#include <boost/json/object.hpp>

namespace Slots {

// What the support's agents see of the player whom they talk to.
boost::json::object SupportMetadata();

}  // namespace Slots
