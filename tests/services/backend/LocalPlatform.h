/*
 * Stands in for the application around the client library and keeps its state in memory. The
 * library hands over actions from whichever thread it is on, and they wait in a queue until the
 * test calls RunQueued on its own thread. Timers, sockets and hashes are passed on to the
 * library's own implementations, so the real ones are tested. One mutex guards both the queue and
 * the authentication token.
 */
#pragma once

#include <mutex>
#include <vector>

#include "services/backend/LocalBackend.h"
#include "services/backend/client/GSRequests.h"

namespace Services {

// Provides what the client library needs from an application. The test decides when its main thread runs.
class LocalPlatform : public IGSPlatform {
public:
    LocalPlatform(std::string key, std::string secret) : _key(std::move(key)), _secret(std::move(secret)) {}

    // The queue is swapped out under the lock and run after it is released. An action may call
    // ExecuteOnMainThread or ask for the token, and with the mutex still held that would lock up.
    // What an action queues while it runs waits for the next call, so a chain of three actions
    // takes three frames.
    void RunQueued() {
        std::vector<std::function<void()>> actions;
        {
            const std::scoped_lock lock(_mutex);
            actions.swap(_actions);
        }
        for (const auto& action : actions) action();
    }

    std::string DeviceId() const override { return "device"; }
    std::string DeviceOS() const override { return "UNKNOWN"; }
    std::string Platform() const override { return "test"; }
    std::string SDK() const override { return GS::Version(); }
    std::string DeviceType() const override { return "desktop"; }
    GSData DeviceStats() const override { return {}; }
    bool ExtraDebug() const override { return false; }
    std::string ApiKey() const override { return _key; }
    std::string ApiSecret() const override { return _secret; }
    std::string ApiCredential() const override { return "device"; }
    std::string ApiStage() const override { return "live"; }
    std::optional<std::string> ApiDomain() const override { return std::nullopt; }
    std::optional<std::string> AuthToken() const override {
        const std::scoped_lock lock(_mutex);
        return _authToken;
    }
    void SetAuthToken(std::optional<std::string> token) override {
        const std::scoped_lock lock(_mutex);
        _authToken = std::move(token);
    }
    std::string UserId() const override { return _userId; }
    void SetUserId(std::string id) override { _userId = std::move(id); }
    void DebugMsg(const std::string&) override {}
    int RequestTimeoutSeconds() const override { return _timeout; }
    void SetRequestTimeoutSeconds(int seconds) override { _timeout = seconds; }
    void ExecuteOnMainThread(std::function<void()> action) override {
        const std::scoped_lock lock(_mutex);
        _actions.push_back(std::move(action));
    }
    std::string PersistentDataPath() const override { return {}; }
    std::unique_ptr<IGSTimer> GetTimer() override { return GS::NewTimer(*this); }
    std::string MakeHmac(const std::string& text, const std::string& secret) override {
        return GS::Hmac(text, secret);
    }
    std::unique_ptr<IGSSocket> GetSocket(const std::string& url,
                                         std::function<void(std::string)> messageReceived,
                                         std::function<void()> closed, std::function<void()> opened,
                                         std::function<void(std::string)> error) override {
        return GS::NewSocket(url, std::move(messageReceived), std::move(closed), std::move(opened),
                             std::move(error));
    }

private:
    // Mutable, because AuthToken is const and still has to take the lock.
    mutable std::mutex _mutex;
    std::vector<std::function<void()>> _actions;
    std::optional<std::string> _authToken = "0";
    std::string _key, _secret, _userId;
    int _timeout = 10;
};

}  // namespace Services
