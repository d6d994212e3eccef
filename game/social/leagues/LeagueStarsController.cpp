/*
 * Shows the first stars of an authored row and hides the rest. With _useForCurrentPlayer set it
 * takes the player's own count at start; otherwise SetStars decides.
 */
#include "game/social/leagues/LeagueStarsController.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueRecords.h"
#include "game/state/social/LeaguesSettings.h"

namespace Slots {

DESCRIBED(LeagueStarsController, Engine::Component);

void LeagueStarsController::OnStarted() {
    if (!_useForCurrentPlayer) return;
    const auto leagues = LeaguesSettings::Instance();
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    const bool hasStanding = leagues && leagues->LeagueEnabledAndUnlocked() && player->LeagueData;
    SetStars(hasStanding ? player->LeagueData->LeagueStars : 0);
}

void LeagueStarsController::SetStars(int activeStarsCount) {
    // The count falls by one per star: 2 of 3 stars tests 2, 1 and 0 against zero, so the third is
    // hidden.
    for (const auto& star : _starObjects) star->SetActive(activeStarsCount-- > 0);
}

}  // namespace Slots
