#pragma once

#include <memory>
#include <vector>

#include "game/core/objects/VexelSingleton.h"
#include "game/state/store/SpecialOfferData.h"

namespace Slots {

class ScriptMessage_SpecialOffer;

// The offers that the backend makes to this player alone, one after another in the order of their coming.
class SpecialOfferManager : public VexelSingleton<SpecialOfferManager> {
public:
    void Initialize();       // forgets them all, and listens for new ones
    void GetSpecialOffer();  // chooses the one that is made now, and tells the backend

    std::shared_ptr<SpecialOfferData> activeOffer;  // may be none; who shows it clears it at its end

private:
    void OnReceiveSpecialOffer(const ScriptMessage_SpecialOffer& message);

    std::vector<std::shared_ptr<SpecialOfferData>> _specialOffers;  // messages come on the main thread
};

}  // namespace Slots
