#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/object/Clock.h"
#include "game/core/json/RecordMap.h"

namespace Slots {

// What the backend knows about the player and one machine.
class SlotsGSMachineState {
public:
    static constexpr std::string_view DATAKEY = "machineStates", PER_SPIN = "perSpin";

    Engine::Instant FavoriteTimeStamp() const;  // `Engine::Instant{}` if it is not a favourite

    // The value from which a jackpot's display starts: coins if the machine's rate is "perSpin", else the
    // time when the tier was last won. "0" if the tier has none.
    std::string GetJackpotValueFromName(std::string_view jackpotTierName, std::string_view accRate) const;

    // When the tier was last won; null for an unknown tier.
    static std::string SlotsGSMachineState::* ResetOf(std::string_view jackpotTierName);

    bool HasBeenPlayed() const { return spinCount > 0; }

    std::string machineName;
    std::string unlocked;  // empty while the machine is locked
    std::int32_t spinCount = 0;
    std::string Grand, Minor, Major;  // the time when each tier was last won
    std::string Major_coin, Minor_coin;
    bool IsFavorite = false;
    std::string FavoriteDate;  // "Thu Jul 30 2026 14:05:00 GMT+0000"
};

// When the shared jackpots of a machine were last won, by tier.
struct SlotsPlayerGlobalProgressiveState {
    std::string machineName;
    RecordMap<std::string> progressives;
};

}  // namespace Slots
