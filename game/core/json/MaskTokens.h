#pragma once

#include <boost/json/value.hpp>

namespace Slots {

// For logs: takes the tokens out of a request or a reply, wherever it has them. Who reads one can play as its
// player.
void MaskTokens(boost::json::value& json);

}  // namespace Slots
