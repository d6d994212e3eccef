#include "game/lobby/hud/OnLobbyEntered.h"

#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/events/GSFTUEUtils.h"
#include "game/identity/FTUETutorialListener.h"
#include "game/lobby/LobbyScreen.h"
#include "game/machine_view/BarUIBuilder.h"
#include "game/machine_view/TopBarController.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

using Engine::Component;
DESCRIBED(OnLobbyEntered, Component);

static std::string BeginningOfWeek() {
    const auto& week = TheGameState().WelcomeBonusData;
    return week ? week->StartDate : "";
}

void OnLobbyEntered::OverrideFirstTimeEntered(bool argIsFirstTime) {
    _hasGreeted = !argIsFirstTime;
    _knownWeek = BeginningOfWeek();
}

void OnLobbyEntered::OnLobbyLoadingFinished() {
    TheGameState().ChangeLocation(GameLocation::Lobby, UIAction::None);
}

void OnLobbyEntered::OnCreated() {
    _comesFromWheel = TheGameState().CurrentLocation == GameLocation::PremiumWheel;
    auto* bars = _barUIBuilderRetrievalIdentifier
                     ? _barUIBuilderRetrievalIdentifier->RetrieveObject<BarUIBuilder>()
                     : nullptr;
    if (!bars) return;
    for (auto* built : {&bars->OnBottomBarBuilt, &bars->OnTopBarBuilt})
        built->Add(this, [this](Engine::SceneObject&) { OnBarUIBuilt(); });
}

void OnLobbyEntered::OnBarUIBuilt() {
    if (++_barCreatedCount == _triggerCount) OnLobbyUIReady();
}

void OnLobbyEntered::OnLobbyUIReady() {
    ExternalDataRepository::Instance().InboxAccess().RetrieveInboxItems({});
    GSFTUEUtils::CallGSEnterLobby(Engine::Tied(this, [this](std::optional<int> messages) {
        if (!messages) return;
        auto* topBar = _topBarControllerRetrievalIdentifier
                           ? _topBarControllerRetrievalIdentifier->RetrieveObject<TopBarController>()
                           : nullptr;
        if (topBar) topBar->UpdateBars();
        const auto action = std::exchange(TheGameState().SceneLoadAction, SceneLoadActionType::None);
        if (!topBar || action != SceneLoadActionType::Store) return void(StartRoutine(Greet()));
        // One window is enough: the greeting comes on the way back from the next machine.
        topBar->ShowStore(StoreEntryPoint::CanceledPurchase, StoreEntryType::Lobby, UIAction::None);
    }));
}

// The backend may have answered late, when the player is busy with another dialog. Whoever leaves the lobby
// through that dialog is greeted on the way back.
Engine::Routine OnLobbyEntered::Greet() {
    const auto lobby = LobbyScreen::Instance();
    lobby->SetHasShownEnough(_comesFromWheel);  // until it turns out that no window opens
    co_await Engine::Until([this] { return _hasNoLeagueResult && LobbyNews::IsLobbyQuiet(); });
    if (FTUETutorialListener::ShowMissedTour()) co_return;
    const DailyChallengesConfig* challenges = TheGameState().GetDailyChallengesConfig();
    const auto leagues = LeaguesSettings::Instance();
    const bool hasChallenges =
        challenges && challenges->enabled && leagues && leagues->LeagueEnabledAndUnlocked();
    const bool isFirst = !_hasGreeted, opensChallenges = hasChallenges && challenges->displayOnSessionStart;
    // Whoever reaches the level of the week of wins in a machine has been greeted before it begins.
    const bool hasNewWeek = BeginningOfWeek() != _knownWeek;
    if (hasChallenges && !opensChallenges && challenges->displayAsToastsOnStart)
        LobbyScreen::ChallengesAreDue();
    else if (hasNewWeek || (isFirst && (opensChallenges || !hasChallenges)))
        ShowWelcomeBonus({}, [isDue = isFirst && opensChallenges] { _areChallengesDue = isDue; });
    else if (std::exchange(_areChallengesDue, false))
        Overlays::ShowDailyChallengesView();
    if (LobbyNews::IsLobbyQuiet()) lobby->SetHasShownEnough(false);
    OverrideFirstTimeEntered(false);
}

// Does nothing if a link is waiting, because that leads the player elsewhere.
void OnLobbyEntered::ShowWelcomeBonus(std::function<void()> action, std::function<void()> onClosedCallback) {
    const auto& week = TheGameState().WelcomeBonusData;
    if (!week || TheGameState().DeepLinkData) return;
    if (week->GetCurrentWelcomeBonusWeekData() || week->HasADayToCollect())
        Overlays::ShowWelcomeBonusOverlay(std::move(action), std::move(onClosedCallback));
}

}  // namespace Slots
