#pragma once

#include <concepts>
#include <filesystem>
#include <istream>
#include <optional>
#include <ranges>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "engine/http/HttpExchange.h"
#include "game/core/json/Record.h"
#include "game/core/text/Format.h"

namespace Slots {

// A request of one of the generated operations.
struct RestRequest {
    using Parameters = std::vector<Engine::HttpField>;
    struct Bytes {
        std::string content;
    };

    std::string path;  // below the service's address: "/Person/{personId}/Lineage"
    std::string method = "GET";
    Parameters queryParams{};
    std::variant<std::monostate, std::string, Bytes> postBody{};  // a plain text is sent as JSON
    Parameters headerParams{};
    Parameters formParams{};
    std::vector<Engine::HttpFile> fileParams{};
    Parameters pathParams{};    // fill in the names in braces
    std::string contentType{};  // used for `Bytes` only
};

// The transport of the generated clients for the maker's services. It turns parameters and bodies into text
// and back.
class RestServiceClient {
public:
    static constexpr std::string_view ISO8601_DATETIME_FORMAT = "o";
    static constexpr const char* DEFAULT_USER_AGENT = "Korvane.GeneratedClient";

    // `timeOut` is in milliseconds.
    RestServiceClient(std::string basePath, int timeOut, std::string userAgent = DEFAULT_USER_AGENT,
                      const JsonSettings& jsonSerializerSettings = {});

    // Blocks until the reply is there, so only workers may call it. Transport errors are reported in the
    // reply, and redirects are not followed.
    Engine::HttpReply CallService(const RestRequest& request) const;
    Engine::HttpRequest PrepareRequest(const RestRequest& request) const;

    // Prefers JSON if the list has it. Empty for an empty list.
    static std::optional<std::string> SelectHeaderContentType(const std::vector<std::string>& contentTypes);
    static std::optional<std::string> SelectHeaderAccept(const std::vector<std::string>& accepts);

    // ---- Values as text ----

    // A moment becomes "2020-01-02T03:04:05.0000000Z", a list "1,2,3", and an absent value "".
    static std::string ParameterToString(const TextValue& value);
    template <class T>
    static std::string ParameterToString(const std::optional<T>& value);
    template <std::ranges::range List>
        requires(!std::convertible_to<List, std::string_view>)
    static std::string ParameterToString(const List& list);

    static std::string UrlEncode(std::string_view input) { return Engine::EscapeUrl(input); }
    static std::string EscapeString(std::string_view str) { return UrlEncode(str); }
    static std::string Base64Encode(std::string_view text);

    static Engine::HttpFile ParameterToFile(std::string name, const std::filesystem::path& file);
    static Engine::HttpFile ParameterToFile(std::string name, std::istream& stream);
    static std::string ReadAsBytes(std::istream& input);

    // ---- Bodies: errors in reading or writing are thrown as `std::runtime_error` ----

    template <class T>
    static std::optional<std::string> Serialize(const T& obj);  // empty for null

    // With `std::string` the body is returned unchanged; any other type is read from JSON. An empty body
    // gives a default value.
    template <class T>
    T Deserialize(const Engine::HttpReply& response) const;

private:
    std::string _basePath;
    std::chrono::milliseconds _timeOut;
    std::string _userAgent;
    JsonSettings _jsonSerializerSettings;
};

// ---- Templates ----

template <class T>
std::string RestServiceClient::ParameterToString(const std::optional<T>& value) {
    return value ? ParameterToString(*value) : std::string();
}

template <std::ranges::range List>
    requires(!std::convertible_to<List, std::string_view>)
std::string RestServiceClient::ParameterToString(const List& list) {
    std::string joined;
    bool isFirst = true;
    for (const auto& item : list) joined += (std::exchange(isFirst, false) ? "" : ",") + ToText(item);
    return joined;
}

template <class T>
std::optional<std::string> RestServiceClient::Serialize(const T& obj) try {
    if constexpr (std::equality_comparable_with<T, std::nullptr_t>)
        if (obj == nullptr) return std::nullopt;
    return ToJson(obj, {.indented = false});
} catch (const std::exception& failure) {
    throw std::runtime_error(failure.what());
}

template <class T>
T RestServiceClient::Deserialize(const Engine::HttpReply& response) const try {
    if constexpr (std::same_as<T, std::string>)
        return response.body;
    else
        return response.body.empty() ? T() : FromJson<T>(response.body, _jsonSerializerSettings);
} catch (const std::exception& failure) {
    throw std::runtime_error(failure.what());
}

}  // namespace Slots
