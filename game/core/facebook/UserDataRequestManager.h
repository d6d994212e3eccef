#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/object/Routine.h"

namespace Engine {
class Picture;
}

namespace Slots {

class ProfileImageCaching;

// A wish for the portrait of a Facebook user.
struct UsersRequestData {
    std::string UserId;
    // Called once, with none if there is no portrait to be had; may be missing.
    std::function<void(std::shared_ptr<Engine::Picture>)> ImageReceivedCallback;
    bool CacheAssetWhenReceived = false;  // keep it on the device
};

// Gets portraits: from the device at once, else from Facebook.
class UserDataRequestManager {
public:
    explicit UserDataRequestManager(const ProfileImageCaching& cache) : _cache(cache) {}

    void GetProfilePicture(const UsersRequestData& request) const;
    void GetProfilePictures(const std::vector<UsersRequestData>& requests) const;
    // So many in a frame, for whoever starts it.
    Engine::Routine GetProfilePictures(std::vector<UsersRequestData> requests, int batchCount) const;

    // From Facebook, whatever the device has.
    void DownloadImage(const UsersRequestData& request) const;

private:
    const ProfileImageCaching& _cache;
};

}  // namespace Slots
