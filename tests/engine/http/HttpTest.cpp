/*
 * Sends requests through Http::Start and checks the replies. The fixture's server gives back the
 * head and body that it got, so a test reads from the reply what was really sent; certain paths
 * make the server break off, talk nonsense or stall. HttpTest::Send puts the server's address
 * before a url that begins with a slash, leaves other urls alone, and returns the finished reply.
 * Where a test needs another behaviour, it brings its own server or service.
 */
#include "engine/http/Http.h"

#include <gmock/gmock.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>

#include "engine/tasks/WorkerPool.h"
#include "tests/support/FinishedTask.h"
#include "tests/support/GameFolders.h"
#include "tests/support/HttpServer.h"

namespace Engine {
namespace {

using namespace std::chrono_literals;
using testing::HasSubstr;

// The service sends the request back, and misbehaves at certain addresses.
void Answer(const HttpServer::Request& request, const HttpServer::Client& client) {
    // Looks through the whole text of the request, so a path may carry a query, and the first
    // match below decides. "/echo" matches none and reaches the last line.
    const auto asks = [&](const char* path) { return request.text.find(path) != std::string::npos; };
    if (asks("/moved")) return client.Reply("301 Moved Permanently", "Location: /echo\r\n", "gone");
    if (asks("/cookies"))
        return client.Reply("404 Not Found", "Set-Cookie: a\r\nX: 1\r\nset-cookie: b\r\n", "");
    if (asks("/cut")) return client.Send("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this");
    if (asks("/garbage")) return client.Send("what is this?\r\n\r\n");
    if (asks("/close")) return;
    if (asks("/slow")) client.Pause(1h);
    if (asks("/stalls")) {
        client.Send("HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\nonly this");
        client.Pause(1h);
    }
    client.Reply("200 Fine", "", request.text + "|" + request.body);
}

class HttpTest : public testing::Test {
protected:
    HttpReply Send(HttpRequest request) {
        if (request.url.starts_with('/')) request.url = _server.Address() + request.url;
        return Finished(Http::Start(std::move(request))).Result();
    }

