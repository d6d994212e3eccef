/*
 * Writes a link as one line of text.
 */
#include "game/state/DeepLinkData.h"

#include <boost/describe/enum_to_string.hpp>

namespace Slots {

std::string ToString(const DeepLinkData& link) {
    using boost::describe::enum_to_string;
    std::string text = std::string("Verb:") + enum_to_string(link.DeepLinkAction, "") +
                       " Noun:" + enum_to_string(link.DeepLinkNavigationLocation, "") + " Parameters:";
    // Only the values are written, without separators, sorted by their parameter names: a=1 and
    // b=2 give "12".
    for (const auto& [name, value] : link.ParameterStrings) text += value;
    return text;
}

}  // namespace Slots
