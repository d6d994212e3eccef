/*
 * Works out the player's league bonus for the store and shows it as an emblem with a percentage.
 * `Refresh` reads the current state anew each time and hides or shows the whole host object
 * accordingly.
 */
#include "game/store/window/StoreLeagueBonus.h"

#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/social/LeagueRecords.h"
#include "game/state/social/LeaguesSettings.h"

namespace Slots {

DESCRIBED(StoreLeagueBonus, Engine::Component);

float StoreLeagueBonus::Benefit() {
    const auto settings = LeaguesSettings::Instance();
    // Locked leagues or a missing configuration count as no bonus.
    const auto* leagues =
        settings && settings->LeagueEnabledAndUnlocked() ? LeagueConfig::Instance() : nullptr;
    return leagues ? leagues->GetLeagueBenefitsForPlayer(LeagueBenefitType::STORE_BONUS) : 0;
}

void StoreLeagueBonus::Refresh() {
    const float benefit = Benefit();
    Host().SetActive(benefit > 0);
    if (benefit <= 0) return;
    const auto tier = std::size_t(SlotsGSPlayerState::CurPlayerState->LeagueData->LeagueTier);
    // A tier without an emblem keeps the picture already there.
    if (emblem && tier < emblems.size()) emblem->SetPicture(emblems[tier]);
    // A benefit of 0.125 becomes 12.5, which the default pattern shows as "(+12.5%)".
    if (leagueBonus) leagueBonus->SetText(Format(leagueBonusDisplay, ToText(benefit * 100, "0.##")));
}

}  // namespace Slots
