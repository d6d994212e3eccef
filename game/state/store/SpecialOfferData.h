#pragma once

#include <memory>
#include <string>

#include "engine/object/Clock.h"

namespace Slots {

// A deal that the backend gives to this player for a while.
struct SpecialOfferData {
    Engine::Instant startTime, endTime;  // the very first moment: without an end
    std::string eventName;
    bool remove = false;  // it is over
};

// The message that brings it.
struct SpecialOfferContainer {
    std::string scriptClass;
    std::shared_ptr<SpecialOfferData> data;
    std::string extCode, messageId;
    bool notification = false;
    std::string playerId, summary, title;
};

}  // namespace Slots
