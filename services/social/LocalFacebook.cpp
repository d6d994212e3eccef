/*
 * Answers logins, graph requests, friend requests and portrait downloads from a list of people
 * that the constructor reads once. A login and a restart share one path: `LogIn` writes the
 * permissions to the session file, and `OpenSession` makes a token from it. A graph request leads
 * through `Find` to one person, whose JSON object is the reply or the source of a friends list or
 * portrait. Friend requests that are sent only go into `_askedFriends`, which shortens later lists
 * of invitable friends.
 */
#include "services/social/LocalFacebook.h"

#include <SDL_image.h>

#include <boost/json.hpp>

#include "engine/storage/Files.h"
#include "services/device/DeviceSheet.h"
#include "services/social/FacebookPeople.h"

namespace Services {

using FacebookSdk::AccessToken;
using FacebookSdk::GraphRequest;
using FacebookSdk::GraphResult;

// Without the file `_people` stays empty and logins are refused. A file that is not JSON, or lacks
// "people", throws.
LocalFacebook::LocalFacebook(const std::filesystem::path& people, std::filesystem::path session)
    : _session(std::move(session)) {
    if (const auto text = Engine::ReadFile(people))
        _people = boost::json::parse(*text).at("people").as_array();
}

// ---- Logging in ----

// Only the permissions are kept in the file; the token is a new one.
std::optional<AccessToken> LocalFacebook::OpenSession() {
    boost::json::array permissions;
    const auto understand = [&](const std::string& saved) {
        permissions = boost::json::parse(saved).as_array();
    };
    // `front()` below needs somebody in the list, so an empty one ends here even if a session was
    // kept.
    if (Engine::ReadKeptFile(_session, understand) != Engine::KeptFile::kRead || _people.empty()) return {};

    AccessToken token{.userId = std::string(_people.front().at("id").as_string()),
                      .text = {},
                      .permissions = {},
                      .expires = Engine::Now() + std::chrono::days(60),
                      .lastRefresh = Engine::Now()};
    for (const auto& permission : permissions)
        if (permission.is_string()) token.permissions.emplace_back(permission.as_string());
    for (int i = 0; i < 4; ++i) token.text += std::to_string(Engine::Random()());
    const std::lock_guard lock(_mutex);
    _tokens.insert(token.text);
    return token;
}

void LocalFacebook::LogIn(const std::vector<std::string>& permissions, FacebookSdk::LoginCallback answered) {
    if (_people.empty()) return answered({{}, false, "nobody here has an account"});
    DeviceSheet::Show("FacebookSheet", [this, permissions, answered = std::move(answered)](bool allows) {
        if (!allows) return answered({.token = {}, .isCancelled = true, .error = {}});
        // Must come before `OpenSession`, which takes the permissions from this file and not from
        // the call. If they cannot be read back, the result has no token.
        Engine::ReplaceFileLater(_session, boost::json::serialize(boost::json::value_from(permissions)));
        answered({OpenSession(), false, ""});
    });
}

void LocalFacebook::LogOut() { Engine::Folder(_session.parent_path()).Delete(_session.filename().string()); }

// `OpenSession` makes tokens for the first person alone, and none while `_people` is empty, so
// `front()` exists whenever a token is found.
std::string LocalFacebook::FindUser(const std::string& accessToken) const {
    const std::lock_guard lock(_mutex);
    return _tokens.contains(accessToken) ? std::string(_people.front().at("id").as_string()) : std::string();
}

// ---- The graph ----

const boost::json::object* LocalFacebook::Find(std::string_view id) const {
    for (const auto& person : _people)
        if (person.at("id").as_string() == id) return &person.as_object();
    return nullptr;
}

boost::json::array LocalFacebook::FriendsOf(const boost::json::object& person, bool whoPlay) const {
    boost::json::array friends;
    for (const std::string& id : FacebookPeople::FriendsOf(_people, person.at("id").as_string())) {
        const auto* found = Find(id);
        // Somebody without "plays" counts as a player. With `whoPlay` true, "plays": false gives
        // false != true and is skipped; with `whoPlay` false the same person stays.
        if (!found || (!found->contains("plays") || found->at("plays") == true) != whoPlay) continue;
        if (!whoPlay && _askedFriends.contains(id)) continue;  // invited already
        boost::json::object told = *found;
        told["picture"] = {{"data", {{"url", FacebookPeople::PortraitAddress(id)}}}};
        friends.push_back(std::move(told));
    }
    return friends;
}

// Answers "/1002/picture?type=square&height=128&width=128", "/me?fields=first_name,email" and
// "/me/friends?fields=id,name".
GraphResult LocalFacebook::Answer(const GraphRequest& request, const AccessToken* token) {
    std::string_view path = request.path;
    path.remove_prefix(path.starts_with('/') ? 1 : 0);
    // Without a '?', `min` turns npos into the length, and the query is empty.
    // "1002/picture?height=128" splits into the id "1002", the edge "/picture" and the query
    // "?height=128".
    const auto query = path.substr(std::min(path.size(), path.find('?')));
    path = path.substr(0, path.find('?'));
    const auto slash = std::min(path.size(), path.find('/'));
    const auto id = path.substr(0, slash), edge = path.substr(slash);

    // Only "me" needs a token; other ids are found without a login.
    const auto* person = id != "me" ? Find(id) : token ? Find(token->userId) : nullptr;
    if (!person)
        return {"nobody has this id, or nobody is logged in", R"({"error": {"code": 100}})", {}, nullptr};
    const auto answer = [](boost::json::object members) {
        return GraphResult{"", boost::json::serialize(members), members, nullptr};
    };
    if (edge == "/picture") {
        const auto height = query.find("height=");
        // Skips the 7 characters of "height=", and `atoi` stops at the next '&'. No number gives
        // 0, which the clamp raises to 16.
        const int size = height == query.npos ? 50 : std::atoi(std::string(query.substr(height + 7)).c_str());
        return {"",
                "",
                {},
                FacebookPeople::DrawPortrait(person->at("id").as_string(), std::clamp(size, 16, 1024))};
    }
    if (edge == "/friends" || edge == "/invitable_friends")
        return answer({{"data", FriendsOf(*person, edge == "/friends")}});
    if (request.form) return answer({{"id", person->at("id")}});  // nobody sees what is shared here
    // The whole entry goes back, whatever `fields` names.
    return answer(*person);
}

void LocalFacebook::SendRequest(const FacebookSdk::AppRequestForm& form,
                                std::function<void(const FacebookSdk::AppRequestResult&)> answered) {
    const auto finish = [this, form, answered = std::move(answered)](bool sends) {
        // After a cancel nothing is remembered, so these friends can still be invited.
        if (sends) _askedFriends.insert(form.recipients.begin(), form.recipients.end());
        answered({.error = {}, .isCancelled = !sends});
    };
    const auto* first = form.recipients.empty() ? nullptr : Find(form.recipients.front());
    // Signed, so that an empty list gives -1. Three recipients give 2, and the text ends in " and
    // 2 others".
    const auto others = std::ssize(form.recipients) - 1;
    std::string to = first ? "To " + std::string(first->at("name").as_string()) : "";
    if (others > 0) to += " and " + std::to_string(others) + (others == 1 ? " other" : " others");
    DeviceSheet::Show("FacebookRequestSheet", finish,
                      {{"Question", form.title}, {"Message", form.message}, {"Recipients", to}});
}

Engine::HttpReply LocalFacebook::Send(const Engine::HttpRequest& request) {
    constexpr int kSize = 128, kRoomForHeaders = 1024;
    const auto path = std::string_view(request.url).substr(FacebookPeople::kGraphAddress.size());
    // "1002/picture" gives "1002". Without "/picture" the id is the whole path, and the reply is
    // 404.
    const auto id = path.substr(0, path.find("/picture"));
    if (id == path || !Find(id)) return {.status = 404, .statusText = "Not Found"};

    // The memory stream cannot grow, so it has room for all pixels uncompressed: 128 * 128 * 4 +
    // 1024 = 66560 bytes.
    std::string bytes(kSize * kSize * sizeof(Uint32) + kRoomForHeaders, '\0');
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), int(bytes.size()));
    IMG_SavePNG_RW(FacebookPeople::DrawPortrait(id, kSize).get(), file, 0);
    // The 0 above keeps the stream open, so its position still tells the length of the PNG. The
    // unused zeros behind it are cut off.
    bytes.resize(std::size_t(SDL_RWtell(file)));
    SDL_RWclose(file);
    return {.status = 200, .statusText = "OK", .body = std::move(bytes)};
}

}  // namespace Services
