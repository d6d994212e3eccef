#pragma once

#include <exception>
#include <functional>
#include <initializer_list>
#include <memory>
#include <stdexcept>
#include <string>
#include <typeindex>

#include "game/backend/GSRequestRetry.h"
#include "game/core/json/LooseValue.h"
#include "services/backend/client/GSRequest.h"
#include "services/backend/client/GSResponse.h"

namespace Slots {

class IAuthorizationManager;
class IVexelSafeAsyncManager;
struct JsonSettings;

// Sends all requests to the backend:
//
//     GSUtils::SendGSRequest(LogEventRequest_ExitMachine().Set_MachineName(name),
//                            [](const Services::LogEventResponse* response) { ... });
//
// Only the main thread may call these functions. If game/backend/events has an operation for the request, use
// that instead.
namespace GSUtils {

// Has to be called before any request is sent.
void Initialize(std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
                std::shared_ptr<IAuthorizationManager> authorizationManager);

// Thrown by a callback that cannot read its reply. The request is then sent once more, because the backend
// repeats its answer, and the callback is called again. If it throws again, it is called a last time with
// null.
struct UnreadableReply : std::runtime_error {
    UnreadableReply() : runtime_error("The reply cannot be read.") {}
};

template <class Response>
using CallBack = std::function<void(const Response*)>;

// Sends the request with the player's tokens. `callBack` is called in a later frame, and only once unless it
// throws an `UnreadableReply`. It gets the reply, which may hold errors, or null if the request could not be
// sent. A failed request is first repeated as often as `requestRetry` allows.
template <class Request>
void SendGSRequest(const Request& request, CallBack<typename Request::Response> callBack = {},
                   std::shared_ptr<const GSRequestRetry> requestRetry = nullptr);

// A property set that the backend publishes for all players. If two attempts fail, the callback gets no data.
void GetPropertySet(const std::string& shortCode, const Services::GSData& requestData,
                    std::function<void(const Services::GSData&)> callback);

// These are told of all results. For a request that is not an event, the response is empty.
inline std::function<void(const Services::LogEventResponse&)> OnLogEventRequestSuccess;
inline std::function<void(const std::string&)> OnLogEventRequestFailure;

void RememberError(const std::string& errorMessage);  // keeps the last one, for screens that show it

// Whether the error means that the player should check the connection. Derived exceptions don't count.
bool IsConnectionException(const std::exception_ptr& exception);
// Lets other code add its own exceptions to these.
bool AddConnectionExceptions(std::initializer_list<std::type_index> exceptions);

// For the models of machines, in which "$type" names the class.
const JsonSettings& JsonSerializerSettings();

// Convert {"a": {"b": 1}} to {"a.b": 1}, and back.
Dictionary Flatten(const Dictionary& dictionary);
Dictionary UnFlatten(const Dictionary& dictionary);

// ---- Behind the templates ----

using RawCallBack = std::function<void(const Services::GSData* reply)>;
// Without a `manager`, the one that was passed to `Initialize` is used.
void SendRaw(std::shared_ptr<const Services::GSRequest> request, RawCallBack callBack,
             std::shared_ptr<const GSRequestRetry> requestRetry,
             std::shared_ptr<IAuthorizationManager> manager = nullptr);

template <class Request>
void SendGSRequest(const Request& request, CallBack<typename Request::Response> callBack,
                   std::shared_ptr<const GSRequestRetry> requestRetry) {
    const auto sent = std::make_shared<const Request>(request);
    SendRaw(
        sent,
        [sent, callBack = std::move(callBack)](const Services::GSData* reply) {
            if (!callBack) return;
            if (!reply) return callBack(nullptr);
            const auto response = sent->BuildResponse(*reply);
            callBack(&response);
        },
        std::move(requestRetry));
}

}  // namespace GSUtils
}  // namespace Slots
