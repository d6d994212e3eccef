/*
 * Shows one tier at a time, with a cell for each of its stars, and turns to the neighbouring tiers
 * by button or swipe. Both ways lead through TurnPage, which moves _currentLeagueIndex, to
 * SetLeagueData, which brings the index into range and redraws the whole page from the
 * configuration and the player's standing. The cells are kept from tier to tier and set up again
 * on each redraw.
 */
#include "game/social/leagues/LeagueBenefitsController.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioManager.h"
#include "game/core/text/Format.h"
#include "game/social/leagues/LeagueBadges.h"
#include "game/social/leagues/LeagueBenefitCell.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/social/LeagueRecords.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(LeagueBenefitsController, Engine::Component);

void LeagueBenefitsController::Initialize() {
    // Cells exist once a page has been drawn. If the configuration was missing the first time,
    // there are none, and the next call tries again.
    if (!_benefitCells.empty()) return;
    _swipeDetection->SwipeProtocol = this;
    _currentLeagueIndex = OwnStanding() ? OwnStanding()->LeagueTier : 0;
    SetLeagueData();
}

void LeagueBenefitsController::DidSwipeInDirection(SwipeDetection&, Direction direction) {
    // The page follows the finger: a swipe to the right brings in the tier on the left.
    if (direction == Direction::Right) OnPreviousLeaguePagePressed();
    if (direction == Direction::Left) OnNextLeaugePagePressed();
}

void LeagueBenefitsController::TurnPage(int step) {
    AudioManager::Instance()->TriggerOneShot("lobby_tab_all_event");
    // May step outside the range for a moment; SetLeagueData clamps it. With five tiers, a step
    // from 4 to 5 ends at 4 again.
    _currentLeagueIndex += step;
    SetLeagueData();
}

void LeagueBenefitsController::SetLeagueData() {
    const LeagueConfig* config = LeagueConfig::Instance();
    // An empty list must stop here, because std::clamp needs an upper bound that isn't below the
    // lower one, and last would be -1.
    if (!config || config->Leagues.empty()) return;
    const int last = int(config->Leagues.size()) - 1;
    _currentLeagueIndex = std::clamp(_currentLeagueIndex, 0, last);
    const LeagueTierData& tier = config->Leagues[std::size_t(_currentLeagueIndex)];
    // A player without a standing is treated as one with default league data.
    const LeagueData standing = OwnStanding() ? *OwnStanding() : LeagueData();

    while (_benefitCells.size() < tier.Stars.size()) {
        _benefitCells.emplace_back(&Engine::Content::Copy(*_cellTemplate, _benefitsLayoutGroup));
        _benefitCells.back()->Host().SetAsFirstSibling();  // the highest star stands at the top
    }
    for (std::size_t index = 0; index < _benefitCells.size(); ++index) {
        LeagueBenefitCell& cell = *_benefitCells[index];
        cell.Host().SetActive(index < tier.Stars.size());
        // A tier with three stars leaves the cells at indices 3 and up hidden and untouched.
        if (index >= tier.Stars.size()) continue;
        // Stars count from 1, so the cell at index 0 is the first star.
        const int stars = int(index) + 1;
        cell.Initialize(tier.Stars[index].Benefits, stars,
                        config->IsPlayerQualifiedForLeague(standing, tier.Name, stars),
                        config->IsCurrentLeagueTierAndStars(standing, tier.Name, stars));
        // Perks are optional, and none counts as locked. The first perk's state decides the colour
        // of all the star's perks.
        const auto perks = tier.Stars[index].Perks.value_or(std::vector<LeaguePerk>());
        cell.InitializePerksInfo(perks, !perks.empty() && config->IsPlayerPerkUnlocked(perks.front().Name));
    }

    _buttonBenefitsLeft->SetButtonEnabled(_currentLeagueIndex > 0);
    _buttonBenefitsRight->SetButtonEnabled(_currentLeagueIndex < last);
    for (int page = 0; const auto& pip : _leagueTierPipImages) pip->SetActive(page++ == _currentLeagueIndex);
    _leagueBonusController->SetLeagueTier(_currentLeagueIndex);
    _headerText->SetText(tier.Name + " Rewards");
    // Reaching the tier's last star counts as having the whole tier.
    const bool isFullyUnlocked =
        config->IsPlayerQualifiedForLeague(standing, tier.Name, int(tier.Stars.size()));
    _subheaderText->SetText(Format(isFullyUnlocked
                                       ? "All {0} League Ranks Achieved!"
                                       : "Climb through the {0} League ranks to earn Additional Benefits!",
                                   tier.Name));
}

}  // namespace Slots
