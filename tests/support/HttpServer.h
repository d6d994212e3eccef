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

// A small HTTP server on the loopback interface. For each request, the test's own function runs on a separate
// thread and can answer with any bytes. Then the connection is closed. The server ends with the test.
class HttpServer {
public:
    struct Request {
        std::string text;  // the complete head, starting with "GET /path?query HTTP/1.1"
        std::string body;
    };
    class Client {
    public:
        void Send(std::string_view bytes) const;
        void Reply(std::string_view status, std::string_view headers, std::string_view body) const;
        void Pause(std::chrono::milliseconds time) const;  // ends early if the server does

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
