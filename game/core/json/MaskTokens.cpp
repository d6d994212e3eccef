#include "game/core/json/MaskTokens.h"

#include <boost/algorithm/string/predicate.hpp>
#include <boost/json.hpp>

namespace Slots {

void MaskTokens(boost::json::value& json) {
    if (json.is_array())
        for (boost::json::value& element : json.get_array()) MaskTokens(element);
    if (!json.is_object()) return;
    for (auto& member : json.get_object()) {
        if (boost::icontains(std::string_view(member.key()), "token"))
            member.value() = "***";
        else
            MaskTokens(member.value());
    }
}

}  // namespace Slots
