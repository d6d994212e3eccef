#pragma once

#include <memory>

#include "game/core/objects/VexelSingleton.h"
#include "game/store/SpecialOfferData.h"

namespace Slots {

// The offers that are made to this player alone.
class SpecialOfferManager : public VexelSingleton<SpecialOfferManager> {
public:
    void Initialize() {}       // forgets them all
    void GetSpecialOffer() {}  // chooses the one that is made now

    std::shared_ptr<SpecialOfferData> activeOffer;  // may be none
};

}  // namespace Slots
