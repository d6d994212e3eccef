/*
 * Builds a token from JSON without defaults: at() throws for a missing member, value() for an
 * unreadable time.
 */
#include "game/identity/AuthorizationToken.h"

#include <boost/json.hpp>

#include "game/core/text/Parse.h"

namespace Slots {

AuthorizationToken TokenConverter::ReadJson(const boost::json::value& json) {
    return {std::string(json.at("TokenString").as_string()),
            GameUtils::ParseDateTime(json.at("ExpirationTime").as_string()).value()};
}

}  // namespace Slots
