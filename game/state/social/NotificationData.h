#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace Slots {

// The base of the counts that the badge on a button adds up.
class NotificationData : public Engine::Component {
public:
    // Calls back with the count, at once or later, and again whenever it grows.
    virtual void GetData(std::function<void(int)> argAction) { _finishedAction = std::move(argAction); }

protected:
    std::function<void(int)> _finishedAction;
};

}  // namespace Slots
