#pragma once

#include <string>

#include "engine/object/Class.h"
#include "engine/object/Object.h"

namespace Slots {

// Identifies a virtual camera for content that cannot refer to the camera directly. Two identifiers with the
// same id are equal.
class CameraIdentifier : public Engine::Asset {
public:
    int Id() const { return _id; }
    const std::string& Name() const { return _name; }  // used in messages only

    void TriggerVirtualCamera(bool enable) const;

private:
    int _id = 0;
    std::string _name;

    AUTHORED(CameraIdentifier, _id, _name, TriggerVirtualCamera)
};

}  // namespace Slots
