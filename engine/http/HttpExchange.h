#pragma once

#include <atomic>
#include <chrono>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

struct HttpField {
    std::string name, value;
};

// A file in the body of a request.
struct HttpFile {
    std::string name, fileName, contentType, content;
};

struct HttpRequest {
    std::string method = "GET";
    std::string url;
    std::vector<HttpField> query{};  // is escaped and added to the address, in this order
    std::vector<HttpField> headers{};
    std::vector<HttpField> form{};
    std::vector<HttpFile> files{};
    std::optional<std::string> body{};  // instead of form and files
    std::string contentType{};          // of that body

    std::chrono::milliseconds timeOut{0};  // for the whole exchange; 0: as long as something arrives
    bool mayReadFiles = false;             // of this machine, by a "file:" address
    std::shared_ptr<std::atomic<float>> progress{};  // goes from 0 to 1 as the reply arrives
};

// What came back. An error status is an answer like any other; an exchange that did not complete has no
// status, headers or body.
struct HttpReply {
    enum Outcome { kCompleted, kTimedOut, kAborted, kFailed };

    Outcome outcome = kCompleted;
    std::string error{};  // why it did not complete
    int status = 0;
    std::string statusText{};
    std::vector<HttpField> headers{};  // a repeated name is listed once, its values joined by ","
    std::string body{};

    bool IsSuccess() const { return status >= 200 && status < 300; }
    std::string Header(std::string_view name) const;  // in any case of letters; empty if there is none
};

// Answers requests: the network, or a service on this machine in its place. Several workers may ask at once.
// Failures are reported in the reply, never thrown.
class HttpExchange {
public:
    virtual ~HttpExchange() = default;
    virtual HttpReply Send(const HttpRequest& request) = 0;
};

// Percent-encodes everything but letters, digits and "-._~", and decodes it.
std::string EscapeUrl(std::string_view text);
std::string UnescapeUrl(std::string_view text);
std::string Escaped(const std::vector<HttpField>& fields);  // "name=value&name=value"
std::string FileUrl(const std::filesystem::path& path);     // "file:///games/my%20quay"

}  // namespace Engine
