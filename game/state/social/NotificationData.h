#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace Slots {

// One of the counts that a button's badge adds up.
class NotificationData : public Engine::Component {
public:
    // A source answers at once or later, and again whenever its count grows.
    virtual void GetData(std::function<void(int)> argAction) { _finishedAction = std::move(argAction); }

protected:
    std::function<void(int)> _finishedAction;
};

}  // namespace Slots
