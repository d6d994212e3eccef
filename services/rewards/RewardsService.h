#pragma once

#include <filesystem>
#include <mutex>
#include <optional>

#include "engine/http/HttpExchange.h"
#include "services/backend/Errand.h"
#include "services/backend/Fault.h"

namespace Services {

// The service where bucks are spent. Answers JSON requests for the offers, a purchase and the history, and
// serves the pictures of content/backend/pictures as "ADDRESS/pictures/NAME.png". The balances are kept by
// the backend.
class RewardsService : public Engine::HttpExchange {
public:
    RewardsService(const std::string& address, std::filesystem::path pictures, ErrandRunner backend);

    Engine::HttpReply Send(const Engine::HttpRequest& request) override;

    void SetFault(Fault fault);  // for the next answer that is no picture

private:
    Engine::HttpReply Picture(std::string_view name) const;
    Engine::HttpReply Answer(const std::string& body) const;
    std::optional<Fault> TakeFault();

    const std::string _picturesAddress;
    const std::filesystem::path _pictures;
    const ErrandRunner _backend;
    std::mutex _faultMutex;
    std::optional<Fault> _fault;
};

}  // namespace Services
