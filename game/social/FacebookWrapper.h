/*
 * Implements the Facebook interface with fixed answers: initialization and logout are complete at
 * once, and both kinds of login return a task that has already failed.
 */
#pragma once

#include "game/social/IFacebookWrapper.h"

namespace Slots {

// On a device without Facebook: nobody is logged in, and nobody can.
class FacebookWrapper : public IFacebookWrapper {
public:
    Task<> EnsureSDKIsInitialized() override { return Task<>::Completed(); }

    Task<std::string> LogInWithPublishPermissions(const std::vector<std::string>&) override {
        return Refuse("Error encountered while trying to log in with publish permissions: ");
    }
    Task<std::string> LogInWithReadPermissions(const std::vector<std::string>&) override {
        return Refuse("Error encountered while trying to log in with read permissions: ");
    }
    // There is no session to end, so this counts as done.
    Task<> LogOut() override { return Task<>::Completed(); }

    bool IsLoggedIn() const override { return false; }
    std::string GetFacebookId() const override { return ""; }
    std::string GetAccessToken() const override { return ""; }

private:
    // The exception is stored in the task and not thrown here, so callers meet it when they look
    // at the result of the login.
    static Task<std::string> Refuse(const char* message) {
        const Engine::CompletionSource<std::string> login;
        login.Fail(FailedToLogInToFacebookException(message));
        return login.Task();
    }
};

}  // namespace Slots
