/*
 * Runs a dialog whose four tabs share one page area. Show decides which tabs are visible and then
 * selects the requested one through OnTabButtonPressed, the same path that presses, a new week and
 * told results take. That method swaps the chosen button, hides the old page and either opens the
 * new one directly or starts a fetch. During a fetch _busy blocks further switches, and the reply
 * clears it before its page is activated and filled. Closing ends in DidFinishHidingPrompt, which
 * calls the callback given to Show.
 */
#include "game/social/leagues/LeagueTabController.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/social/leagues/IDailyChallengesPage.h"
#include "game/social/leagues/LeagueBenefitsController.h"
#include "game/social/leagues/LeagueLists.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/player/ProfileRecords.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(LeagueTabButton, Engine::Component);
DESCRIBED(LeagueTabController, Overlay);

void LeagueTabButton::SetButtonEnabled(bool argEnabled) {
    _button->SetButtonEnabled(argEnabled, false);
    // The mark is the inverse of the enabled state, so a tab that cannot be pressed is also the
    // one shown as chosen.
    _chosen->SetActive(!argEnabled);
}

// Lets a button in content open the player's bucket directly.
class LoadLeaguesWindow : public Engine::Component {
public:
    void LaunchLeagueWindow() {
        if (AreLeaguesOpen()) Overlays::ShowDailyChallengesView(true, {}, TabType::LeaguePlacement);
    }

private:
    AUTHORED(LoadLeaguesWindow, LaunchLeagueWindow)
};
DESCRIBED(LoadLeaguesWindow, Engine::Component);

// ---- Opening ----

void LeagueTabController::Show(bool withSound, std::function<void()> argClosedCallback, TabType argTabType) {
    _onClosedCallback = std::move(argClosedCallback);
    LoadLeagueSounds();
    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt(withSound);
    sound = true;

    const bool isOpen = AreLeaguesOpen();
    _leaguePlacementTab->Host().SetActive(isOpen);
    _leagueBenefitsTab->Host().SetActive(isOpen && LeaguesSettings::Instance()->LeagueBenefitsEnabled);
    _globalRankingsTab->Host().SetActive(isOpen && LeaguesSettings::Instance()->GlobalRankingsEnabled);
    // Selecting by type goes through the normal press, so the first page is loaded like any later
    // one. A type that no tab carries leaves the page area as it was.
    for (const auto& tab : {_dailyChallengeTab, _leaguePlacementTab, _leagueBenefitsTab, _globalRankingsTab})
        if (tab->TabTypeProperty() == argTabType) OnTabButtonPressed(tab);
}

// ---- The pages ----

void LeagueTabController::OnTabButtonPressed(Engine::Ref<LeagueTabButton> argTabButton) {
    // Drops presses during a fetch. Otherwise the reply could activate its list page while another
    // tab is already chosen.
    if (_busy) return;
    // The old button is enabled before the new one is disabled. FetchAgain passes the tab that is
    // already selected, and in the reverse order it would end up enabled.
    if (_currentSelectedTab) _currentSelectedTab->SetButtonEnabled(true);
    _currentSelectedTab = argTabButton;
    _currentSelectedTab->SetButtonEnabled(false);
    AudioManager::Instance()->TriggerOneShot("leagues_tab_select_event");

    const TabType type = argTabButton->TabTypeProperty();
    _dailyChallengesController->RestoreLocation();
    _dailyChallengesController->Host().SetActive(type == TabType::DailyChallenge);
    _leagueBenefitsController->Host().SetActive(type == TabType::LeagueBenefits);
    // Both list pages stay hidden here even if their own tab was pressed. FetchPlacement and
    // FetchLeaders show them once there is something to fill them with.
    _leaguePlacementController->Host().SetActive(false);
    _globalPlacementController->Host().SetActive(false);
    switch (type) {
        case TabType::DailyChallenge:
            return _dailyChallengesController->Show(Tied(this, [this] { OnDailyChallengePromptClosed(); }),
                                                    true);
        case TabType::LeaguePlacement: return FetchPlacement();
        case TabType::LeagueBenefits: return _leagueBenefitsController->Initialize();
        case TabType::GlobalRankings: return FetchLeaders();
        case TabType::None: return;
    }
}

