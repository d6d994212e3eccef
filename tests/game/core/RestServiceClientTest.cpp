/*
 * Sends requests from RestServiceClient to a local HttpServer and checks the request text, the
 * reported outcome and the log, then tests the static helpers without a server. Answer picks its
 * reaction by the path and otherwise echoes the request, so the reply body shows what really went
 * over the wire. Calls go through a worker thread because CallService throws on the main thread.
 */
#include "game/core/rest/RestServiceClient.h"

#include <gmock/gmock.h>

#include <sstream>

#include "game/core/Errors.h"
#include "game/core/logging/VexelTarget.h"
#include "tests/support/FinishedTask.h"
#include "tests/support/GameFolders.h"
#include "tests/support/HttpServer.h"

namespace Slots {
namespace {

using namespace std::chrono_literals;
using Engine::HttpReply;
using testing::HasSubstr;
using testing::Not;

// The echo is the request text, a "|" and the body, which lets tests check the body with
// ends_with. The token in the reply header gives LogsNoSecret something to find in a response too.
void Answer(const Engine::HttpServer::Request& request, const Engine::HttpServer::Client& client) {
    const auto asks = [&](const char* path) { return request.text.find(path) != std::string::npos; };
    if (asks("/moved")) return client.Reply("301 Moved Permanently", "Location: /echo\r\n", "[1, 2]");
    // Promises 100 bytes but sends two, so the reply stays incomplete.
    if (asks("/broken")) return client.Send("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\n[1");
    if (asks("/slow")) client.Pause(1h);
    client.Reply("200 OK", "Set-Token: sesame\r\n", request.text + "|" + request.body);
}

class RestServiceClientTest : public testing::Test {
protected:
    // The lambda holds client and request by reference, so both must live until the task has
    // finished; Finished is applied before Result for that reason.
    static HttpReply Call(RestServiceClient& client, const RestRequest& request) {
        return Engine::Finished(Engine::WorkerPool::Run([&] { return client.CallService(request); }))
            .Result();
    }
    HttpReply Call(const RestRequest& request) { return Call(_client, request); }

