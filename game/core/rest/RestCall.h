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

// Returns the current token, and may block until there is one.
using TokenProvider = std::function<std::string()>;

// The common part of all replies of the maker's services. The reply of each operation adds members for its
// body.
struct IRestServiceResponse {
    virtual ~IRestServiceResponse() = default;

    std::int32_t StatusCode = 0;
    RecordMap<std::string> Headers;
    std::string RawHttpResponseBody;
};

// Where to store the body of a reply with this status.
template <class Response, class Value>
struct RestSlot {
    int status;
    Value Response::* value;
};

// One call of a service's operation. The parameters are added in the operation's order. An absent one is left
// out, or makes the call fail at once if it is required.
//
//     return RestCall("GetFromMathModel", "GET", "/MathModel/{mathModelId}")
//         .Path("mathModelId", mathModelId)
//         .Token("applicationToken", applicationToken)
//         .Start(service, logger, RestSlot{200, &GetFromMathModelResponse::MathModelDTOSlot});
class RestCall {
public:
    enum Need { kOptional, kRequired };

    RestCall(std::string operation, std::string method, std::string path);

    template <class T>
    RestCall& Path(const std::string& name, const std::optional<T>& value);  // always required
    template <class T>
    RestCall& Query(const std::string& name, const std::optional<T>& value, Need need = kOptional);
    RestCall& Token(const std::string& name, const TokenProvider& token,
                    Need need = kOptional);  // sent as a header
    // `value` is a `std::optional` or a pointer.
    template <class T>
    RestCall& Body(const std::string& name, const T& value, Need need = kOptional);

    // Sends the request on a worker. A status below 500 counts as a reply; everything else makes the task
    // fail.
    template <class Response, class... Values>
    Engine::Task<Response> Start(std::shared_ptr<const RestServiceClient> service, const Logger& logger,
                                 RestSlot<Response, Values>... slots);

private:
    bool Has(const std::string& name, bool isGiven, Need need) const;
    Engine::HttpReply Send(const RestServiceClient& service, const Logger& logger,
                           IRestServiceResponse& response) const;

    std::string _operation;
    RestRequest _request;
};

// ---- Templates ----

template <class T>
RestCall& RestCall::Path(const std::string& name, const std::optional<T>& value) {
    if (Has(name, value.has_value(), kRequired))
        _request.pathParams.push_back({name, RestServiceClient::ParameterToString(*value)});
    return *this;
}

template <class T>
RestCall& RestCall::Query(const std::string& name, const std::optional<T>& value, Need need) {
    if (Has(name, value.has_value(), need))
        _request.queryParams.push_back({name, RestServiceClient::ParameterToString(*value)});
    return *this;
}

template <class T>
RestCall& RestCall::Body(const std::string& name, const T& value, Need need) {
    if (Has(name, bool(value), need)) _request.postBody = *RestServiceClient::Serialize(value);
    return *this;
}

template <class Response, class... Values>
Engine::Task<Response> RestCall::Start(std::shared_ptr<const RestServiceClient> service, const Logger& logger,
                                       RestSlot<Response, Values>... slots) {
    return Engine::WorkerPool::Run(
        [call = std::move(*this), service = std::move(service), &logger, slots...] {
            Response response;
            const Engine::HttpReply reply = call.Send(*service, logger, response);
            const auto fill = [&](const auto& slot) {
                auto& value = response.*slot.value;
                if (reply.status != slot.status) return;
                if constexpr (std::is_same_v<decltype(value), std::optional<std::string>&>)
                    value = reply.body;
                else
                    value = service->Deserialize<std::remove_cvref_t<decltype(value)>>(reply);
            };
            (fill(slots), ...);
            return response;
        });
}

}  // namespace Slots
