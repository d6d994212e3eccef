/*
 * Gives the identity services a narrow view of Facebook, so that they depend on a small interface
 * and not on the wrapper itself. Work that can take time returns a task, while the state of the
 * login is read directly.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// Declared only, which spares the includers the wrapper's header; a shared pointer needs no more.
class IFacebookWrapper;

// The functions of Facebook that the identity services need.
class IFacebookAccess {
public:
    virtual ~IFacebookAccess() = default;

    virtual Task<> EnsureSDKIsInitialized() = 0;
    virtual bool IsLoggedIn() const = 0;
    virtual Task<> Login() = 0;
    virtual std::string GetAccessToken() const = 0;  // empty if nobody is logged in, like the id
    virtual std::string GetFacebookId() const = 0;
    virtual Task<> LogOut() = 0;
};

class FacebookAccess : public IFacebookAccess {
public:
    FacebookAccess(std::shared_ptr<IFacebookWrapper> facebook, bool publishPermissionsRequired,
                   std::vector<std::string> permissions);

    Task<> EnsureSDKIsInitialized() override;
    bool IsLoggedIn() const override;
    Task<> Login() override;
    std::string GetAccessToken() const override;
    std::string GetFacebookId() const override;
    Task<> LogOut() override;

private:
    // Not null once the constructor has returned, as it throws otherwise.
    std::shared_ptr<IFacebookWrapper> _facebook;
    bool _publishPermissionsRequired;
    std::vector<std::string> _permissions;
};

}  // namespace Slots
