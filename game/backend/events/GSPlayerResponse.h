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

// The player's state and coins after a reward.
struct GSPlayerResponse {
    std::shared_ptr<SlotsGSPlayerState> player;  // null if it could not be read
    RecordMap<boost::json::value> balanceUpdates;
    std::int64_t coinsAwarded = 0;
};

// Makes the reply's player state the current one, and credits its coins.
std::shared_ptr<GSPlayerResponse> TakeOverPlayer(const Services::GSData& scriptData);

}  // namespace Slots
