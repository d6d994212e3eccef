#pragma once

#include <chrono>
#include <filesystem>
#include <memory>
#include <mutex>
#include <string>

#include <boost/json/object.hpp>

#include "engine/http/HttpExchange.h"
#include "services/backend/Errand.h"
#include "services/identity/TokenMint.h"

namespace Services {

// Keeps what players have agreed to about their data, and handles their requests. A request is opened after a
// minute, completed after five, and closed after four weeks. A player who has asked for a copy of the data
// then finds it in a file, which is written anew whenever the player looks for it. The service answers at the
// addresses "/api/checkConsentStatus",
// "/api/consent", "/api/portability", "/api/rtbf", "/api/version" and, for a request, "/api/gdpr/CLAIMCODE".
class DataProtectionService : public Engine::HttpExchange {
public:
    // Answers only games with a token of this mint. `copy` is the file for the player.
    DataProtectionService(std::filesystem::path book, std::shared_ptr<const TokenMint> mint,
                          std::filesystem::path copy, ErrandRunner backend);

    Engine::HttpReply Send(const Engine::HttpRequest& request) override;

private:
    Engine::HttpReply Answer(const Engine::HttpRequest& request);
    Engine::HttpReply AnswerPlayer(std::string_view operation, const std::string& player);
    Engine::HttpReply FileRequest(std::string_view type, const std::string& player);
    Engine::HttpReply TellStatus(std::string_view claimCode) const;
    boost::json::array WriteCopy(const std::string& player) const;
    void Save() const;

    const std::filesystem::path _path, _copy;
    const ErrandRunner _backend;
    const std::shared_ptr<const TokenMint> _mint;
    std::mutex _mutex;
    boost::json::object _consents;  // by player
    boost::json::object _requests;  // by claim code
};

}  // namespace Services
