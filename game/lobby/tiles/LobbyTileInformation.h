#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/object/Clock.h"

namespace Slots {

class IMachineInformation;

// The data of a machine that its tile in the lobby shows.
struct LobbyTileInformation {
    std::string MachineId;
    bool Unlocked = false;
    Engine::Instant LastPlayed;
    bool Favorite = false;
    Engine::Instant FavoriteTime;                     // when the machine became a favourite
    std::string BannerId{}, StickerId{}, TickerId{};  // the decorations of the tile; may be empty
    std::int64_t MachinePopulation = 0;               // the number of players in the machine
    bool GoldEarlyAccess = false, EarlyAccess = false, TempUnlock = false;

    static LobbyTileInformation Of(const IMachineInformation& machine);

    bool IsOpenEarly() const { return GoldEarlyAccess || EarlyAccess || TempUnlock; }
    std::optional<Engine::Instant> BannerMoment() const;  // to which the banner counts
    bool IsPromised() const;    // only players of higher leagues may enter it already, and this one may not
    bool IsComingSoon() const;  // it is promised, or still being built
};

// A column of the lobby's strip: an unlocked machine, or up to two locked ones above each other. An empty
// optional is a divider.
using LobbyTileColumn = std::optional<std::vector<LobbyTileInformation>>;

}  // namespace Slots
