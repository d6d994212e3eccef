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

// A connection to the backend that carries texts both ways. Its events may come on any thread.
class IGSSocket {
public:
    virtual ~IGSSocket() = default;
    virtual void Open() = 0;
    virtual void Send(std::string message) = 0;
    virtual void Close() = 0;
};

// Implemented by the application: tells the client library who and where it is, and its keys, and runs code
// on the main thread. All operations may be called on any thread.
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

    // "0" before the first login. Setting no value logs out.
    virtual std::optional<std::string> AuthToken() const = 0;
    virtual void SetAuthToken(std::optional<std::string> token) = 0;
    virtual std::string UserId() const = 0;
    virtual void SetUserId(std::string id) = 0;

    virtual void DebugMsg(const std::string& message) = 0;
    virtual int RequestTimeoutSeconds() const = 0;
    virtual void SetRequestTimeoutSeconds(int seconds) = 0;
    // Runs the action in the next frame. An action that is added by another one runs a frame later.
    virtual void ExecuteOnMainThread(std::function<void()> action) = 0;
    virtual std::string PersistentDataPath() const = 0;

    // Usually implemented by `GS::NewTimer`, `GS::Hmac` and `GS::NewSocket`.
    virtual std::unique_ptr<IGSTimer> GetTimer() = 0;
    virtual std::string MakeHmac(const std::string& text, const std::string& secret) = 0;
    virtual std::unique_ptr<IGSSocket> GetSocket(const std::string& url,
                                                 std::function<void(std::string)> messageReceived,
                                                 std::function<void()> closed, std::function<void()> opened,
                                                 std::function<void(std::string)> error) = 0;
};

}  // namespace Services
