#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "services/backend/client/GSData.h"

namespace Services {

// Calls back on the main thread, once a frame, until it is stopped or destroyed.
class IGSTimer {
public:
    virtual ~IGSTimer() = default;
    virtual void Start(std::function<void()> everyFrame) = 0;
    virtual void Stop() = 0;
};

// A line to the backend that carries texts both ways. Its events may come from any thread.
class IGSSocket {
public:
    virtual ~IGSSocket() = default;
    virtual void Open() = 0;
    virtual void Send(std::string message) = 0;
    virtual void Close() = 0;
};

// What the client library asks of the application: who and where it is, its keys, and the way to the main
// thread. Every operation may be called from any thread.
class IGSPlatform {
public:
    virtual ~IGSPlatform() = default;

    virtual std::string DeviceId() const = 0;
    virtual std::string DeviceOS() const = 0;
    virtual std::string Platform() const = 0;
    virtual std::string SDK() const = 0;
    virtual std::string DeviceType() const = 0;
    virtual GSData DeviceStats() const = 0;
    virtual bool ExtraDebug() const = 0;
    virtual std::string ApiKey() const = 0;
    virtual std::string ApiSecret() const = 0;
    virtual std::string ApiCredential() const = 0;
    virtual std::string ApiStage() const = 0;
    virtual std::optional<std::string> ApiDomain() const = 0;

    // "0" before the first login. The application drops the login by setting it to nothing.
    virtual std::optional<std::string> AuthToken() const = 0;
    virtual void SetAuthToken(std::optional<std::string> token) = 0;
    virtual std::string UserId() const = 0;
    virtual void SetUserId(std::string id) = 0;

    virtual void DebugMsg(const std::string& message) = 0;
    virtual int RequestTimeoutSeconds() const = 0;
    virtual void SetRequestTimeoutSeconds(int seconds) = 0;
    // Runs the action in the next frame; one that is added by an action waits for the frame after.
    virtual void ExecuteOnMainThread(std::function<void()> action) = 0;
    virtual std::string PersistentDataPath() const = 0;

    // What the library brings itself: `GS::NewTimer`, `GS::Hmac`, `GS::NewSocket`.
    virtual std::unique_ptr<IGSTimer> GetTimer() = 0;
    virtual std::string MakeHmac(const std::string& text, const std::string& secret) = 0;
    virtual std::unique_ptr<IGSSocket> GetSocket(const std::string& url,
                                                 std::function<void(std::string)> messageReceived,
                                                 std::function<void()> closed, std::function<void()> opened,
                                                 std::function<void(std::string)> error) = 0;
};

}  // namespace Services
