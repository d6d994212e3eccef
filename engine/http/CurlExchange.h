#pragma once

#include <mutex>
#include <vector>

#include "engine/http/HttpExchange.h"

namespace Engine {

// The network. It checks certificates and follows no redirects.
class CurlExchange : public HttpExchange {
public:
    CurlExchange() = default;
    CurlExchange(const CurlExchange&) = delete;
    ~CurlExchange() override;

    HttpReply Send(const HttpRequest& request) override;

private:
    class Lease;

    // Curl handles without work. A handle keeps its connections open for the next request.
    std::mutex _mutex;
    std::vector<void*> _idle;
};

}  // namespace Engine
