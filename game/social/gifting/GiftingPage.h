#pragma once

#include "game/ui/tabs/FeaturePage.h"

namespace Slots {

class GiftingOverlay;

// A page of the gifting dialog, behind one of its tabs.
class GiftingPage : public FeaturePage {
public:
    static constexpr int FACEBOOK_SELECTION_LIMIT = 50;  // friends per gift or invitation request

    Engine::Ref<Slots::GiftingOverlay> GiftingOverlay;
    AUTHORED(GiftingPage, GiftingOverlay)
};

}  // namespace Slots
