#pragma once

#include <SDL_surface.h>

#include <boost/json/object.hpp>

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

// Facebook's client library. Knows who is logged in on this device, and what the game may read. Every
// callback is called once, on the main thread and in a later frame.
//
//     FacebookSdk::LogInWithReadPermissions({"email"}, [](const FacebookSdk::LoginResult& result) { ... });
//     FacebookSdk::Ask({"/me?fields=first_name"}, [](const FacebookSdk::GraphResult& result) { ... });
namespace Services::FacebookSdk {

struct AccessToken {
    std::string userId, text;
    std::vector<std::string> permissions;  // those that the player has granted
    Engine::Instant expires;
    std::optional<Engine::Instant> lastRefresh;
};

struct LoginResult {
    std::optional<AccessToken> token;  // no value if the login has failed or was cancelled
    bool isCancelled = false;
    std::string error;
};

// A request to the graph of people and what they share. With a form it changes something.
struct GraphRequest {
    std::string path;
    std::optional<std::map<std::string, std::string>> form = {};
};
struct GraphResult {
    std::string error;  // empty: there was none
    std::string rawText;
    boost::json::object members;           // of the reply
    std::shared_ptr<SDL_Surface> texture;  // set if a picture was asked for
};

// A request from the player to some friends. The player sees it first, and may cancel it.
struct AppRequestForm {
    std::string message;
    std::vector<std::string> recipients;
    std::string title;
};
struct AppRequestResult {
    std::string error;  // empty: there was none
    bool isCancelled = false;
};

// ---- Any thread ----

bool IsInitialized();
bool IsLoggedIn();
std::optional<AccessToken> CurrentAccessToken();  // no value if nobody is logged in

// ---- The main thread ----

void Initialize(std::function<void()> completed);

using LoginCallback = std::function<void(const LoginResult&)>;
void LogInWithReadPermissions(const std::vector<std::string>& permissions, LoginCallback callback);
void LogInWithPublishPermissions(const std::vector<std::string>& permissions, LoginCallback callback);
void RefreshCurrentAccessToken(std::function<void()> callback);
void LogOut();

void Ask(GraphRequest request, std::function<void(const GraphResult&)> callback);
void AppRequest(AppRequestForm form, std::function<void(const AppRequestResult&)> callback);

// ---- What stands behind it ----

class Site {
public:
    virtual ~Site() = default;
    // Logs in who was logged in when the game was closed.
    virtual std::optional<AccessToken> OpenSession() = 0;
    virtual void LogIn(const std::vector<std::string>& permissions, LoginCallback answered) = 0;
    virtual void LogOut() = 0;
    virtual GraphResult Answer(const GraphRequest& request, const AccessToken* token) = 0;
    virtual void SendRequest(const AppRequestForm& form,
                             std::function<void(const AppRequestResult&)> answered) = 0;
};
void ConnectTo(std::shared_ptr<Site> site);  // null if this device has no Facebook; nobody can log in then

}  // namespace Services::FacebookSdk
