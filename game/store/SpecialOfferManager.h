#pragma once

#include "game/core/objects/VexelSingleton.h"

namespace Slots {

// The offers that are made to this player alone.
class SpecialOfferManager : public VexelSingleton<SpecialOfferManager> {
public:
    void Initialize() {}  // forgets them all
};

}  // namespace Slots
