#pragma once

#include <functional>
#include <memory>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/events/EventChannels.h"
#include "game/state/social/LeagueRecords.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

class LeagueCountdownTimer;
class LeagueIconController;
class LeagueStarsController;
class PlayerLeagueCell;

class WeeklyLeagueAwardRewardPod : public Engine::Component {
public:
    void SetRewardText(std::string argRewardText) { _rewardTextField->SetText(std::move(argRewardText)); }

private:
    Engine::Ref<Engine::Label> _rewardTextField;
    AUTHORED(WeeklyLeagueAwardRewardPod, _rewardTextField)
};

// Shows the player's new league, and how long the new week lasts.
class LeagueWeeklyPlacementOverlay : public Engine::Component {
public:
    void Show(const LeagueStatus& argLeagueStatus, int argRewardAmount, std::function<void()> onClosePressed);

private:
    Engine::Ref<LeagueIconController> _leagueIconController;
    Engine::Ref<LeagueStarsController> _leagueStarsController;
    Engine::Ref<Engine::Label> _leagueNameText, _newPerkText;
    Engine::Ref<LeagueCountdownTimer> _leagueLeagueCountdownTimer;
    Engine::Ref<Engine::Button> _closeButton;
    AUTHORED(LeagueWeeklyPlacementOverlay, _leagueIconController, _leagueStarsController, _leagueNameText,
             _newPerkText, _leagueLeagueCountdownTimer, _closeButton)
};

// The result of a league's week in three steps: the final standings, the reward, the new league. Without a
// reward only the last step is shown. If collecting fails, the result is shown again at the next visit to the
// lobby.
class LeagueWeeklyRewardsOverlay : public Overlay {
public:
    static LeagueWeeklyRewardsOverlay& Open();

    // In debug mode no request is sent to the backend.
    void Initialize(const LeagueEndInfo& argLeagueEndReward, bool argSkipGetLeagueRankRange,
                    const LeaguePlayers& argPlayerProfileData, bool isDebug);
    void OnClaimButtonPressed();
    void OnCollectButtonPressed();
    void ShowWeeklyLeaguePlacement();
    void OnClosePressed();
    void Leave();

    bool IsShowing() const override { return true; }

private:
    void Collect(std::function<void()> collected);
    int RewardAmount() const;
    void ScrollTo(const Engine::SceneObject& row) const;

    Engine::Ref<Engine::SceneObject> _standings, _rewardsSequence, _playerRankingVerticalLayoutGroup, _wayOut;
    Engine::Ref<PlayerLeagueCell> _playerCellTemplate;
    Engine::Ref<LeagueWeeklyPlacementOverlay> _placementTemplate;
    std::shared_ptr<EventIdentifier> _overlayClosed;
    AUTHORED(LeagueWeeklyRewardsOverlay, _standings, _rewardsSequence, _playerRankingVerticalLayoutGroup,
             _wayOut, _playerCellTemplate, _placementTemplate, _overlayClosed, OnClaimButtonPressed,
             OnCollectButtonPressed, Leave)

    LeagueEndInfo _leagueEndInfo;
    bool _hasCollectedReward = false, _isCollecting = false;
};

}  // namespace Slots
