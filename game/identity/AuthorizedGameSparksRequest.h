#pragma once

#include "services/backend/client/GSRequest.h"

namespace Slots {

struct Authorization;

// A copy of a request to the backend, with the tokens of the player. It keeps the request's id, so that the
// backend books a repeated request only once.
class AuthorizedGameSparksRequest : public Services::GSRequest {
public:
    AuthorizedGameSparksRequest(const Services::GSRequest& request, const Authorization& authorization);
};

}  // namespace Slots
