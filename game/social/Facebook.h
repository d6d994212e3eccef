/*
 * Gives the game one shared access point to Facebook and passes login state and logout on to the
 * device that `Use` has supplied. Without a device, the player counts as logged out and `LogOut`
 * does nothing.
 */
#pragma once

#include <functional>
#include <memory>

#include "engine/tasks/MainThread.h"
#include "game/social/IFacebookWrapper.h"

namespace Slots {

// The player's Facebook account, for everything but his identity.
class Facebook {
public:
    static Facebook& Instance() {
        static Facebook facebook;
        return facebook;
    }

    void Use(std::shared_ptr<IFacebookWrapper> device) { _device = std::move(device); }
    void Initialize() {}
    bool UserLoggedIn() const { return _device && _device->IsLoggedIn(); }
    // Requests nothing; `finished` is posted to the main thread instead of being called directly.
    void RefreshAccessToken(std::function<void()> finished) { Engine::MainThread::Post(std::move(finished)); }
    void LogOut() {
        if (UserLoggedIn()) _device->LogOut();
    }

    void RetrieveGrantedPermissions() {}
    void LoadPlayerInformation() {}

private:
    std::shared_ptr<IFacebookWrapper> _device;
};

}  // namespace Slots
