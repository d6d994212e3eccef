#pragma once

#include <string>

#include <boost/json/value.hpp>

namespace Slots {

// Hides tokens, sessions, claim codes and players' ids in a reply before it is logged, at every depth. With
// them, a reader of the log could play as that player, or get their data.
void MaskTokens(boost::json::value& json);
std::string TextWithoutTokens(boost::json::value message);  // on one line

}  // namespace Slots
