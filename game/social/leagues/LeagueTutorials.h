#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Button.h"
#include "game/ui/dialogs/Overlay.h"

namespace Slots {

class LeagueTabButton;
class LeagueTabController;

// Introduces the leagues at the level that opens them: a fanfare, four pages, and an arrow to their button.
class RewardsLeagueFTUEPrompt : public Overlay {
public:
    void AddFinishedAction(std::function<void()> onFinishedAction) {
        _onFinishedAction = std::move(onFinishedAction);
    }
    void DismissTakeoverPrompt();
    void OnNextButtonPressed();
    void OnPreviousButtonPressed();
    void DismissMultiWindowPrompt();

    // ---- Called by animations ----

    void PlayRewardLeagueWindowAppearSound();
    void ShowLeagueChallengeTooltip();
    void DismissTooltip();

    bool IsShowing() const override { return true; }
    void OnBackKey() override;
    bool IsInNobodysWay() const override { return tooltipActive; }
    void OverlayStart() override;

private:
    void ShowWindow(int index);

    Engine::Ref<Engine::SceneObject> FullscreenTakeoverPrompt, MultiWindowPrompt, CloseAnim,
        LeagueChallengeArrow, BackgroundFade;
    std::vector<Engine::Ref<Engine::SceneObject>> promptWindows;
    Engine::Ref<Engine::Button> PreviousButton;
    AUTHORED(RewardsLeagueFTUEPrompt, FullscreenTakeoverPrompt, MultiWindowPrompt, CloseAnim,
             LeagueChallengeArrow, BackgroundFade, promptWindows, PreviousButton, AddFinishedAction,
             DismissTakeoverPrompt, OnNextButtonPressed, OnPreviousButtonPressed,
             PlayRewardLeagueWindowAppearSound, ShowLeagueChallengeTooltip, DismissTooltip)

    int windowPromptIndex = 0;
    bool tooltipActive = false;
    std::function<void()> _onFinishedAction;
};

// Guides the player through the tabs when the dialog of the leagues opens for the first time. Only one tab
// reacts at a time; content defines what follows each press.
class LeagueTabFTUEController : public Engine::Component {
public:
    void OnFTUETabButtonPressed(Engine::Ref<LeagueTabButton> tab);
    void SetNewActiveTabButton(Engine::Ref<LeagueTabButton> tab) { ActiveLeagueTabButton = tab; }
    void SetNoActiveTabButtons() { ActiveLeagueTabButton = nullptr; }
    void Finish();  // from now on all tabs react

    void OnStarted() override;

private:
    Engine::Ref<LeagueTabController> leagueTabController;
    Engine::Ref<Engine::SceneObject> View;
    Engine::Ref<LeagueTabButton> _leaguePlacementButton;
    Engine::Event<> _onLeaguePlacementButtonPressed, _onLeagueBenefitsButtonPressed,
        _onGlobalRankingsButtonPressed;
    AUTHORED(LeagueTabFTUEController, leagueTabController, View, _leaguePlacementButton,
             _onLeaguePlacementButtonPressed, _onLeagueBenefitsButtonPressed, _onGlobalRankingsButtonPressed,
             OnFTUETabButtonPressed, SetNewActiveTabButton, SetNoActiveTabButtons, Finish)

    Engine::Ref<LeagueTabButton> ActiveLeagueTabButton;
};

}  // namespace Slots
