#pragma once

#include <string>

#include <boost/json/value.hpp>

namespace Slots {

// For logs: takes tokens, session, claim code and the ids of players out of a reply, wherever it has them.
// Who reads them can play as their player, or get his data.
void MaskTokens(boost::json::value& json);
std::string TextWithoutTokens(boost::json::value message);  // on one line

}  // namespace Slots
