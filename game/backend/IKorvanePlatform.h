#pragma once

#include <string>

#include "services/backend/client/IGSPlatform.h"

namespace Slots {

// Connects the client of the backend with the game. The client gets keys, device data and the time-out from
// it, and everything that the client brings runs in `Update`, once a frame.
class IKorvanePlatform : public Services::IGSPlatform {
public:
    virtual void Update() = 0;

    virtual void SetDeviceId(std::string id) = 0;
    virtual void SetDeviceOS(const std::string& name) = 0;  // the name of a `KvnOs`
    virtual void SetDeviceType(std::string type) = 0;
    virtual void SetDeviceStats(Services::GSData stats) = 0;
    virtual void SetPlatform(std::string platform) = 0;
    virtual void SetPersistentDataPath(std::string path) = 0;
};

}  // namespace Slots
