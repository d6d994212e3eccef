#pragma once

#include <boost/json/value.hpp>

#include <cstdint>
#include <memory>

#include "game/core/json/RecordMap.h"

namespace Services {
class GSData;
}

namespace Slots {

class SlotsGSPlayerState;

// What a reward has made of the player.
struct GSPlayerResponse {
    std::shared_ptr<SlotsGSPlayerState> player;  // none if the reply's could not be read
    RecordMap<boost::json::value> balanceUpdates;
    std::int64_t coinsAwarded = 0;
};

// The reply's player is the current one from now on, and its coins are credited.
std::shared_ptr<GSPlayerResponse> TakeOverPlayer(const Services::GSData& scriptData);

}  // namespace Slots
