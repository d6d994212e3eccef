#pragma once

#include <memory>
#include <vector>

#include "game/core/objects/VexelSingleton.h"
#include "game/state/store/SpecialOfferData.h"

namespace Slots {

class ScriptMessage_SpecialOffer;

// Keeps the offers that the backend makes to this player, in the order in which they arrive.
class SpecialOfferManager : public VexelSingleton<SpecialOfferManager> {
public:
    void Initialize();       // removes all offers, and listens for new ones
    void GetSpecialOffer();  // chooses the current offer, and tells the backend

    // May be null; the screen that shows it resets it when it ends.
    std::shared_ptr<SpecialOfferData> activeOffer;

private:
    void OnReceiveSpecialOffer(const ScriptMessage_SpecialOffer& message);

    // Only used on the main thread, where the messages arrive.
    std::vector<std::shared_ptr<SpecialOfferData>> _specialOffers;
};

}  // namespace Slots
