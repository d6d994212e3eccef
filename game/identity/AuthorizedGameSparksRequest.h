#pragma once

#include "services/backend/client/GSRequest.h"

namespace Slots {

struct Authorization;

// A copy of a request to the backend that says for whom it is. It has the request's id, so the backend books
// both but once.
class AuthorizedGameSparksRequest : public Services::GSRequest {
public:
    AuthorizedGameSparksRequest(const Services::GSRequest& request, const Authorization& authorization);
};

}  // namespace Slots
