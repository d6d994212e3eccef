/*
 * Tells whether the leagues are open, gives the player's own standing and loads a set of league
 * sounds. The first two allow for settings or a player state that do not exist yet and then answer
 * false or null.
 */
#include "game/social/leagues/PlayersLeague.h"

#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/core/content/BundleManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeaguesSettings.h"

namespace Slots {

bool AreLeaguesOpen() {
    const auto settings = LeaguesSettings::Instance();
    return settings && settings->LeagueEnabledAndUnlocked();
}

std::shared_ptr<LeagueData> OwnStanding() {
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    return player ? player->LeagueData : nullptr;
}

void LoadLeagueSounds(const char* set) {
    AudioManager::Instance()->LoadAudioEventSet(
        BundleManager::Instance()->LoadAsset<AudioEventSet>("audioall", set), true);
}

}  // namespace Slots
