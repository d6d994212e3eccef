/*
 * Builds, sends and logs HTTP requests, and turns parameters and files into the form that a
 * request carries. `CallService` hands each request to `PrepareRequest`, which fills in the path
 * and picks the body, then waits in `Send` and returns the reply without looking at its status.
 * The log gets copies in which values are masked, made by the helpers at the top. After
 * construction nothing here changes the client's fields, and the static functions use no state of
 * the client at all.
 */
#include "game/core/rest/RestServiceClient.h"

#include <boost/algorithm/string/join.hpp>
#include <boost/algorithm/string/predicate.hpp>

#include <fstream>
#include <iterator>

#include "engine/http/Http.h"
#include "engine/storage/Cryptography.h"
#include "game/core/Errors.h"
#include "game/core/logging/Logger.h"

namespace Slots {
namespace {

const Logger restLogger("RestServiceClient");

constexpr const char* kMask = "***";  // hides parameters, headers and bodies, which carry tokens and keys
constexpr const char* kJson = "application/json";

// Keeps the names and replaces the values. Since an object holds a name once, two fields named
// "id" appear as one entry.
boost::json::object Masked(const std::vector<Engine::HttpField>& fields) {
    boost::json::object masked;
    for (const Engine::HttpField& field : fields) masked[field.name] = kMask;
    return masked;
}

// Shows the path as the template with its braces, before `PrepareRequest` fills it in, so the
// values of path parameters stay out of the log. A body is shown as masked if the variant holds a
// text or bytes, even empty ones. Files are left out.
std::string Shown(const RestRequest& request, const std::string& basePath) {
    return JsonText({{"method", request.method},
                     {"address", basePath},
                     {"path", request.path},
                     {"pathParams", Masked(request.pathParams)},
                     {"queryParams", Masked(request.queryParams)},
                     {"headerParams", Masked(request.headerParams)},
                     {"formParams", Masked(request.formParams)},
                     {"body", request.postBody.index() ? kMask : ""}},
                    true);
}

std::string Shown(const Engine::HttpReply& reply) {
    return JsonText({{"status", reply.status},
                     {"statusText", reply.statusText},
                     {"error", reply.error},
                     {"headers", Masked(reply.headers)},
                     {"body", reply.body.empty() ? "" : kMask}},
                    true);
}

// Compares whole entries without regard to case: "Application/JSON" counts, but "application/json;
// charset=utf-8" does not.
bool HasJson(const std::vector<std::string>& types) {
    return std::ranges::any_of(types, [](const std::string& type) { return boost::iequals(type, kJson); });
}

}  // namespace

RestServiceClient::RestServiceClient(std::string basePath, int timeOut, std::string userAgent,
                                     const JsonSettings& jsonSerializerSettings)
    : _basePath(std::move(basePath)),
      _timeOut(timeOut),
      _userAgent(std::move(userAgent)),
      _jsonSerializerSettings(jsonSerializerSettings) {
    if (_basePath.empty()) throw ArgumentError("basePath cannot be empty");
    // `PrepareRequest` puts the slash between address and path, so one at the end would be
    // doubled. Just one is removed.
    if (_basePath.ends_with('/')) _basePath.pop_back();
}

// ---- Requests ----

Engine::HttpReply RestServiceClient::CallService(const RestRequest& request) const {
    // The level is tested first because `Shown` builds its whole text before `Info` is called.
    if (restLogger.IsEnabled(LogLevel::Info))
        restLogger.Info("Http Request Made: " + Shown(request, _basePath));
    Engine::HttpReply reply = Engine::Http::Send(PrepareRequest(request));
    if (restLogger.IsEnabled(LogLevel::Info)) restLogger.Info("Http Response Recieved: " + Shown(reply));
    return reply;
}

Engine::HttpRequest RestServiceClient::PrepareRequest(const RestRequest& request) const {
    std::string path = request.path;
    // Replaces the first place where a name stands in braces: with personId = 7,
    // "/Person/{personId}/Lineage" becomes "/Person/7/Lineage". A parameter that the path does not
    // mention is skipped, and braces without a parameter stay in the path. Only the value is
    // escaped, so the path's own slashes survive.
    for (const auto& [name, value] : request.pathParams) {
        const std::string segment = "{" + name + "}";
        const std::size_t at = path.find(segment);
        if (at != path.npos) path.replace(at, segment.size(), UrlEncode(value));
    }

    Engine::HttpRequest prepared;
    prepared.method = request.method;
    // The base has lost its final slash in the constructor, so "Person" and "/Person" lead to the
    // same address. An empty path gives the base with a slash.
    prepared.url = _basePath + (path.starts_with('/') ? "" : "/") + path;
    prepared.timeOut = _timeOut;
    prepared.headers = request.headerParams;
    // Added behind the request's own headers, which are kept as they are.
    prepared.headers.push_back({"User-Agent", _userAgent});
    prepared.query = request.queryParams;
    prepared.form = request.formParams;
    prepared.files = request.fileParams;
    // A request without a body matches neither branch, so body and content type keep their
    // defaults. `contentType` of the request is ignored for text.
    if (const auto* text = std::get_if<std::string>(&request.postBody)) {
        prepared.body = *text;
        prepared.contentType = kJson;
    } else if (const auto* bytes = std::get_if<RestRequest::Bytes>(&request.postBody)) {
        prepared.body = bytes->content;
        prepared.contentType = request.contentType;
    }
    return prepared;
}

std::optional<std::string> RestServiceClient::SelectHeaderContentType(
    const std::vector<std::string>& contentTypes) {
    if (contentTypes.empty()) return std::nullopt;
    // A body has one type, so without JSON the first entry wins: "text/xml" from "text/xml" and
    // "text/plain".
    return HasJson(contentTypes) ? kJson : contentTypes.front();
}

std::optional<std::string> RestServiceClient::SelectHeaderAccept(const std::vector<std::string>& accepts) {
    if (accepts.empty()) return std::nullopt;
    // Unlike a content type, this header may name several types: without JSON the same two give
    // "text/xml,text/plain".
    return HasJson(accepts) ? kJson : boost::algorithm::join(accepts, ",");
}

// ---- Values as text ----

std::string RestServiceClient::ParameterToString(const TextValue& value) {
    // Both kinds of time need the round-trip format; other values are written with an empty
    // format.
    const bool isMoment = std::holds_alternative<Engine::Instant>(value.Get()) ||
                          std::holds_alternative<LocalTime>(value.Get());
    return ToText(value, isMoment ? ISO8601_DATETIME_FORMAT : std::string_view());
}

std::string RestServiceClient::Base64Encode(std::string_view text) { return Engine::Base64(text); }

Engine::HttpFile RestServiceClient::ParameterToFile(std::string name, const std::filesystem::path& file) {
    // Binary mode keeps the bytes as they are on platforms that would otherwise convert line ends.
    std::ifstream stream(file, std::ios::binary);
    if (!stream) throw std::runtime_error("cannot read " + file.string());
    Engine::HttpFile parameter = ParameterToFile(std::move(name), stream);
    // Replaces the placeholder name that the stream overload sets, and drops the folders:
    // "logs/day.txt" is sent as "day.txt".
    parameter.fileName = file.filename();
    return parameter;
}

Engine::HttpFile RestServiceClient::ParameterToFile(std::string name, std::istream& stream) {
    return {std::move(name), "no_file_name_provided", "", ReadAsBytes(stream)};
}

// Reads from the stream's current position to its end, white space included. Nothing left to read
// gives an empty string.
std::string RestServiceClient::ReadAsBytes(std::istream& input) {
    return {std::istreambuf_iterator<char>(input), {}};
}

}  // namespace Slots