    GameFolders _folders;
    HttpServer _server{Answer};
};

TEST_F(HttpTest, SendsWhatTheRequestSays) {
    HttpRequest request;
    request.url = "/echo?first=1";
    // The url already has a query, so these fields are joined to it with "&", in the given order
    // and not sorted: b stays before a. The "ü" is escaped as its two UTF-8 bytes, C3 BC.
    request.query = {{"b", "2 & 3"}, {"a", "ü"}};
    request.headers = {{"Token", "secret"}, {"Empty", ""}};
    HttpReply reply = Send(request);
    EXPECT_EQ(reply.status, 200);
    EXPECT_EQ(reply.statusText, "Fine");
    EXPECT_THAT(reply.body, HasSubstr("GET /echo?first=1&b=2%20%26%203&a=%C3%BC HTTP/1.1"));
    EXPECT_THAT(reply.body, HasSubstr("Token: secret\r\n"));
    EXPECT_THAT(reply.body, HasSubstr("Empty:\r\n"));

    request.method = "PATCH";
    // The length is given because a plain literal would end at the zero byte. The body has to go
    // out by its size, all 3 bytes of it.
    request.body = std::string("{\0}", 3);
    request.contentType = "application/json";
    reply = Send(request);
    EXPECT_THAT(reply.body, HasSubstr("PATCH /echo"));
    EXPECT_THAT(reply.body, HasSubstr("Content-Type: application/json\r\n"));
    EXPECT_TRUE(reply.body.ends_with(std::string("|{\0}", 4)));

    request = {"POST", "/echo"};
    reply = Send(request);
    EXPECT_THAT(reply.body, HasSubstr("Content-Length: 0\r\n"));
    EXPECT_EQ(reply.body.find("Content-Type"), std::string::npos);

    request.form = {{"name", "a&b"}, {"age", "3"}};
    EXPECT_THAT(Send(request).body, HasSubstr("|name=a%26b&age=3"));

    // With a file, the same form goes out as multipart, where values are not escaped: "a&b"
    // instead of "a%26b".
    request.files = {{"photo", "me.png", "image/png", "pixels"}};
    reply = Send(request);
    EXPECT_THAT(reply.body, HasSubstr("multipart/form-data"));
    EXPECT_THAT(reply.body, HasSubstr("name=\"name\"\r\n\r\na&b\r\n"));
    EXPECT_THAT(
        reply.body,
        HasSubstr("name=\"photo\"; filename=\"me.png\"\r\nContent-Type: image/png\r\n\r\npixels\r\n"));
}

TEST_F(HttpTest, ErrorsAndRedirectsAreAnswers) {
    // The redirect is handed back, not followed; following it to /echo would bring status 200.
    const HttpReply moved = Send({"GET", "/moved"});
    EXPECT_EQ(moved.status, 301);
    EXPECT_EQ(moved.Header("location"), "/echo");
    EXPECT_EQ(moved.body, "gone");

    const HttpReply missing = Send({"GET", "/cookies"});
    EXPECT_EQ(missing.status, 404);
    EXPECT_EQ(missing.statusText, "Not Found");
    // The server spells the name in two ways; both values are found and joined.
    EXPECT_EQ(missing.Header("Set-Cookie"), "a,b");
    EXPECT_EQ(missing.headers.size(), 4u);
}

TEST_F(HttpTest, WhatDoesNotCompleteIsReported) {
    const std::string nobody = HttpServer(Answer).Address();  // this server has already ended
    const struct {
        std::string url;
        HttpReply::Outcome outcome;
    } cases[] = {
        {"/cut", HttpReply::kFailed},
        {"/garbage", HttpReply::kFailed},
        {"/close", HttpReply::kFailed},
        {"/slow", HttpReply::kTimedOut},
        {"/stalls", HttpReply::kTimedOut},
        {nobody, HttpReply::kFailed},
        {"not an url", HttpReply::kFailed},
        {"file:///etc/hostname", HttpReply::kFailed},
        {"ftp://127.0.0.1/x", HttpReply::kFailed},
    };
    for (const auto& [url, outcome] : cases) {
        HttpRequest request{"GET", url};
        // Only the cases that are meant to time out get a short limit. On a busy machine it could
        // otherwise strike before the expected failure does.
        if (outcome == HttpReply::kTimedOut) request.timeOut = 300ms;
        const HttpReply reply = Send(request);
        EXPECT_EQ(reply.outcome, outcome) << url;
        EXPECT_FALSE(reply.error.empty()) << url;
        // The server does send status 200 and 9 of 100 bytes for "/cut" and "/stalls", yet none of
        // it may show, lest a caller take a part for the whole.
        EXPECT_EQ(reply.status, 0) << url;
        EXPECT_TRUE(reply.body.empty()) << url;
    }
}

// A server with a certificate that it has signed itself; the openssl command runs it.
TEST_F(HttpTest, ACertificateThatNobodyVouchesForIsRefused) {
    std::filesystem::create_directories(_folders.Path());
    const std::string files = " -keyout " + (_folders.Path() / "key").string() + " -out " +
                              (_folders.Path() / "certificate").string();
    ASSERT_EQ(std::system(
                  ("openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:P-256 -nodes -subj /CN=127.0.0.1"
                   " -addext subjectAltName=IP:127.0.0.1" +
                   files + " 2>/dev/null")
                      .c_str()),
              0);
    // Port 0 lets the system choose a free one. The server ends by itself after one connection,
    // which pclose waits for, and timeout ends it if none comes.
    const std::string server = "exec timeout 100 openssl s_server -accept 127.0.0.1:0 -naccept 1 -www -key " +
                               (_folders.Path() / "key").string() + " -cert " +
                               (_folders.Path() / "certificate").string() + " 2>/dev/null";
    FILE* const output = popen(server.c_str(), "r");
    std::string port;  // read from a line such as "ACCEPT 127.0.0.1:37689"
    // read returns whatever is there, whereas fread would go on waiting to fill the buffer while
    // the server runs. A count of 0 means that the server has ended without naming its port.
    for (char buffer[256]; port.find(':') == port.npos;) {
        const ssize_t count = read(fileno(output), buffer, sizeof buffer);
        ASSERT_GT(count, 0);
        port.append(buffer, count);
    }
    port = std::to_string(std::stoi(port.substr(port.find(':') + 1)));
    const HttpReply reply = Send({"GET", "https://127.0.0.1:" + port + "/"});
    EXPECT_EQ(reply.outcome, HttpReply::kFailed);
    EXPECT_THAT(reply.error, HasSubstr("certificate"));
    pclose(output);
}

TEST_F(HttpTest, ALineBreakCannotSmuggleInAHeader) {
    // A break in the value or in the name has to fail the request. Sent as it is, "Admin: yes"
    // would count as a header of its own.
    for (const HttpField& header : {HttpField{"Token", "a\r\nAdmin: yes"}, {"To\nken", "a"}}) {
        HttpRequest request{"GET", "/echo"};
        request.headers = {header};
        EXPECT_EQ(Send(request).outcome, HttpReply::kFailed);
    }
}

TEST_F(HttpTest, RequestsRunSideBySide) {
    // Declared before the server, whose answers use it, so that it outlives them.
    std::atomic<int> here = 0;
    HttpServer server([&](const auto&, const HttpServer::Client& client) {
        for (++here; here < 8;) client.Pause(10ms);  // each request waits for all others
        client.Reply("200 OK", "", "met");
    });
    std::vector<Task<HttpReply>> tasks;
    // If the requests ran one after another, the first would wait for the eighth until its time is
    // up.
    for (int i = 0; i < 8; ++i) {
        HttpRequest request{"GET", server.Address()};
        request.timeOut = 100s;
        tasks.push_back(Http::Start(request));
    }
    for (const Task<HttpReply>& task : tasks) EXPECT_EQ(Finished(task).Result().body, "met");
}

TEST_F(HttpTest, ShowsProgress) {
    const auto progress = std::make_shared<std::atomic<float>>(0);
    HttpServer server([&](const auto&, const HttpServer::Client& client) {
        client.Send("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\nhalf");
        // 4 of 8 bytes make 0.5. The second half is held back until the client shows that, but for
        // 100 s at most, so that missing progress cannot hang the test.
        for (int i = 0; i < 10000 && *progress != 0.5f; ++i) client.Pause(10ms);
        client.Send("half");
    });
    HttpRequest request{"GET", server.Address()};
    request.progress = progress;
    EXPECT_EQ(Send(request).body, "halfhalf");
    EXPECT_EQ(*progress, 1);
}

TEST_F(HttpTest, AFolderMayStandForAServer) {
    // The folder's name really contains "%41". If FileUrl left the percent sign unescaped, the url
    // would lead to "my quayA".
    Files::Persistent().Write("my quay%41/manifest.json", "{}");
    HttpRequest request{"GET", FileUrl(Files::Persistent().PathOf("my quay%41")) + "/manifest.json"};
    request.mayReadFiles = true;
    EXPECT_EQ(Send(request).status, 200);
    EXPECT_EQ(Send(request).body, "{}");
    request.url += "x";
    EXPECT_EQ(Send(request).status, 404);
}

TEST_F(HttpTest, AServiceOnThisMachineAnswersInPlaceOfTheNetwork) {
    struct Service : HttpExchange {
        explicit Service(int status) : status(status) {}
        HttpReply Send(const HttpRequest&) override {
            HttpReply reply;
            reply.status = status;
            return reply;
        }
        int status;
    };
    Http::Serve("https://quay.test/", std::make_shared<Service>(201));
    Http::Serve("https://quay.test/spins/", std::make_shared<Service>(202));
    EXPECT_EQ(Send({"GET", "https://quay.test/math"}).status, 201);
    // Both addresses are the beginning of this one. The service at "/spins/" answers until it is
    // taken away below; then the other one does.
    EXPECT_EQ(Send({"GET", "https://quay.test/spins/1"}).status, 202);
    EXPECT_EQ(Send({"GET", "/echo"}).status, 200);
    Http::Serve("https://quay.test/spins/", nullptr);
    EXPECT_EQ(Send({"GET", "https://quay.test/spins/1"}).status, 201);
    Http::Serve("https://quay.test/", nullptr);
}

TEST_F(HttpTest, EscapesAndUnescapes) {
    const std::string text = "a b/ü%+~_-.";
    EXPECT_EQ(EscapeUrl(text), "a%20b%2F%C3%BC%25%2B~_-.");
    EXPECT_EQ(UnescapeUrl(EscapeUrl(text)), text);
    // A percent sign without two hex digits behind it stays as it is.
    EXPECT_EQ(UnescapeUrl("100%,%2,%zz"), "100%,%2,%zz");
}

}  // namespace
}  // namespace Engine
