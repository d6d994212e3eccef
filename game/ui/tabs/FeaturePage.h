#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class NotificationBubble;

// What a `FeatureTabButton` opens.
class FeaturePage : public Engine::Component {
public:
    ~FeaturePage() override = 0;

    virtual void Refresh(bool /*showIndicator*/) {}
    virtual void Showing() {}  // it is active already
    virtual void Hiding() {}   // it is still active

    Engine::OptionalRef<Slots::NotificationBubble> NotificationBubble;  // on its tab

private:
    AUTHORED(FeaturePage, NotificationBubble)
};

}  // namespace Slots
