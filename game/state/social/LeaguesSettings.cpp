/*
 * Decides whether leagues are open to the current player, by combining the published switches with
 * the level set for the daily challenges.
 */
#include "game/state/social/LeaguesSettings.h"

#include "game/core/json/RecordType.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/DailyChallengesConfig.h"

namespace Slots {

RECORD(LeaguesSettings, (),
       (Enabled, GlobalRankingsEnabled, LeagueBenefitsEnabled, LeaguePerksEnabled, LeagueWeeklyAwards));

// Fetched anew at each call, so callers must check for null each time.
std::shared_ptr<LeaguesSettings> LeaguesSettings::Instance() {
    return GlobalData::Instance()->GetData<LeaguesSettings>(GlobalData::s_LeaguesSettings);
}

// A missing player or missing challenge configuration counts as locked.
bool LeaguesSettings::LeagueEnabledAndUnlocked() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const DailyChallengesConfig* challenges = TheGameState().GetDailyChallengesConfig();
    return Enabled && player && challenges && player->Level >= challenges->unlockLevel;
}

// Stays true for as long as the player is at exactly that level, and doesn't consult Enabled.
bool LeaguesSettings::IsCurrentLevelNewlyUnlocked() const {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const DailyChallengesConfig* challenges = TheGameState().GetDailyChallengesConfig();
    return player && challenges && player->Level == challenges->unlockLevel;
}

}  // namespace Slots
