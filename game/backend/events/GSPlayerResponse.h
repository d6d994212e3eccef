#pragma once

#include <boost/json/value.hpp>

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
};

// The reply's player is the current one from now on.
std::shared_ptr<GSPlayerResponse> TakeOverPlayer(const Services::GSData& scriptData);

}  // namespace Slots
