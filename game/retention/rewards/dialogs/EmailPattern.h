#pragma once

#include <string_view>

namespace Slots {

// Returns whether a UTF-8 text has the form of an e-mail address: words joined by dots or a quoted text, then
// "@", then a domain with at least one dot. The time is linear in the length of any text, so hostile input
// cannot block the game.
bool IsEmailAddress(std::string_view text);

}  // namespace Slots
