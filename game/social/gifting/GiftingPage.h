#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// A page of the gifting dialog, behind one of its tabs.
class GiftingPage : public Engine::Component {
public:
    virtual void Refresh(bool /*showIndicator*/) {}
    virtual void Showing() {}  // it is in front now
    virtual void Hiding() {}   // and no longer
};

}  // namespace Slots
