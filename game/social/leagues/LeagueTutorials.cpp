/*
 * Drives two tutorials for the leagues. The first is an overlay that goes from a full-screen
 * announcement to a series of windows and then to an arrow at the daily challenges button; button
 * presses and animations move it from stage to stage, and the active state of its panels tells
 * which stage it is in. The second stands between the tab buttons and the dialog: while its view
 * is active it lets through only the tab that content has made active, and fires an event for each
 * accepted one.
 */
#include "game/social/leagues/LeagueTutorials.h"

#include "engine/object/Described.h"
#include "engine/scene/World.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/machine_view/TopBarController.h"
#include "game/social/leagues/LeagueTabController.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(RewardsLeagueFTUEPrompt, Overlay);
DESCRIBED(LeagueTabFTUEController, Engine::Component);

static void ReportLeagueTutorial(const char* action, const char* hint) {
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateFTUEEvent(action, "League", hint, "1"));
}
static void PlayLeagueCue(const char* id) { AudioManager::Instance()->TriggerOneShot(id); }

// ---- The introduction ----

void RewardsLeagueFTUEPrompt::OverlayStart() {
    LoadLeagueSounds();
    PlayLeagueCue("leagues_tutorial_takeover_event");
    ReportLeagueTutorial("FtueStart", "");
}

void RewardsLeagueFTUEPrompt::DismissTakeoverPrompt() {
    FullscreenTakeoverPrompt->SetActive(false);
    MultiWindowPrompt->SetActive(true);
    ShowWindow(0);
    PlayRewardLeagueWindowAppearSound();
    ReportLeagueTutorial("Tap", "FullScreen");
}

void RewardsLeagueFTUEPrompt::PlayRewardLeagueWindowAppearSound() {
    PlayLeagueCue("leagues_tutorial_window_event");
}

void RewardsLeagueFTUEPrompt::OnNextButtonPressed() {
    // With four windows, index 2 leads to window 3, but at index 3 the test 4 < 4 fails and the
    // introduction ends.
    windowPromptIndex + 1 < std::ssize(promptWindows) ? ShowWindow(windowPromptIndex + 1)
                                                      : DismissMultiWindowPrompt();
}
void RewardsLeagueFTUEPrompt::OnPreviousButtonPressed() {
    if (windowPromptIndex > 0) ShowWindow(windowPromptIndex - 1);
}

// Turns back a page, and leaves from the first one.
void RewardsLeagueFTUEPrompt::OnBackKey() {
    // On the announcement the back key acts like a tap and moves on to the windows. Once both
    // panels are hidden it does nothing.
    if (FullscreenTakeoverPrompt->IsActive()) return DismissTakeoverPrompt();
    if (!MultiWindowPrompt->IsActive()) return;
    windowPromptIndex > 0 ? OnPreviousButtonPressed() : DismissMultiWindowPrompt();
}

void RewardsLeagueFTUEPrompt::ShowWindow(int index) {
    windowPromptIndex = index;
    for (int page = 0; const auto& window : promptWindows) window->SetActive(page++ == index);
    PreviousButton->SetInteractable(index > 0);
    PlayLeagueCue("leagues_tab_select_event");
}

void RewardsLeagueFTUEPrompt::DismissMultiWindowPrompt() {
    MultiWindowPrompt->SetActive(false);
    BackgroundFade->SetActive(false);
    CloseAnim->SetActive(true);
    PlayLeagueCue("leagues_tutorial_end_event");
    // Taking the action out first means that a second dismissal cannot run it again.
    if (const auto finished = std::exchange(_onFinishedAction, nullptr)) finished();
    ReportLeagueTutorial("Complete", "LeagueIntro");
}

// The arrow belongs to this prompt, so it disappears together with it.
void RewardsLeagueFTUEPrompt::ShowLeagueChallengeTooltip() {
    // Set before the button is looked up, so that DismissTooltip can still remove the overlay when
    // there is no button to point at.
    tooltipActive = true;
    const auto* topBar = Engine::TheWorld().FindComponent<TopBarController>();
    if (!topBar || !topBar->dailyChallengesButton) return;
    LeagueChallengeArrow->SetActive(true);
    LeagueChallengeArrow->SetWorldPosition(topBar->dailyChallengesButton->Host().WorldPosition());
}

void RewardsLeagueFTUEPrompt::DismissTooltip() {
    // Has no effect before the tooltip stage, so an early call cannot cut the introduction short.
    if (tooltipActive) Overlays::RemoveCurrentOverlay(*this);
}

// ---- The tabs ----

void LeagueTabFTUEController::OnStarted() {
    ActiveLeagueTabButton = _leaguePlacementButton;
    // If the leagues are closed the view stays hidden, and presses go straight to the dialog.
    View->SetActive(AreLeaguesOpen());
    PlayLeagueCue("leagues_tutorial_window_event");
}

void LeagueTabFTUEController::OnFTUETabButtonPressed(Engine::Ref<LeagueTabButton> tab) {
    if (!View->IsActive()) return leagueTabController->OnTabButtonPressed(tab);
    // The dialog would ignore a press while busy, but the tutorial would still report it and fire
    // its event. Checking here keeps the two in step.
    if (tab.Get() != ActiveLeagueTabButton.Get() || leagueTabController->IsBusy()) return;
    leagueTabController->OnTabButtonPressed(tab);
    switch (tab->TabTypeProperty()) {
        case TabType::LeaguePlacement:
            ReportLeagueTutorial("Tap", "LeagueRankingTab");
            return _onLeaguePlacementButtonPressed();
        case TabType::LeagueBenefits:
            ReportLeagueTutorial("Tap", "LeagueBenefitsTab");
            return _onLeagueBenefitsButtonPressed();
        case TabType::GlobalRankings:
            ReportLeagueTutorial("Tap", "GlobalRankingsTab");
            return _onGlobalRankingsButtonPressed();
        default: return;
    }
}

void LeagueTabFTUEController::Finish() {
    // Hiding the view is what ends the guidance, because OnFTUETabButtonPressed tests it first.
    View->SetActive(false);
    PlayLeagueCue("leagues_tutorial_end_event");
    ReportLeagueTutorial("Complete", "LeagueChallengeTab");
}

}  // namespace Slots
