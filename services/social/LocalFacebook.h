#pragma once

#include <filesystem>
#include <mutex>
#include <set>

#include "engine/http/HttpExchange.h"
#include "services/social/FacebookSdk.h"

namespace Services {

// Stands in for Facebook on this machine, with a few people from a file. The first of them owns the device,
// and is asked whether to log in.
//
//     {"people": [{"id": "1001", "first_name": "Marina", "email": "marina@quay.example",
//                  "friends": ["1002"]}]}
//
// Those with "plays": false don't have the game, and can be invited.
class LocalFacebook : public FacebookSdk::Site, public Engine::HttpExchange {
public:
    // The file `session` remembers who is logged in.
    LocalFacebook(const std::filesystem::path& people, std::filesystem::path session);

    // Answers other services to whom an access token belongs; empty if it is wrong. May be called on any
    // thread.
    std::string FindUser(const std::string& accessToken) const;

    std::optional<FacebookSdk::AccessToken> OpenSession() override;
    void LogIn(const std::vector<std::string>& permissions, FacebookSdk::LoginCallback answered) override;
    void LogOut() override;
    FacebookSdk::GraphResult Answer(const FacebookSdk::GraphRequest& request,
                                    const FacebookSdk::AccessToken* token) override;
    void SendRequest(const FacebookSdk::AppRequestForm& form,
                     std::function<void(const FacebookSdk::AppRequestResult&)> answered) override;
    // Answers portraits by their addresses.
    Engine::HttpReply Send(const Engine::HttpRequest& request) override;

private:
    boost::json::array FriendsOf(const boost::json::object& person, bool whoPlay) const;
    const boost::json::object* Find(std::string_view id) const;

    boost::json::array _people;
    const std::filesystem::path _session;
    std::set<std::string> _askedFriends;  // since the start; nobody receives a request
    mutable std::mutex _mutex;
    std::set<std::string> _tokens;  // all that were given out since the start
};

}  // namespace Services
