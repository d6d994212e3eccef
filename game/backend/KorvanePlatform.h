/*
 * Holds the device, player and session data that the backend's client asks for, and a queue of
 * actions for the main thread. The game fills in the device values with the setters and the client
 * reads them with the getters; both go through `Write` and `Read`, which share one mutex. The keys
 * and the stage come from `_settings`, which is constant after construction and is therefore read
 * without a lock.
 */
#pragma once

#include <boost/describe/enum.hpp>

#include <mutex>
#include <vector>

#include "game/backend/IKorvanePlatform.h"

namespace Slots {

// The names of these values are data too: `DeviceOS` returns them as text and `SetDeviceOS` looks
// them up, so renaming one changes what the client receives.
enum class KvnOs { IOS, ANDROID, WINDOWS, MACOS, UNKNOWN };
BOOST_DESCRIBE_ENUM(KvnOs, IOS, ANDROID, WINDOWS, MACOS, UNKNOWN)

// The keys for the cloud backend, and which of its stages to use.
struct KvnGameSparksSettings {
    const std::string& Credential() const;  // "device" if it is empty
    std::string ServiceUrl() const;

    std::string ApiKey, ApiSecret;
    bool PreviewBuild = true;  // false for the stage that players use
    std::string credential = "device";
    std::string SdkVersion = {};
    bool DebugBuild = false;
};

class KorvanePlatform : public IKorvanePlatform {
public:
    KorvanePlatform(std::string apiKey, std::string apiSecret, bool isProduction);
    explicit KorvanePlatform(KvnGameSparksSettings settings);  // throws if the key or the secret is missing

    void Update() override;

    // ---- Called by the backend's client ----

    std::string DeviceId() const override { return Read(_deviceId); }
    std::string DeviceOS() const override;
    std::string Platform() const override { return Read(_platform); }
    std::string SDK() const override { return ""; }
    std::string DeviceType() const override { return Read(_deviceType); }
    Services::GSData DeviceStats() const override { return Read(_deviceStats); }
    bool ExtraDebug() const override { return _settings.DebugBuild; }
    std::string ApiKey() const override { return _settings.ApiKey; }
    std::string ApiSecret() const override { return _settings.ApiSecret; }
    std::string ApiCredential() const override { return _settings.Credential(); }
    std::string ApiStage() const override { return _settings.PreviewBuild ? "preview" : "live"; }
    std::optional<std::string> ApiDomain() const override { return std::nullopt; }

    std::optional<std::string> AuthToken() const override { return Read(_authToken); }
    void SetAuthToken(std::optional<std::string> token) override { Write(_authToken, std::move(token)); }
    std::string UserId() const override { return Read(_userId); }
    void SetUserId(std::string id) override { Write(_userId, std::move(id)); }

    void DebugMsg(const std::string& message) override;
    int RequestTimeoutSeconds() const override { return Read(_requestTimeoutSeconds); }
    void SetRequestTimeoutSeconds(int seconds) override { Write(_requestTimeoutSeconds, seconds); }
    void ExecuteOnMainThread(std::function<void()> action) override;
    std::string PersistentDataPath() const override { return Read(_persistentDataPath); }

    std::unique_ptr<Services::IGSTimer> GetTimer() override;
    std::string MakeHmac(const std::string& text, const std::string& secret) override;
    std::unique_ptr<Services::IGSSocket> GetSocket(const std::string& url,
                                                   std::function<void(std::string)> messageReceived,
                                                   std::function<void()> closed, std::function<void()> opened,
                                                   std::function<void(std::string)> error) override;

    // ---- Set by the game ----

    void SetDeviceId(std::string id) override { Write(_deviceId, std::move(id)); }
    void SetDeviceOS(const std::string& name) override;  // ignores case; throws if there is no such system
    void SetDeviceType(std::string type) override { Write(_deviceType, std::move(type)); }
    void SetDeviceStats(Services::GSData stats) override { Write(_deviceStats, std::move(stats)); }
    void SetPlatform(std::string platform) override { Write(_platform, std::move(platform)); }
    void SetPersistentDataPath(std::string path) override { Write(_persistentDataPath, std::move(path)); }

private:
    // Returns a copy, made under the lock. A reference would let the caller read the value after
    // the lock is released, while another thread may be writing it.
    template <class T>
    T Read(const T& value) const {
        const std::lock_guard lock(_mutex);
        return value;
    }
    // `T` is deduced from both arguments, so they must have the same type: a string literal for a
    // `std::string` field doesn't compile. The parameter is filled before the lock is taken, and
    // only the assignment happens under it.
    template <class T>
    void Write(T& value, T newValue) {
        const std::lock_guard lock(_mutex);
        value = std::move(newValue);
    }

    const KvnGameSparksSettings _settings;

    // Mutable, because the const getters lock it too. It isn't recursive, so code that holds it
    // must not call `Read` or `Write`.
    mutable std::mutex _mutex;  // never held while an action runs
    // Keeps the order in which the actions were added, and `Update` runs them in that order.
    std::vector<std::function<void()>> _actions;
    // `DeviceOS` answers "UNKNOWN" until the game sets a system.
    KvnOs _deviceOS = KvnOs::UNKNOWN;
    std::string _deviceId, _deviceType, _platform, _persistentDataPath;
    Services::GSData _deviceStats;
    // Starts with the text "0" and not with nullopt, so `AuthToken` returns a value even before a
    // token is set.
    std::optional<std::string> _authToken = "0";
    std::string _userId;
    int _requestTimeoutSeconds = 10;
};

}  // namespace Slots
