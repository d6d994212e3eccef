#include "game/core/json/MaskTokens.h"

#include <boost/algorithm/string/predicate.hpp>
#include <boost/json.hpp>

namespace Slots {
namespace {

// "ApplicationToken": "Token is expired." says what is wrong with one. A token itself has no blanks.
bool IsReason(const boost::json::value& json) {
    return json.is_string() && json.get_string().find(' ') != json.get_string().npos;
}

}  // namespace

void MaskTokens(boost::json::value& json) {
    if (json.is_array())
        for (boost::json::value& element : json.get_array()) MaskTokens(element);
    if (!json.is_object()) return;
    for (auto& member : json.get_object()) {
        if (boost::icontains(std::string_view(member.key()), "token") && !IsReason(member.value()))
            member.value() = "***";
        else
            MaskTokens(member.value());
    }
}

}  // namespace Slots
