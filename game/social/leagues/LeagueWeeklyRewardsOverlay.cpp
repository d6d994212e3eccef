/*
 * Takes the player from last week's standings through the reward to the new league placement. Open
 * places the overlay and Initialize must follow, since it stores the result that the later pages
 * read. Claim switches to the reward sequence, Collect asks the server to credit it, and
 * ShowWeeklyLeaguePlacement adds the last page, whose close button leaves. Both collecting and
 * closing go through Collect, which shares _hasCollectedReward and _isCollecting, so the result is
 * processed before the overlay is left by either path.
 */
#include "game/social/leagues/LeagueWeeklyRewardsOverlay.h"

#include <cstdlib>

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Rectangle.h"
#include "engine/ui/ScrollRect.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/core/text/Format.h"
#include "game/social/SocialWindow.h"
#include "game/social/leagues/LeagueCountdownTimer.h"
#include "game/social/leagues/LeagueIconController.h"
#include "game/social/leagues/LeagueStarsController.h"
#include "game/social/leagues/LeagueTabController.h"
#include "game/social/leagues/PlayerLeagueCell.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueConfig.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(WeeklyLeagueAwardRewardPod, Engine::Component);
DESCRIBED(LeagueWeeklyPlacementOverlay, Engine::Component);
DESCRIBED(LeagueWeeklyRewardsOverlay, Overlay);

void LeagueWeeklyPlacementOverlay::Show(const LeagueStatus& argLeagueStatus, int argRewardAmount,
                                        std::function<void()> onClosePressed) {
    const std::string& type = argLeagueStatus.LeagueType;
    // The type holds tier and stars around a dot: "Gold.3" gives the tier "Gold", the text "Gold
    // League" and 3 stars. Without a dot the name, stars and icon keep their authored state.
    if (const auto dot = type.find('.'); dot != std::string::npos) {
        const std::string tier = type.substr(0, dot);
        _leagueNameText->SetText(tier + " League");
        _leagueStarsController->SetStars(std::atoi(type.c_str() + dot + 1));
        if (const LeagueConfig* config = LeagueConfig::Instance())
            _leagueIconController->SetLeagueIcon(config->GetTierIndexByName(tier));
    }
    _newPerkText->Host().SetActive(argLeagueStatus.ShowNewPerkText);
    _leagueLeagueCountdownTimer->ResetCountdown(LeagueCountdownStyle::LEAGUE_END, {});
    _closeButton->OnClick().Add(this, std::move(onClosePressed));
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateBasicEvent("leagueRewardCollect")
                                      .AddParameter("leaguePlacement", type.empty() ? "None" : type)
                                      .AddParameter("coinOut", argRewardAmount));
}

// ---- The standings ----

LeagueWeeklyRewardsOverlay& LeagueWeeklyRewardsOverlay::Open() {
    auto& overlay = *Engine::Content::Place("LeagueWeeklyRewardsOverlay").Get<LeagueWeeklyRewardsOverlay>();
    Overlays::ShowOverlay(overlay);
    return overlay;
}

void LeagueWeeklyRewardsOverlay::Initialize(const LeagueEndInfo& argLeagueEndReward,
                                            bool argSkipGetLeagueRankRange,
                                            const LeaguePlayers& argPlayerProfileData, bool isDebug) {
    _leagueEndInfo = argLeagueEndReward;
    // A debug result counts as collected from the start, so Collect goes on without a request to
    // the server.
    _hasCollectedReward = isDebug;
    LoadLeagueSounds();
    PlayShowSound();
    // The placement-only path skips the standings and the reward pages, so it needs neither
    // amounts nor rows.
    if (argSkipGetLeagueRankRange) return;

    for (auto* pod : Host().GetAllInChildren<WeeklyLeagueAwardRewardPod>(true))
        pod->SetRewardText(ToText(RewardAmount(), "n0"));
    const PlayerLeagueCell* own = nullptr;
    for (const auto& player : argPlayerProfileData) {
        if (!player) continue;
        auto& row = Engine::Content::Copy(*_playerCellTemplate, _playerRankingVerticalLayoutGroup);
        row.Initialize(*player, PlayerLeagueCellType::LeaguePlacementCell);
        if (player->PlayerId == OwnPlayerId()) own = &row;
    }
    // If the player is not among the rows, the list keeps its initial position.
    if (own) ScrollTo(own->Host());
}

