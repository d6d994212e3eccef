/*
 * Copies two independent parts of a lobby reply into the game state, first the week of wins and
 * then the current machine's banner.
 */
#include "game/backend/events/LobbyReply.h"

#include "game/backend/events/AskBackend.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/rewards/WelcomeBonusData.h"

namespace Slots {

void TakeOverLobbyReply(const Services::GSData& scriptData) {
    // Try keeps an unreadable week from stopping the banner's update below.
    if (const auto bonus = scriptData.GetGSData("welcomeBonus"))
        Try("the lobby's week of wins",
            [&] { TheGameState().UpdateWelcomeBonusData(RecordOf<WelcomeBonusData>(bonus)); });

    const auto& machine = TheGameState().CurrentMachineProfile;
    if (!machine) return;
    // The banners are keyed by machine name, and a gap anywhere in this path ends in the check
    // below.
    const auto banner =
        scriptData.GetGSData("machineInfo").GetGSData(machine->name).GetGSData("jackpotBannerData");
    if (!banner) return;
    // Once there is a banner, a missing value becomes 0 or an empty text instead of keeping the
    // old one.
    machine->BannerMin = banner.GetLong("min").value_or(0);
    machine->BannerMax = banner.GetLong("max").value_or(0);
    machine->BannerRateInc = banner.GetLong("rateInc").value_or(0);
    machine->BannerAccRate = banner.GetString("accRate").value_or("");
}

}  // namespace Slots
