#pragma once

#include <string>

#include "services/backend/client/IGSPlatform.h"

namespace Slots {

// The backend's way into the game: it asks here for keys, device and time-out, and everything that it brings
// runs in `Update`, once a frame.
class IKorvanePlatform : public Services::IGSPlatform {
public:
    virtual void Update() = 0;

    virtual void SetDeviceId(std::string id) = 0;
    virtual void SetDeviceOS(const std::string& name) = 0;  // of a `KvnOs`
    virtual void SetDeviceType(std::string type) = 0;
    virtual void SetDeviceStats(Services::GSData stats) = 0;
    virtual void SetPlatform(std::string platform) = 0;
    virtual void SetPersistentDataPath(std::string path) = 0;
};

}  // namespace Slots
