#pragma once

#include <boost/json/fwd.hpp>

#include <string>
#include <string_view>

#include "game/core/text/Guid.h"

namespace Slots {

// A token of the identity service. It is used until a service reports that it has expired: the clock of the
// device may be wrong.
struct AuthorizationToken {
    std::string TokenString;
    Engine::Instant ExpirationTime;  // for information only
};

// Reads {"TokenString": "...", "ExpirationTime": "2026-07-30T14:05:00Z"}; throws for anything else.
namespace TokenConverter {
AuthorizationToken ReadJson(const boost::json::value& json);
}

// The tokens that a request has to contain.
struct Authorization {
    std::string ApplicationToken;
    std::string PersonToken;
    Guid SessionId;
};

// Returns whether a service has refused a request because this token has expired. `token` is
// "ApplicationToken" or "PersonToken".
inline bool IsExpired(std::string_view token, std::string_view replyBody) {
    return replyBody.find("\"" + std::string(token) + "\" : \"Token is expired.\"") != replyBody.npos;
}

}  // namespace Slots
