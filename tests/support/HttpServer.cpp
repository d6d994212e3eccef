/*
 * Accepts connections on one thread and serves each on a thread of its own, which reads a single
 * request, hands it to the test's function and closes the socket. Threads wait for input in short
 * steps, so that they soon see the flag set by the destructor, which joins them all.
 */
#include "tests/support/HttpServer.h"

#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <stdexcept>

namespace Engine {
namespace {

constexpr auto kStep = std::chrono::milliseconds(10);  // the longest delay before the end is noticed

// Also true when the other side has hung up; recv then returns 0 and the caller stops.
bool HasInput(int socket) {
    pollfd waiting{socket, POLLIN, 0};
    return poll(&waiting, 1, int(kStep.count())) > 0;
}

}  // namespace

HttpServer::HttpServer(Answer answer) : _answer(std::move(answer)) {
    _socket = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    // The port is still 0 here, so the system picks a free one, and getsockname reads it back.
    if (bind(_socket, reinterpret_cast<sockaddr*>(&address), size) < 0 || listen(_socket, 64) < 0 ||
        getsockname(_socket, reinterpret_cast<sockaddr*>(&address), &size) < 0)
        throw std::runtime_error("no server on loopback");
    _port = ntohs(address.sin_port);
    _accepting = std::thread([this] { Accept(); });
}

HttpServer::~HttpServer() {
    _isEnding = true;
    // Must be joined first: this thread adds to _talks, which may be walked only when it can't
    // grow any more.
    _accepting.join();
    for (std::thread& talk : _talks) talk.join();
    close(_socket);
}

void HttpServer::Accept() {
    while (!_isEnding) {
        if (!HasInput(_socket)) continue;
        const int client = accept(_socket, nullptr, nullptr);
        if (client >= 0) _talks.emplace_back([this, client] { Talk(client); });
    }
}

void HttpServer::Talk(int socket) const {
    Request request;
    std::size_t missing = 1;  // at least 1 until the head is complete
    bool hasHead = false;
    char buffer[4096];
    while (missing > 0 && !_isEnding) {
        if (!HasInput(socket)) continue;
        const ssize_t count = recv(socket, buffer, sizeof buffer, 0);
        if (count <= 0) break;
        (hasHead ? request.body : request.text).append(buffer, count);
        if (!hasHead) {
            // Searches all text so far, as the blank line may arrive split between two reads.
            const std::size_t end = request.text.find("\r\n\r\n");
            if (end == std::string::npos) continue;
            hasHead = true;
            request.body = request.text.substr(end + 4);
            request.text.resize(end + 2);
        }
        const std::size_t length = request.text.find("Content-Length: ");
        const std::size_t size =
            length == std::string::npos ? 0 : std::stoul(request.text.substr(length + 16));
        // With a length of 10 and 4 bytes of body, 6 are missing. The minimum keeps the unsigned
        // result from wrapping if more bytes came than announced.
        missing = size - std::min(size, request.body.size());
    }
    // Something is still missing if the client left early or the server is ending; then nobody
    // answers.
    if (missing == 0) {
        Client client;
        client._server = this;
        client._socket = socket;
        _answer(request, client);
    }
    close(socket);
}

void HttpServer::Client::Send(std::string_view bytes) const {
    while (!bytes.empty()) {
        // May take only some of the bytes, hence the loop. MSG_NOSIGNAL prevents a SIGPIPE, which
        // would end the test program.
        const ssize_t count = send(_socket, bytes.data(), bytes.size(), MSG_NOSIGNAL);
        if (count <= 0) return;  // the client has disconnected
        bytes.remove_prefix(count);
    }
}

void HttpServer::Client::Reply(std::string_view status, std::string_view headers,
                               std::string_view body) const {
    // Each line in `headers` has to bring its own "\r\n"; the one added after them is the blank
    // line before the body.
    Send("HTTP/1.1 " + std::string(status) + "\r\nConnection: close\r\nContent-Length: " +
         std::to_string(body.size()) + "\r\n" + std::string(headers) + "\r\n" + std::string(body));
}

void HttpServer::Client::Pause(std::chrono::milliseconds time) const {
    // Rounds up to whole steps: 25 ms become three sleeps of 10.
    for (; time.count() > 0 && !_server->_isEnding; time -= kStep) std::this_thread::sleep_for(kStep);
}

}  // namespace Engine
