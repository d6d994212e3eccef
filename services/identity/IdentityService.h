#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/http/HttpExchange.h"
#include "services/identity/TokenMint.h"
#include "services/storage/Database.h"

namespace Services {

// With these the game proves to the identity service which game it is.
struct GameCredentials {
    std::string applicationId;  // 36 characters, as all ids here
    std::string semanticVersion;
    std::string sharedKey;
    std::string clientSecret;  // bytes
};

// Knows the players, and gives out tokens for the game and for its player. Players begin as guests of a
// device. They may link a social account, and may be merged with another player. The service answers at the
// addresses
// "/ApplicationToken", "/PersonToken/Guest", "/PersonToken/Facebook" and "/Person".
class IdentityService : public Engine::HttpExchange {
public:
    // Only the game with these credentials gets tokens.
    IdentityService(const std::filesystem::path& book, GameCredentials credentials);

    Engine::HttpReply Send(const Engine::HttpRequest& request) override;

    const std::shared_ptr<const TokenMint>& Mint() const { return _mint; }

    // `findUser` asks the social service to whom an access token belongs. It answers an empty text for a
    // wrong one.
    void SetFacebook(std::function<std::string(const std::string& accessToken)> findUser);
    void UnlinkFacebook(const std::string& person);  // also for persons who were merged into this one

    struct Guest {
        std::string id, person;  // the person that the guest now belongs to
    };
    std::vector<Guest> GuestsOfDevice();
    bool KnowsDevice(const std::string& id);  // false if the last start was on another one

    // ---- For tests and scripts ----

    void SetTokenLife(std::chrono::seconds life);
    void SetGameEnabled(bool enabled);  // this version of it
    void SetPersonEnabled(const std::string& person, bool enabled);

private:
    struct Person {
        std::string id;
        bool isEnabled = true;
        std::string mergedInto;
    };

    Engine::HttpReply Answer(const Engine::HttpRequest& request);
    Engine::HttpReply GetApplicationToken(const Engine::HttpRequest& request);
    Engine::HttpReply GetGuestToken(const Engine::HttpRequest& request);
    Engine::HttpReply GetFacebookToken(const Engine::HttpRequest& request);
    Engine::HttpReply MergePerson(const Engine::HttpRequest& request);

    std::optional<Person> FindPerson(const std::string& id);
    // Finds the owner of "guest:…" or "facebook:…". No value if the credential is unknown, or its person is
    // lost.
    std::optional<Person> FindOwner(const std::string& credential);
    bool IsKnown(const std::string& credential);
    std::optional<std::string> FindDamagedCopy(const std::string& credential, const std::string& person);
    void Link(const std::string& credential, const std::string& person);
    std::string Survivor(const Person& person);  // the person who is left after all merges
    Engine::HttpReply PersonReply(int status, const std::string& person, const std::string& session);
    std::string MintKey();
    bool IsGameEnabled();
    Engine::Instant Expiry() const { return Engine::Now() + _tokenLife; }

    std::mutex _mutex;
    Database _database;
    const GameCredentials _credentials;
    std::shared_ptr<const TokenMint> _mint;
    std::function<std::string(const std::string&)> _findFacebookUser;
    std::map<std::string, std::string> _sessions;  // for each session, the person who has logged in
    std::chrono::seconds _tokenLife{3600};
};

}  // namespace Services
