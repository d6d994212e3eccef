/*
 * Collects the parameters of one service call and sends it. The constructor sets up the request,
 * and the parameter methods extend it once Has has checked them. Start then runs Send on a worker,
 * where a failure becomes an exception that fails the task. Otherwise Send fills the common
 * members of the response, and Start fills the slots that match the status.
 */
#include "game/core/rest/RestCall.h"

#include "game/core/json/MaskTokens.h"

namespace Slots {
namespace {

// For the log: only the reply, because the request has tokens in its headers. Tokens in the reply are masked.
std::string ReplyText(const Engine::HttpReply& reply) {
    boost::json::object headers;
    for (const auto& [name, value] : reply.headers) headers[name] = value;
    boost::system::error_code isNoJson;
    boost::json::value body = boost::json::parse(reply.body, isNoJson);
    // A body that is not JSON, such as an HTML page, is shown as one string.
    if (isNoJson) body = boost::json::string(reply.body);
    boost::json::value shown{{"StatusCode", reply.status},
                             {"StatusDescription", reply.statusText},
                             {"Headers", std::move(headers)},
                             {"Content", std::move(body)}};
    // Has to happen before the text is made, because it works on the JSON value, and the text goes
    // into the log and into exceptions.
    MaskTokens(shown);
    return JsonText(shown, true);
}

}  // namespace

RestCall::RestCall(std::string operation, std::string method, std::string path)
    : _operation(std::move(operation)), _request{std::move(path), std::move(method)} {
    if (_request.method == "DELETE") return;  // no body comes back
    _request.headerParams.push_back(
        {"Accept", *RestServiceClient::SelectHeaderAccept({"text/plain", "application/json", "text/json"})});
}

bool RestCall::Has(const std::string& name, bool isGiven, Need need) const {
    if (!isGiven && need == kRequired)
        throw std::runtime_error("Missing required parameter '" + name + "' when calling " + _operation);
    return isGiven;
}

RestCall& RestCall::Token(const std::string& name, const TokenProvider& token, Need need) {
    if (!Has(name, bool(token), need)) return *this;
    std::string header = name;
    // "applicationToken" is sent as the header "ApplicationToken", while the error for a missing
    // one keeps the name as given.
    header[0] = char(std::toupper(header[0]));
    // The provider is called while the call is being put together, so the thread that adds the
    // token is the one that may wait, not the worker of Start.
    _request.headerParams.push_back({std::move(header), token()});
    return *this;
}

Engine::HttpReply RestCall::Send(const RestServiceClient& service, const Logger& logger,
                                 IRestServiceResponse& response) const {
    Engine::HttpReply reply = service.CallService(_request);
    if (reply.outcome != Engine::HttpReply::kCompleted) throw std::runtime_error(reply.error);
    if (reply.status == 0)
        throw std::runtime_error("Got a status code of 0 calling " + _operation + ". " + ReplyText(reply));
    // A 404 is logged and still returned as a reply, whereas a 503 is logged and then thrown.
    if (reply.status >= 400) {
        const std::string shown = ReplyText(reply);
        logger.Warn(_operation + " was refused. " + shown);
        if (reply.status >= 500) throw std::runtime_error("Error calling " + _operation + ". " + shown);
    }

    // Reached only for usable replies, so `response` stays untouched when an error above is
    // thrown.
    response.StatusCode = reply.status;
    for (const auto& [name, value] : reply.headers) response.Headers[name] = value;
    response.RawHttpResponseBody = reply.body;
    return reply;
}

}  // namespace Slots
