/*
 * Collects work that the backend's client hands over and runs it in `Update`, on the thread that
 * calls it. `ExecuteOnMainThread` and `DebugMsg` only add to `_actions`, so nothing happens before
 * the next `Update`. The settings are checked once, at construction, while timers, sockets and
 * HMACs are left to `Services::GS`.
 */
#include "game/backend/KorvanePlatform.h"

#include <boost/describe/enum_to_string.hpp>

#include "engine/tasks/Task.h"
#include "game/core/Errors.h"
#include "game/core/logging/Logger.h"
#include "game/core/text/EnumByName.h"
#include "game/core/text/Format.h"
#include "services/backend/client/GS.h"

namespace Slots {
namespace {

const Logger platformLogger("KorvanePlatform");

constexpr std::size_t kLongestMessage = 1500;

// {0} is the API key, {1} the credential.
constexpr std::string_view kLiveUrl = "wss://live-{0}.backend.lantern-quay.test/ws/{1}/{0}",
                           kPreviewUrl = "wss://preview-{0}.backend.lantern-quay.test/ws/{1}/{0}";

// Runs before `_settings` is initialised, so with an empty key or secret no platform object comes
// into being.
KvnGameSparksSettings Validated(KvnGameSparksSettings settings) {
    if (settings.ApiKey.empty()) throw ArgumentError("KvnGameSparksSettings.ApiKey must be set");
    if (settings.ApiSecret.empty()) throw ArgumentError("KvnGameSparksSettings.ApiSecret must be set");
    return settings;
}

}  // namespace

const std::string& KvnGameSparksSettings::Credential() const {
    static const std::string device = "device";
    return credential.empty() ? device : credential;
}

std::string KvnGameSparksSettings::ServiceUrl() const {
    const auto colon = ApiSecret.find(':');
    const std::string key = colon == std::string::npos ? ApiKey : ApiSecret.substr(0, colon) + "/" + ApiKey;
    return Format(PreviewBuild ? kPreviewUrl : kLiveUrl, key, Credential());
}

// The flag is turned round: `isProduction` true gives `PreviewBuild` false, and with it the stage
// "live".
KorvanePlatform::KorvanePlatform(std::string apiKey, std::string apiSecret, bool isProduction)
    : KorvanePlatform(KvnGameSparksSettings{std::move(apiKey), std::move(apiSecret), !isProduction}) {}
KorvanePlatform::KorvanePlatform(KvnGameSparksSettings settings)
    : _settings(Validated(std::move(settings))) {}

void KorvanePlatform::ExecuteOnMainThread(std::function<void()> action) {
    const std::lock_guard lock(_mutex);
    _actions.push_back(std::move(action));
}

void KorvanePlatform::Update() {
    std::vector<std::function<void()>> current;
    {
        // Only the swap needs the lock. An action may itself call `ExecuteOnMainThread`, which
        // would deadlock if the mutex were still held. What it adds lands in the emptied
        // `_actions` and waits for the next `Update`.
        const std::lock_guard lock(_mutex);
        current.swap(_actions);
    }
    // The try block is inside the loop, so after an action that throws, the remaining ones still
    // run.
    for (const auto& action : current) try {
            if (action) action();
        } catch (...) {
            platformLogger.Error("User callback to GameSparks threw exception: " +
                                 Engine::TextOf(std::current_exception()));
        }
}

void KorvanePlatform::DebugMsg(const std::string& message) {
    // The text is copied, because `message` may be gone by the next `Update`. Of 2000 characters,
    // the first 1500 and "..." are logged; 1499 stay whole.
    ExecuteOnMainThread(
        [text = message.size() < kLongestMessage ? message : message.substr(0, kLongestMessage) + "..."] {
            platformLogger.Debug("GS: " + text);
        });
}

std::string KorvanePlatform::DeviceOS() const { return boost::describe::enum_to_string(Read(_deviceOS), ""); }
void KorvanePlatform::SetDeviceOS(const std::string& name) {
    const auto os = EnumByName<KvnOs>(name);
    // Throws before `Write`, so an unknown name leaves the previous system in place.
    if (!os) throw ArgumentError("there is no operating system called " + name);
    Write(_deviceOS, *os);
}

std::unique_ptr<Services::IGSTimer> KorvanePlatform::GetTimer() { return Services::GS::NewTimer(*this); }
std::string KorvanePlatform::MakeHmac(const std::string& text, const std::string& secret) {
    return Services::GS::Hmac(text, secret);
}
std::unique_ptr<Services::IGSSocket> KorvanePlatform::GetSocket(
    const std::string& url, std::function<void(std::string)> messageReceived, std::function<void()> closed,
    std::function<void()> opened, std::function<void(std::string)> error) {
    return Services::GS::NewSocket(url, std::move(messageReceived), std::move(closed), std::move(opened),
                                   std::move(error));
}

}  // namespace Slots
