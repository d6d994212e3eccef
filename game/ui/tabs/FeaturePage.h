#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class NotificationBubble;

// The page that a `FeatureTabButton` opens.
class FeaturePage : public Engine::Component {
public:
    ~FeaturePage() override = 0;

    virtual void Refresh(bool /*showIndicator*/) {}
    virtual void Showing() {}  // called after the page was activated
    virtual void Hiding() {}   // called before the page is deactivated

    Engine::OptionalRef<Slots::NotificationBubble> NotificationBubble;  // the bubble on the page's tab

private:
    AUTHORED(FeaturePage, NotificationBubble)
};

}  // namespace Slots
