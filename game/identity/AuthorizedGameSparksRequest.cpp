#include "game/identity/AuthorizedGameSparksRequest.h"

#include "game/identity/AuthorizationToken.h"
#include "game/identity/ISessionManager.h"

namespace Slots {

// The game's own events carry the tokens and the session as attributes, all other requests in their script
// data.
AuthorizedGameSparksRequest::AuthorizedGameSparksRequest(const GSRequest& request,
                                                         const Authorization& authorization)
    : GSRequest(request) {
    boost::json::object* members = &_data;
    if (_data["@class"] != ".LogEventRequest") {
        boost::json::value& scriptData = _data["scriptData"];
        members = &(scriptData.is_null() ? scriptData.emplace_object() : scriptData.as_object());
    }
    (*members)["ApplicationToken"] = authorization.ApplicationToken;
    (*members)["PersonToken"] = authorization.PersonToken;
    (*members)[ISessionManager::DEFAULT_SESSION_KEY] = authorization.SessionId.Text();
}

}  // namespace Slots
