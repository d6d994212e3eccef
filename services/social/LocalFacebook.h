#pragma once

#include <filesystem>
#include <mutex>
#include <set>

#include "engine/http/HttpExchange.h"
#include "services/social/FacebookSdk.h"

namespace Services {

// A small circle of people on this machine in place of Facebook. The first of them holds the device, and says
// yes to whatever the game asks for. A file has them:
//
//     {"people": [{"id": "1001", "first_name": "Marina", "email": "marina@quay.example", "friends":
//     ["1002"]}]}
//
// Those with "plays": false don't have the game, and can be invited.
class LocalFacebook : public FacebookSdk::Site, public Engine::HttpExchange {
public:
    // `session` is a file that keeps who is logged in.
    LocalFacebook(const std::filesystem::path& people, std::filesystem::path session);

    // Who an access token belongs to, for other services; empty: nobody. Any thread.
    std::string FindUser(const std::string& accessToken) const;

    std::optional<FacebookSdk::AccessToken> OpenSession() override;
    FacebookSdk::LoginResult LogIn(const std::vector<std::string>& permissions) override;
    void LogOut() override;
    FacebookSdk::GraphResult Answer(const FacebookSdk::GraphRequest& request,
                                    const FacebookSdk::AccessToken* token) override;
    Engine::HttpReply Send(const Engine::HttpRequest& request) override;  // portraits, by their addresses

    // The forms of the requests that the player has sent in this run. They go nowhere.
    std::vector<std::map<std::string, std::string>> AppRequests;

private:
    boost::json::array FriendsOf(const boost::json::object& person, bool whoPlay) const;
    const boost::json::object* Find(std::string_view id) const;

    boost::json::array _people;
    const std::filesystem::path _session;
    mutable std::mutex _mutex;
    std::set<std::string> _tokens;  // that were given out in this run
};

}  // namespace Services
