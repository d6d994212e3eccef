#pragma once

#include <string>

#include <boost/json/value.hpp>

namespace Slots {

// For logs: takes the tokens and the session out of a request or a reply, wherever it has them. Who reads
// them can play as their player.
void MaskTokens(boost::json::value& json);
std::string TextWithoutTokens(boost::json::value message);  // on one line

}  // namespace Slots
