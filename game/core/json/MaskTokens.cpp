#include "game/core/json/MaskTokens.h"

#include <boost/json.hpp>

#include <algorithm>

#include "game/core/json/Record.h"

namespace Slots {
namespace {

// The backend also uses the name of a token for a message, as in "ApplicationToken": "Token is expired." A
// message has blanks, a token never has.
bool IsReason(const boost::json::value& json) {
    return json.is_string() && json.get_string().find(' ') != json.get_string().npos;
}

bool IsSecret(std::string_view name) {
    constexpr std::string_view kSigns[] = {"token",    "SessionId", "ClaimCode",
                                           "PersonId", "PlayerId",  "UserId"};
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c - 'A' + 'a') : c; };
    return std::ranges::any_of(kSigns, [&](std::string_view sign) {
        return !std::ranges::search(name, sign, {}, lower, lower).empty();
    });
}

}  // namespace

void MaskTokens(boost::json::value& json) {
    if (json.is_array())
        for (boost::json::value& element : json.get_array()) MaskTokens(element);
    if (!json.is_object()) return;
    for (auto& member : json.get_object()) {
        if (IsSecret(member.key()) && !IsReason(member.value()))
            member.value() = "***";
        else
            MaskTokens(member.value());
    }
}

std::string TextWithoutTokens(boost::json::value message) {
    MaskTokens(message);
    return JsonText(message, false);
}

}  // namespace Slots
