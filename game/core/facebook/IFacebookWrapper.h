#pragma once

#include <stdexcept>
#include <string>
#include <vector>

#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

class LogInCancelledException : public std::runtime_error {
    using runtime_error::runtime_error;
};
class FailedToLogInToFacebookException : public std::runtime_error {
    using runtime_error::runtime_error;
};

// The player's Facebook account. Workers may use it too; its tasks end on the main thread.
class IFacebookWrapper {
public:
    virtual ~IFacebookWrapper() = default;

    virtual Task<> EnsureSDKIsInitialized() = 0;

    // The result of both is the access token.
    virtual Task<std::string> LogInWithPublishPermissions(const std::vector<std::string>& permissions) = 0;
    virtual Task<std::string> LogInWithReadPermissions(const std::vector<std::string>& permissions) = 0;
    virtual Task<> LogOut() = 0;

    // Empty if nobody is logged in.
    virtual bool IsLoggedIn() const = 0;
    virtual std::string GetFacebookId() const = 0;
    virtual std::string GetAccessToken() const = 0;
};

}  // namespace Slots