// Brings the row to the middle, as far as the list goes.
void LeagueWeeklyRewardsOverlay::ScrollTo(const Engine::SceneObject& row) const {
    // The rows have only just been added, so their sizes and positions must be computed before
    // they are measured.
    Engine::RebuildLayouts();
    const Engine::SceneObject& rows = *_playerRankingVerticalLayoutGroup;
    auto& list = *rows.GetInParents<Engine::ScrollRect>();
    // The lower limit of 1 avoids dividing by zero when all rows fit in the view.
    const float view = SizeOf(list.ViewRect()).y, hidden = std::max(1.f, SizeOf(rows).y - view);
    // With a view of 400, rows of 1000 and a row of 100 that starts at 500, hidden is 600 and
    // below is 500 + 50 - 200 = 350, which gives about 0.58. A row at the very start gives -150,
    // which is clamped to 0.
    const float below = StartInParent(row, Engine::kVertical) + SizeOf(row).y / 2 - view / 2;
    list.SetVerticalNormalizedPosition(std::clamp(below / hidden, 0.f, 1.f));
}

int LeagueWeeklyRewardsOverlay::RewardAmount() const {
    return _leagueEndInfo.Reward ? _leagueEndInfo.Reward->CoinRewardAmount : 0;
}

// ---- The reward ----

void LeagueWeeklyRewardsOverlay::OnClaimButtonPressed() {
    _standings->SetActive(false);
    _rewardsSequence->SetActive(true);
    AudioManager::Instance()->TriggerOneShot("leagues_weekly_award_01claim_event");
}

void LeagueWeeklyRewardsOverlay::OnCollectButtonPressed() {
    AudioManager::Instance()->TriggerOneShot("leagues_weekly_award_03collect_event");
    Collect([this] { ShowWeeklyLeaguePlacement(); });
}

void LeagueWeeklyRewardsOverlay::Collect(std::function<void()> collected) {
    // Once the reward is credited, later calls go straight on, so closing after a collect sends no
    // second request.
    if (_hasCollectedReward) return collected();
    // A press while the request is running is dropped together with its callback; the first one
    // decides what follows.
    if (std::exchange(_isCollecting, true)) return;
    GSLeagueUtils::ProcessLeagueEnd([overlay = Engine::Ref(this), collected](bool success) {
        // The overlay may be gone when the reply arrives. Its members must not be touched then,
        // and the next step is not run.
        if (!overlay) return LetCoinsFly();
        overlay->_isCollecting = false;
        overlay->_hasCollectedReward = success;
        // After a failure the page stays, _wayOut appears, and another press can try again because
        // both flags are false. A later success hides _wayOut.
        overlay->_wayOut->SetActive(!success);
        if (success) collected();
    });
}

// ---- The new place ----

void LeagueWeeklyRewardsOverlay::ShowWeeklyLeaguePlacement() {
    _standings->SetActive(false);
    _rewardsSequence->SetActive(false);
    LeagueStatus status = _leagueEndInfo.LeagueStatus ? *_leagueEndInfo.LeagueStatus : LeagueStatus();
    // Works on a copy of the status, because the perk flag comes from the result and not from the
    // status itself.
    status.ShowNewPerkText = _leagueEndInfo.NewBetTierUnlocked;
    Engine::Content::Copy(*_placementTemplate, &Host()).Show(status, RewardAmount(), Tied(this, [this] {
                                                                 OnClosePressed();
                                                             }));
    // The placement was just added as a child of the host, so _wayOut is moved to the end after
    // it.
    _wayOut->SetAsLastSibling();
}

void LeagueWeeklyRewardsOverlay::OnClosePressed() {
    // On the placement-only path nothing has been collected yet, so this is where the server is
    // told. If that fails, the overlay stays open.
    Collect([this] { Leave(); });
}

void LeagueWeeklyRewardsOverlay::Leave() {
    PlayHideSound();
    LetCoinsFly(&Host());
    SendTo(_overlayClosed);
    // An open leagues dialog may still show the old bucket, so it is told to load it again.
    if (auto* window = Engine::TheWorld().FindComponent<LeagueTabController>()) window->ResultsWereTold();
    Dismiss();
}

}  // namespace Slots
