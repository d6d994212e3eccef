#pragma once

#include <atomic>
#include <chrono>
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace Engine {

// A small HTTP server on loopback. The test's own function answers each request, on a thread of its own, with
// whatever bytes it likes; then the connection closes. The server ends with the test.
class HttpServer {
public:
    struct Request {
        std::string text;  // the whole head, from "GET /path?query HTTP/1.1" on
        std::string body;
    };
    class Client {
    public:
        void Send(std::string_view bytes) const;
        void Reply(std::string_view status, std::string_view headers, std::string_view body) const;
        void Pause(std::chrono::milliseconds time) const;  // ends early with the server

    private:
        friend HttpServer;
        const HttpServer* _server;
        int _socket;
    };
    using Answer = std::function<void(const Request&, const Client&)>;

    explicit HttpServer(Answer answer);
    HttpServer(const HttpServer&) = delete;
    ~HttpServer();

    std::string Address() const { return "http://127.0.0.1:" + std::to_string(_port); }

private:
    void Accept();
    void Talk(int socket) const;

    Answer _answer;
    int _socket = -1, _port = 0;
    std::atomic<bool> _isEnding = false;
    std::vector<std::thread> _talks;
    std::thread _accepting;
};

}  // namespace Engine
