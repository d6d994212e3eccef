/*
 * Leads from the building of the bars to at most one greeting. OnCreated subscribes to the bars,
 * the last expected bar triggers the call to the backend, and the answer opens the store if that
 * was requested and starts Greet. Greet waits until the lobby is quiet and then picks a window.
 * What the player has already seen is kept in static fields for the whole run, so it outlasts this
 * component.
 */
#include "game/lobby/hud/OnLobbyEntered.h"

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/events/GSFTUEUtils.h"
#include "game/identity/FTUETutorialListener.h"
#include "game/lobby/LobbyScreen.h"
#include "game/machine_view/BarUIBuilder.h"
#include "game/machine_view/TopBarController.h"
#include "game/social/leagues/LeagueWeeklyEndController.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

using Engine::Component;
DESCRIBED(OnLobbyEntered, Component);

// Null if the player has no challenges.
static const DailyChallengesConfig* OpenChallenges() {
    const DailyChallengesConfig* challenges = TheGameState().GetDailyChallengesConfig();
    // Disabled challenges and closed leagues also give null, so callers need no further check.
    return challenges && challenges->enabled && AreLeaguesOpen() ? challenges : nullptr;
}

static bool IsGiftReady() {
    const auto& week = TheGameState().WelcomeBonusData;
    return week && week->IsRewardReady();
}

void OnLobbyEntered::OverrideFirstTimeEntered() {
    const auto& week = TheGameState().WelcomeBonusData;
    const DailyChallengesConfig* challenges = OpenChallenges();
    // An empty _knownWeek marks the first call, so it must be tested before the next line fills
    // it. Without a week it stays empty, and the next call counts as the first again.
    if (_knownWeek.empty()) _areChallengesDue = challenges && challenges->displayOnSessionStart;
    _knownWeek = week ? week->StartDate : "";
}

void OnLobbyEntered::OnLobbyLoadingFinished() {
    TheGameState().ChangeLocation(GameLocation::Lobby, UIAction::None);
}

void OnLobbyEntered::OnCreated() {
    // Must be read before OnLobbyLoadingFinished sets the location to the lobby.
    _comesFromWheel = TheGameState().CurrentLocation == GameLocation::PremiumWheel;
    auto* bars = _barUIBuilderRetrievalIdentifier
                     ? _barUIBuilderRetrievalIdentifier->RetrieveObject<BarUIBuilder>()
                     : nullptr;
    if (!bars) return;
    for (auto* built : {&bars->OnBottomBarBuilt, &bars->OnTopBarBuilt})
        built->Add(this, [this](Engine::SceneObject&) { OnBarUIBuilt(); });
}

void OnLobbyEntered::OnBarUIBuilt() {
    // The test is for equality, so with a count of 2 the second bar starts the greeting and a
    // third would not start it again.
    if (++_barCreatedCount == _triggerCount) OnLobbyUIReady();
}

void OnLobbyEntered::OnLobbyUIReady() {
    ExternalDataRepository::Instance().InboxAccess().RetrieveInboxItems({});
    GSFTUEUtils::CallGSEnterLobby(Engine::Tied(this, [this](std::optional<int>) {
        auto* topBar = _topBarControllerRetrievalIdentifier
                           ? _topBarControllerRetrievalIdentifier->RetrieveObject<TopBarController>()
                           : nullptr;
        if (topBar) topBar->UpdateBars();
        // Taking the action also clears it, so the store doesn't open again at the next arrival.
        const auto action = std::exchange(TheGameState().SceneLoadAction, SceneLoadActionType::None);
        const bool opensStore = topBar && action == SceneLoadActionType::Store;
        if (opensStore)
            topBar->ShowStore(StoreEntryPoint::CanceledPurchase, StoreEntryType::Lobby, UIAction::None);
        StartRoutine(Greet(opensStore));
    }));
}

// The backend may have answered late, when the player is busy with another dialog. Whoever leaves the lobby
// through that dialog is greeted on the way back.
Engine::Routine OnLobbyEntered::Greet(bool hasOpenedStore) {
    const auto lobby = LobbyScreen::Instance();
    lobby->SetHasShownEnough(_comesFromWheel);  // until it turns out that no window opens
    // A ready gift needn't wait for the league's result, but it does wait for a quiet lobby.
    co_await Engine::Until([this] {
        return (IsGiftReady() || _hasNoLeagueResult || _leagueWeek->HasResult()) && LobbyNews::IsLobbyQuiet();
    });
    // Read after the wait, during which the state may have changed.
    const DailyChallengesConfig* challenges = OpenChallenges();
    const auto& week = TheGameState().WelcomeBonusData;
    // The first branch that applies wins. The week counts as news only if its start differs from
    // _knownWeek, which ShowWelcomeBonus updates. _areChallengesDue is cleared only when its own
    // branch is reached, so due challenges survive an arrival that had something more urgent.
    if (IsGiftReady())
        ShowWelcomeBonus();
    else if (hasOpenedStore)
        co_return;
    else if (_leagueWeek->HasResult())
        _leagueWeek->ShowResult();
    else if (FTUETutorialListener::ShowMissedTour())
        co_return;
    else if (challenges && !challenges->displayOnSessionStart && challenges->displayAsToastsOnStart)
        LobbyScreen::ChallengesAreDue();
    else if (week && week->GetCurrentWelcomeBonusWeekData() && week->StartDate != _knownWeek)
        ShowWelcomeBonus();
    else if (std::exchange(_areChallengesDue, false))
        Overlays::ShowDailyChallengesView();
    // A lobby that is still quiet means that no window has opened, so the early mark is taken
    // back. The branches that return early leave it as it was set.
    if (LobbyNews::IsLobbyQuiet()) lobby->SetHasShownEnough(false);
}

void OnLobbyEntered::ShowWelcomeBonus() {
    // Comes before the overlay, so the same week isn't news at the next arrival.
    OverrideFirstTimeEntered();
    Overlays::ShowWelcomeBonusOverlay({});
}

}  // namespace Slots
