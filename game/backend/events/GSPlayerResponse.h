#pragma once

#include <boost/json/value.hpp>

#include <memory>

#include "game/core/json/RecordMap.h"

namespace Slots {

class SlotsGSPlayerState;

// What a reward has made of the player.
struct GSPlayerResponse {
    std::shared_ptr<SlotsGSPlayerState> player;  // none if the reply's could not be read
    RecordMap<boost::json::value> balanceUpdates;
};

}  // namespace Slots