void LeagueTabController::TakeUpNewWeek() {
    GSLeagueUtils::GetLeagueEndRewards(Tied(this, [this](std::shared_ptr<LeagueEndInfoContainer> league) {
        // Without a reply, or when TakeLeagueTimes returns false, the current page stays as it is.
        if (league && GSLeagueUtils::TakeLeagueTimes(*league)) FetchAgain();
    }));
}

void LeagueTabController::ResultsWereTold() {
    // Only the bucket page is loaded again; a player on another tab is not disturbed, and the
    // bucket is fetched anyway when its tab is next pressed.
    if (_currentSelectedTab->TabTypeProperty() == TabType::LeaguePlacement) FetchAgain();
}

void LeagueTabController::SetBusy(bool isBusy) {
    // Besides guarding OnTabButtonPressed, the flag is read through IsBusy by the tab tutorial,
    // which must not advance on a press that would be dropped.
    _busy = isBusy;
    _wheel->SetActive(isBusy);
}

// Also fetches the friends, because the profiles that open from the rows show who is a friend.
void LeagueTabController::FetchPlacement() {
    const auto standing = OwnStanding();
    // The request needs the short code of the player's standing. Without a standing the page is
    // shown at once with null data, and the dialog never becomes busy.
    if (!standing) {
        _leaguePlacementController->Host().SetActive(true);
        return _leaguePlacementController->Initialize(nullptr, {});
    }
    SetBusy(true);
    GSLeagueUtils::GetLeaguePlacementData(
        standing->LBShortCode, Tied(this, [this](std::shared_ptr<LeagueBucketInfo> bucket) {
            // The friends are requested only after the bucket has arrived, and the dialog stays
            // busy across both requests. The inner callback captures the shared pointer, which
            // keeps the bucket alive until Initialize gets the raw pointer. A null bucket reaches
            // Initialize as null, as in the case without a standing.
            ExternalDataRepository::Instance().PlayerInformation().LoadPlayerFriends(
                SlotsGSPlayerState::CurPlayerState->userId, Tied(this, [this, bucket] {
                    SetBusy(false);
                    _leaguePlacementController->Host().SetActive(true);
                    _leaguePlacementController->Initialize(bucket.get(), RowPressed());
                }));
        }));
}

void LeagueTabController::FetchLeaders() {
    constexpr int kLeaders = 25;
    SetBusy(true);
    GSLeagueUtils::GetGlobalPlacementData(
        kLeaders, Tied(this, [this](std::shared_ptr<GlobalRankingInfo> leaders) {
            SetBusy(false);
            _globalPlacementController->Host().SetActive(true);
            _globalPlacementController->Initialize(leaders.get(), RowPressed());
        }));
}

std::function<void(const PlayerProfileCardData&)> LeagueTabController::RowPressed() {
    return Tied(this, [this](const PlayerProfileCardData& card) { OnPlayerProfilePressed(card); });
}

void LeagueTabController::OnPlayerProfilePressed(const PlayerProfileCardData& argFriendData) {
    _profiles.Open(*this, argFriendData.PlayerID);
}

// ---- Closing ----

void LeagueTabController::OnDailyChallengePromptClosed() { HidePrompt(Close, false, true, false); }

void LeagueTabController::DidFinishHidingPrompt() {
    _dailyChallengesController->RestoreLocation();
    Overlay::DidFinishHidingPrompt();
    // The callback is taken out of the member before it runs, so it is called at most once per
    // Show, and an empty one is skipped.
    if (const auto closed = std::exchange(_onClosedCallback, nullptr)) closed();
}

}  // namespace Slots
