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

// Asks for the portrait of a Facebook user.
struct UsersRequestData {
    std::string UserId;
    // Called once, with null if there is no portrait. May be empty.
    std::function<void(std::shared_ptr<Engine::Picture>)> ImageReceivedCallback;
    bool CacheAssetWhenReceived = false;  // keep it on the device
};

// Gets portraits from the device at once, or else from Facebook.
class UserDataRequestManager {
public:
    explicit UserDataRequestManager(const ProfileImageCaching& cache) : _cache(cache) {}

    void GetProfilePicture(const UsersRequestData& request) const;
    void GetProfilePictures(const std::vector<UsersRequestData>& requests) const;
    // Sends `batchCount` requests in each frame. The caller has to start the routine.
    Engine::Routine GetProfilePictures(std::vector<UsersRequestData> requests, int batchCount) const;

    // Downloads the portrait even if the device has one.
    void DownloadImage(const UsersRequestData& request) const;

private:
    const ProfileImageCaching& _cache;
};

}  // namespace Slots
