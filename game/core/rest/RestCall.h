#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/tasks/WorkerPool.h"
#include "game/core/json/RecordMap.h"
#include "game/core/logging/Logger.h"
#include "game/core/rest/RestServiceClient.h"

namespace Slots {

// Gives the current token, and may wait for it.
using TokenProvider = std::function<std::string()>;

// What all replies of the maker's services have. Each operation's own reply adds slots for what the body holds.
struct IRestServiceResponse {
    virtual ~IRestServiceResponse() = default;

    std::int32_t StatusCode = 0;
    RecordMap<std::string> Headers;
    std::string RawHttpResponseBody;
};

// One call of an operation of a service. Parameters are added in the operation's order; an absent one is left
// out, or fails the call at once if it is required.
//
//     return RestCall("GetLineageFromPerson", "GET", "/Person/{personId}/Lineage")
//         .Path("personId", personId)
//         .Token("ApplicationToken", applicationToken)
//         .Start<GetLineageFromPersonResponse>(_transport, classLogger, {{200, &Response::LineageDTOSlot}});
class RestCall {
public:
    enum Need { kOptional, kRequired };

    RestCall(std::string operation, std::string method, std::string path);

    RestCall& Accept(const std::vector<std::string>& types);

    template <class T>
    RestCall& Path(const std::string& name, const std::optional<T>& value);  // always required
    template <class T>
    RestCall& Query(const std::string& name, const std::optional<T>& value, Need need = kOptional);
    RestCall& Header
};

}  // namespace Slots
