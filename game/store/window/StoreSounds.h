#pragma once

#include "engine/scene/Component.h"

namespace Slots {

void PlayStoreSound(const char* event);

// Called by the buttons of the cells.
class StoreSounds : public Engine::Component {
public:
    void PriceButtonSound() { PlayStoreSound("store_buy_general_event"); }

    AUTHORED(StoreSounds, PriceButtonSound)
};

}  // namespace Slots
