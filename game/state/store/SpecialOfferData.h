#pragma once

#include <memory>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

// An offer that the backend makes to this player for a limited time.
struct SpecialOfferData {
    Engine::Instant startTime, endTime;  // `Engine::Instant{}` for no end
    std::string eventName;
    bool remove = false;  // whether the offer is over
};

// The message that brings an offer.
struct SpecialOfferContainer {
    std::string scriptClass;
    std::shared_ptr<SpecialOfferData> data;
    std::string extCode, messageId;
    bool notification = false;
    std::string playerId, summary, title;
};

}  // namespace Slots
