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

// The way of every request to the backend, and back:
//
//     GSUtils::SendGSRequest(LogEventRequest_ExitMachine().Set_MachineName(name),
//                            [](const Services::LogEventResponse* response) { ... });
//
// On the main thread alone. Requests for which game/backend/events has an operation are better sent by that.
namespace GSUtils {

// From here on requests can be sent.
void Initialize(std::shared_ptr<IVexelSafeAsyncManager> asyncManager,
                std::shared_ptr<IAuthorizationManager> authorizationManager);

// Thrown by a callback that cannot read its reply. The request is then sent once more, as the backend repeats
// its answer, and the callback is called again. If it throws at that reply, too, it gets none.
struct UnreadableReply : std::runtime_error {
    UnreadableReply() : runtime_error("The reply cannot be read.") {}
};

template <class Response>
using CallBack = std::function<void(const Response*)>;

// Sends it with the tokens of the player. `callBack` is called in a later frame, and only once unless it
// throws an `UnreadableReply`: with the reply, which may tell errors, or with none if the request could not
// be sent. Before that, a failed request is sent again as often as `requestRetry` allows.
template <class Request>
void SendGSRequest(const Request& request, CallBack<typename Request::Response> callBack = {},
                   std::shared_ptr<const GSRequestRetry> requestRetry = nullptr);

// What the backend publishes under this name for all players; none if it fails twice.
void GetPropertySet(const std::string& shortCode, const Services::GSData& requestData,
                    std::function<void(const Services::GSData&)> callback);

// Who keeps a record of all answers. One that is no event's is handed on empty.
inline std::function<void(const Services::LogEventResponse&)> OnLogEventRequestSuccess;
inline std::function<void(const std::string&)> OnLogEventRequestFailure;

void RememberError(const std::string& errorMessage);  // the last one, for screens that show it

// Whether the player should look after the connection: for exactly these errors, not for those derived.
bool IsConnectionException(const std::exception_ptr& exception);
// For those who have such errors of their own, beside these.
bool AddConnectionExceptions(std::initializer_list<std::type_index> exceptions);

const JsonSettings& JsonSerializerSettings();  // for the models of machines, whose members name their class

// {"a": {"b": 1}} as {"a.b": 1}, and back.
Dictionary Flatten(const Dictionary& dictionary);
Dictionary UnFlatten(const Dictionary& dictionary);

// ---- Behind the templates ----

using RawCallBack = std::function<void(const Services::GSData* reply)>;
void SendRaw(std::shared_ptr<const Services::GSRequest> request, RawCallBack callBack,
             std::shared_ptr<const GSRequestRetry> requestRetry,
             std::shared_ptr<IAuthorizationManager> manager = nullptr);  // null for that of `Initialize`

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
