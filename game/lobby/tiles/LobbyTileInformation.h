#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

class IMachineInformation;

// What a tile of the lobby shows of its machine.
struct LobbyTileInformation {
    std::string MachineId;
    bool Unlocked = false;
    Engine::Instant LastPlayed;
    bool Favorite = false;
    Engine::Instant FavoriteTime;                     // since when
    std::string BannerId{}, StickerId{}, TickerId{};  // what hangs on the tile; empty: nothing
    std::int64_t MachinePopulation = 0;               // so many players are in the machine
    bool GoldEarlyAccess = false, EarlyAccess = false, TempUnlock = false;

    static LobbyTileInformation Of(const IMachineInformation& machine);

    bool IsOpenEarly() const { return GoldEarlyAccess || EarlyAccess || TempUnlock; }
    std::optional<int> OpensAtLevel() const;  // its banner says so
    bool IsComingSoon() const;  // for this player: the early access is for those whose league has earned it
};

// What stands at one place of the lobby's strip: an unlocked machine, or up to two locked ones, one above the
// other. None: a divider.
using LobbyTileColumn = std::optional<std::vector<LobbyTileInformation>>;

}  // namespace Slots
