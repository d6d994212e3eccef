#pragma once

#include <string_view>

namespace Slots {

// Whether a text, in UTF-8, has the form of an e-mail address: dotted atoms or a quoted text, "@", and a
// domain with at least one dot. Its time grows with the length alone, whatever the text.
bool IsEmailAddress(std::string_view text);

}  // namespace Slots
