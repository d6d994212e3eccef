/*
 * Copies what a tile shows out of the backend's machine, and derives from this copy when its
 * banner ends and whether the player has to wait for the machine.
 */
#include "game/lobby/tiles/LobbyTileInformation.h"

#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/core/text/Parse.h"
#include "game/state/social/LeagueConfig.h"

namespace Slots {

// A machine that is no favourite gets the earliest possible instant, so its favourite time never
// lies after that of a real favourite.
LobbyTileInformation LobbyTileInformation::Of(const IMachineInformation& machine) {
    return {.MachineId = machine.MachineId(),
            .Unlocked = machine.Unlocked(),
            .LastPlayed = machine.LastEntered(),
            .Favorite = machine.Favorite(),
            .FavoriteTime = machine.Favorite() ? machine.FavoriteTime() : Engine::Instant::min(),
            .BannerId = machine.BannerId(),
            .StickerId = machine.StickerId(),
            .TickerId = machine.TickerId(),
            .MachinePopulation = machine.MachinePopulation(),
            .GoldEarlyAccess = machine.GoldEarlyAccess(),
            .EarlyAccess = machine.EarlyAccess(),
            .TempUnlock = machine.TempUnlock()};
}

std::optional<Engine::Instant> LobbyTileInformation::BannerMoment() const {
    // The moment follows the first colon. Later colons, as in a time of day, stay part of the
    // parsed text. An id without a colon has no moment.
    const auto colon = BannerId.find(':');
    if (colon == BannerId.npos) return {};
    return GameUtils::ParseDateTime(BannerId.substr(colon + 1));
}

bool LobbyTileInformation::IsComingSoon() const { return BannerId == "coming_soon" || IsPromised(); }

bool LobbyTileInformation::IsPromised() const {
    if (!GoldEarlyAccess) return false;
    const LeagueConfig* leagues = LeagueConfig::Instance();
    // As long as there is no league configuration, the perk counts as locked, and the machine as
    // promised.
    return !leagues || !leagues->IsPlayerPerkUnlocked(LeaguePerk::LEAGUE_PERK_GOLD_EARLY_ACCESS);
}

}  // namespace Slots