    // Must stay above _client, whose initializer asks it for the address; members are built in the
    // order of declaration.
    Engine::HttpServer _server{Answer};
    RestServiceClient _client{_server.Address() + "/api/", 100'000};
};

TEST_F(RestServiceClientTest, BuildsTheRequest) {
    RestRequest request{"/Person/{personId}/{other}"};
    // Escaping turns "{other}" inside the first value into %7Bother%7D, so it is not taken for the
    // second placeholder and replaced by "x".
    request.pathParams = {{"personId", "../a/{other}?b"}, {"other", "x"}};
    // The parameters keep this order in the address; they are not sorted by name.
    request.queryParams = {{"second", "2 3"}, {"first", "&"}};
    request.headerParams = {{"ApplicationToken", "sesame"}};
    std::string echo = Call(request).body;
    EXPECT_THAT(echo,
                HasSubstr("GET /api/Person/..%2Fa%2F%7Bother%7D%3Fb/x?second=2%203&first=%26 HTTP/1.1\r\n"));
    EXPECT_THAT(echo, HasSubstr("ApplicationToken: sesame\r\n"));
    EXPECT_THAT(echo, HasSubstr("User-Agent: Korvane.GeneratedClient\r\n"));

    // A path without a leading slash gives the same single slash after "api" as the one with it
    // above.
    request = {"echo", "PATCH"};
    // A text body goes out as application/json whatever contentType says; only the Bytes body
    // below uses contentType.
    request.postBody = "{}";
    request.contentType = "application/x-www-form-urlencoded";
    echo = Call(request).body;
    EXPECT_THAT(echo, HasSubstr("PATCH /api/echo HTTP/1.1"));
    EXPECT_THAT(echo, HasSubstr("Content-Type: application/json\r\n"));
    EXPECT_TRUE(echo.ends_with("|{}"));

    request.postBody = RestRequest::Bytes{"bytes"};
    request.contentType = "image/png";
    echo = Call(request).body;
    EXPECT_THAT(echo, HasSubstr("Content-Type: image/png\r\n"));
    EXPECT_TRUE(echo.ends_with("|bytes"));
}

TEST_F(RestServiceClientTest, ReportsWhatHappened) {
    // The redirect is not followed: status, Location and body come back as they are.
    const HttpReply moved = Call({"/moved"});
    EXPECT_EQ(moved.status, 301);
    EXPECT_EQ(moved.Header("Location"), "/echo");
    EXPECT_EQ(_client.Deserialize<std::vector<int>>(moved), (std::vector{1, 2}));

    const HttpReply broken = Call({"/broken"});
    EXPECT_EQ(broken.outcome, HttpReply::kFailed);
    // The status stays 0 although a 200 line had arrived, so outcome has to be checked first.
    EXPECT_EQ(broken.status, 0);
    // A client of its own with a short limit, which runs out long before the server's pause of an
    // hour.
    RestServiceClient hasty(_server.Address() + "/api/", 300);
    EXPECT_EQ(Call(hasty, {"/slow"}).outcome, HttpReply::kTimedOut);

    RestRequest smuggler{"/echo"};
    // The line break would start a second header, so the call fails instead of sending it.
    smuggler.headerParams = {{"ApplicationToken", "a\r\nPersonToken: b"}};
    EXPECT_EQ(Call(smuggler).outcome, HttpReply::kFailed);
}

TEST_F(RestServiceClientTest, LogsNoSecret) {
    // Joins the text of all messages, so one search covers the whole exchange.
    struct Notes : LogTarget {
        void Write(const LogEvent& logEvent) override { text += logEvent.message; }
        std::string text;
    };
    const auto notes = std::make_shared<Notes>();
    LoggingConfiguration configuration;
    configuration.AddTarget("notes", notes);
    configuration.AddRule(LogLevel::Trace, LogLevel::Fatal, "notes");
    configuration.Install();

    RestRequest request{"/Person/{id}", "POST"};
    // Path, query, header, form and body all carry the same word, so a single check at the end
    // covers them.
    request.pathParams = {{"id", "sesame"}};
    request.queryParams = {{"signature", "sesame"}};
    request.headerParams = {{"ApplicationToken", "sesame"}};
    request.formParams = {{"key", "sesame"}};
    request.postBody = "sesame";
    // Proves that the word did travel; without this, its absence from the log would mean little.
    EXPECT_THAT(Call(request).body, HasSubstr("sesame"));

    // Replaces the collecting configuration, so later tests don't go on writing into notes.
    LoggingConfiguration standard;
    standard.AddTarget("VexelTarget", std::make_shared<VexelTarget>());
    standard.AddRule(LogLevel::Warn, LogLevel::Fatal, "VexelTarget");
    standard.Install();
    EXPECT_THAT(notes->text, HasSubstr("Http Request Made: {"));
    EXPECT_THAT(notes->text, HasSubstr("Http Response Recieved: {"));
    // Header names may appear in the log, their values may not.
    EXPECT_THAT(notes->text, HasSubstr("ApplicationToken"));
    EXPECT_THAT(notes->text, Not(HasSubstr("sesame")));
}

TEST_F(RestServiceClientTest, TheMainThreadNeverWaitsForAReply) {
    EXPECT_THROW(_client.CallService({"/echo"}), std::logic_error);
    // The log of problems is shared, and other tests compare its whole content, so nothing from
    // the refused call may stay behind.
    Engine::LoggedProblems().clear();
}

TEST(RestServiceClient, ChoosesContentTypes) {
    using Client = RestServiceClient;
    EXPECT_EQ(Client::SelectHeaderContentType({}), std::nullopt);
    // JSON wins at any position and in any letter case, and comes back in lower case. "text/json"
    // doesn't count as JSON, so the next line gets the first entry.
    EXPECT_EQ(Client::SelectHeaderContentType({"text/plain", "APPLICATION/JSON"}), "application/json");
    EXPECT_EQ(Client::SelectHeaderContentType({"text/plain", "text/json"}), "text/plain");
    EXPECT_EQ(Client::SelectHeaderAccept({}), std::nullopt);
    EXPECT_EQ(Client::SelectHeaderAccept({"text/plain", "application/json"}), "application/json");
    // Without JSON, the accept header lists all types, where the content type takes only the
    // first.
    EXPECT_EQ(Client::SelectHeaderAccept({"text/plain", "text/json"}), "text/plain,text/json");
}

TEST(RestServiceClient, TurnsValuesIntoTextAndBack) {
    using Client = RestServiceClient;
    const Engine::Instant moment = std::chrono::sys_days(std::chrono::year(2020) / 1 / 2) + 3h + 4min + 5s;
    EXPECT_EQ(Client::ParameterToString(moment), "2020-01-02T03:04:05.0000000Z");
    EXPECT_EQ(Client::ParameterToString(std::vector{1, 2, 3}), "1,2,3");
    EXPECT_EQ(Client::ParameterToString("a,b"), "a,b");
    EXPECT_EQ(Client::ParameterToString(std::optional<int>()), "");
    // Each space becomes "%20", three characters for one.
    EXPECT_EQ(Client::UrlEncode(std::string(32767, ' ')).size(), 3 * 32767u);
    // The text is four bytes in UTF-8, since the last letter takes two: three bytes fill "Wm/D"
    // and the fourth gives "qw==".
    EXPECT_EQ(Client::Base64Encode("Zoë"), "Wm/Dqw==");
    EXPECT_EQ(Client::Base64Encode(""), "");

    std::istringstream stream("pixels");
    // A stream has no file name, and "photo" is not used as one, so a fixed text stands in.
    const Engine::HttpFile file = Client::ParameterToFile("photo", stream);
    EXPECT_EQ(file.fileName, "no_file_name_provided");
    EXPECT_EQ(file.content, "pixels");
    EXPECT_THROW(Client::ParameterToFile("photo", std::filesystem::path("/missing/file")),
                 std::runtime_error);

    // A null pointer gives no body at all, not the text "null".
    EXPECT_EQ(Client::Serialize(std::shared_ptr<int>()), std::nullopt);
    EXPECT_EQ(Client::Serialize(std::vector{1, 2}), "[1,2]");
    EXPECT_THROW(Client("", 1), ArgumentError);

    const Client client("http://quay.test", 1);
    HttpReply reply;
    reply.body = "\"text\"";
    // A string is handed over as received, with its quotes; other types are parsed, and this text
    // is no list.
    EXPECT_EQ(client.Deserialize<std::string>(reply), "\"text\"");
    EXPECT_THROW(client.Deserialize<std::vector<int>>(reply), std::runtime_error);
    reply.body = "";
    EXPECT_EQ(client.Deserialize<std::optional<int>>(reply), std::nullopt);
}

}  // namespace
}  // namespace Slots
