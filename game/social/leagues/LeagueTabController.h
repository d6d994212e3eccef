#pragma once

#include <functional>
#include <memory>

#include "game/social/SocialWindow.h"
#include "game/state/social/TabType.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

class ButtonDisableHandler;
class GlobalPlacementController;
class IDailyChallengesPage;
class LeagueBenefitsController;
class LeaguePlacementController;
struct PlayerProfileCardData;

class LeagueTabButton : public Engine::Component {
public:
    Engine::Ref<ButtonDisableHandler> Button() const { return _button; }
    TabType TabTypeProperty() const { return _tabType; }
    void SetButtonEnabled(bool argEnabled);  // the chosen tab is the one that cannot be pressed

private:
    TabType _tabType = TabType::None;
    Engine::Ref<ButtonDisableHandler> _button;
    Engine::Ref<Engine::SceneObject> _chosen;
    AUTHORED(LeagueTabButton, _tabType, _button, _chosen)
};

// The dialog with the daily challenges and the leagues: four tabs that share one page area. The tabs are
// disabled while the players of a page are being fetched.
class LeagueTabController : public Overlay {
public:
    void Show(bool withSound, std::function<void()> argClosedCallback, TabType argTabType);
    void OnTabButtonPressed(Engine::Ref<LeagueTabButton> argTabButton);
    void FetchAgain() { OnTabButtonPressed(_currentSelectedTab); }
    void TakeUpNewWeek();    // the week that the window shows is over, and the next one has begun
    void ResultsWereTold();  // last week's, so the player knows of the new league
    void OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData);
    void OnCloseButtonPressed() { HidePrompt(Close); }

    bool IsBusy() const { return _busy; }

    bool AwaitsLeagueResult() const override { return true; }
    void DidFinishHidingPrompt() override;

private:
    void SetBusy(bool isBusy);
    void FetchPlacement();
    void FetchLeaders();
    std::function<void(const PlayerProfileCardData&)> RowPressed();
    void OnDailyChallengePromptClosed();

    Engine::Ref<Engine::SceneObject> DarkBackdrop, _wheel;
    Engine::Ref<LeagueTabButton> _dailyChallengeTab, _leaguePlacementTab, _leagueBenefitsTab,
        _globalRankingsTab;
    Engine::Ref<IDailyChallengesPage> _dailyChallengesController;
    Engine::Ref<LeaguePlacementController> _leaguePlacementController;
    Engine::Ref<LeagueBenefitsController> _leagueBenefitsController;
    Engine::Ref<GlobalPlacementController> _globalPlacementController;
    AUTHORED(LeagueTabController, DarkBackdrop, _wheel, _dailyChallengeTab, _leaguePlacementTab,
             _leagueBenefitsTab, _globalRankingsTab, _dailyChallengesController, _leaguePlacementController,
             _leagueBenefitsController, _globalPlacementController, Show, OnTabButtonPressed, FetchAgain,
             OnCloseButtonPressed)

    Engine::Ref<LeagueTabButton> _currentSelectedTab;
    std::function<void()> _onClosedCallback;
    ProfileOpener _profiles;
    bool _busy = false;
};

}  // namespace Slots
