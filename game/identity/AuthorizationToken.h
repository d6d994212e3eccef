#pragma once

#include <boost/json/fwd.hpp>

#include <string>
#include <string_view>

#include "game/core/text/Guid.h"

namespace Slots {

// A token of the identity service. It is used until a service finds it expired, whatever the clock says.
struct AuthorizationToken {
    std::string TokenString;
    Engine::Instant ExpirationTime;  // as announced
};

// Reads {"TokenString": "...", "ExpirationTime": "2026-07-30T14:05:00Z"}; throws for anything else.
namespace TokenConverter {
AuthorizationToken ReadJson(const boost::json::value& json);
}

// What a request must carry to be served.
struct Authorization {
    std::string ApplicationToken;
    std::string PersonToken;
    Guid SessionId;
};

// Whether a service has refused a request because this token has expired: "ApplicationToken", "PersonToken".
inline bool IsExpired(std::string_view token, std::string_view replyBody) {
    return replyBody.find("\"" + std::string(token) + "\" : \"Token is expired.\"") != replyBody.npos;
}

}  // namespace Slots
