#pragma once

#include <string>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

// Names a virtual camera for those who cannot refer to it. Identities with one id are the same.
class CameraIdentifier : public Engine::Asset {
public:
    int Id() const { return _id; }
    const std::string& Name() const { return _name; }  // for messages

    void TriggerVirtualCamera(bool enable) const;

private:
    int _id = 0;
    std::string _name;

    AUTHORED(CameraIdentifier, _id, _name, TriggerVirtualCamera)
};

}  // namespace Slots
