#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/object/Clock.h"
#include "game/core/json/RecordMap.h"

namespace Slots {

// What the backend knows of the player's play on one machine.
class SlotsGSMachineState {
public:
    static constexpr std::string_view DATAKEY = "machineStates", PER_SPIN = "perSpin";

    Engine::Instant FavoriteTimeStamp() const;  // none: the very first moment

    // From what the jackpot's ticker counts: coins, if the machine's rate is per spin, else the time of the
    // tier's last reset. "0" for a tier that has none.
    std::string GetJackpotValueFromName(std::string_view jackpotTierName, std::string_view accRate) const;

    bool HasBeenPlayed() const { return spinCount > 0; }

    std::string machineName;
    std::string unlocked;  // empty: the machine is locked
    std::int32_t spinCount = 0;
    std::string Grand, Minor, Major;  // when each tier was last won
    std::string Major_coin, Minor_coin;
    bool IsFavorite = false;
    std::string FavoriteDate;  // "Thu Jul 30 2026 14:05:00 GMT+0000"
};

// When the jackpots of one machine, which all players share, were last won, by tier.
struct SlotsPlayerGlobalProgressiveState {
    std::string machineName;
    RecordMap<std::string> progressives;
};

}  // namespace Slots
