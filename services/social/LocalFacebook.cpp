#include "services/social/LocalFacebook.h"

#include <boost/json.hpp>

#include <cmath>

#include "engine/storage/Files.h"

namespace Services {

using FacebookSdk::AccessToken;
using FacebookSdk::GraphRequest;
using FacebookSdk::GraphResult;
using FacebookSdk::LoginResult;

LocalFacebook::LocalFacebook(const std::filesystem::path& people, std::filesystem::path session)
    : _session(std::move(session)) {
    if (const auto text = Engine::ReadFile(people))
        _people = boost::json::parse(*text).at("people").as_array();
}

// ---- Logging in ----

// Its permissions are what is kept: tokens are made anew.
std::optional<AccessToken> LocalFacebook::OpenSession() {
    const auto saved = Engine::ReadFile(_session);
    if (!saved || _people.empty()) return {};
    boost::system::error_code unreadable;
    const auto permissions = boost::json::parse(*saved, unreadable);
    if (unreadable || !permissions.is_array()) return {};

    AccessToken token{.userId = std::string(_people.front().at("id").as_string()),
                      .text = {},
                      .permissions = {},
                      .expires = Engine::Now() + std::chrono::days(60),
                      .lastRefresh = Engine::Now()};
    for (const auto& permission : permissions.as_array())
        if (permission.is_string()) token.permissions.emplace_back(permission.as_string());
    for (int i = 0; i < 4; ++i) token.text += std::to_string(Engine::Random()());
    const std::lock_guard lock(_mutex);
    _tokens.insert(token.text);
    return token;
}

LoginResult LocalFacebook::LogIn(const std::vector<std::string>& permissions) {
    if (_people.empty()) return {{}, false, "nobody here has an account"};
    Engine::ReplaceFileLater(_session, boost::json::serialize(boost::json::value_from(permissions)));
    return {OpenSession(), false, ""};
}

void LocalFacebook::LogOut() { Engine::Folder(_session.parent_path()).Delete(_session.filename().string()); }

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

// Head and shoulders before a colour that belongs to this person alone.
static std::shared_ptr<SDL_Surface> DrawPortrait(std::string_view id, int size) {
    const std::shared_ptr<SDL_Surface> portrait(
        SDL_CreateRGBSurfaceWithFormat(0, size, size, 32, SDL_PIXELFORMAT_ARGB8888), SDL_FreeSurface);
    const auto hue = std::uint32_t(std::hash<std::string_view>()(id));
    const Uint32 ground = 0xff203040 | (hue & 0x7f7f7f), figure = 0xffe8d8c0;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const double across = 2. * x / size - 1, down = 2. * y / size - 1;
            const bool isFigure =
                std::hypot(across, down + 0.25) < 0.4 || std::hypot(across, (down - 1) * 1.1) < 0.7;
            static_cast<Uint32*>(portrait->pixels)[y * portrait->pitch / 4 + x] = isFigure ? figure : ground;
        }
    return portrait;
}

// "/1002/picture?type=square&height=128&width=128", "/me?fields=first_name,email",
// "/me/friends?fields=id,name"
GraphResult LocalFacebook::Answer(const GraphRequest& request, const AccessToken* token) {
    std::string_view path = request.path;
    path.remove_prefix(path.starts_with('/') ? 1 : 0);
    const auto query = path.substr(std::min(path.size(), path.find('?')));
    path = path.substr(0, path.find('?'));
    const auto slash = std::min(path.size(), path.find('/'));
    const auto id = path.substr(0, slash), edge = path.substr(slash);

    const auto* person = id != "me" ? Find(id) : token ? Find(token->userId) : nullptr;
    if (!person)
        return {"nobody has this id, or nobody is logged in", R"({"error": {"code": 100}})", {}, nullptr};
    const auto answer = [](boost::json::object members) {
        return GraphResult{"", boost::json::serialize(members), members, nullptr};
    };
    if (edge == "/picture") {
        const auto height = query.find("height=");
        const int size = height == query.npos ? 50 : std::atoi(std::string(query.substr(height + 7)).c_str());
        return {"", "", {}, DrawPortrait(person->at("id").as_string(), std::clamp(size, 16, 1024))};
    }
    if (edge == "/friends") {
        boost::json::array friends;
        if (const auto* ids = person->if_contains("friends"))
            for (const auto& known : ids->as_array())
                if (const auto* found = Find(known.as_string())) friends.push_back(*found);
        return answer({{"data", friends}});
    }
    if (edge == "/invitable_friends") return answer({{"data", boost::json::array()}});
    if (request.form) return answer({{"id", person->at("id")}});  // shared, with people who are not there
    return answer(*person);
}

}  // namespace Services
