/*
 * Takes the game from a finished login to a usable player account. `Work` waits for
 * authentication, collects the property sets, checks the version, loads the game state and then
 * requests the player's data, whose callback feeds `TakePlayerState`. The callbacks and `Work`
 * share `_propertySets`, `_isUpdatingPlayerState` and `_hasPlayerState`: the callbacks change
 * them, and `Work` polls them. If the version is too old, the step reports neither success nor
 * failure, so the loading sequence stays behind the upgrade prompt.
 */
#include "game/startup/loading/GameSparksObserver.h"

#include "engine/app/Device.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/storage/Preferences.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IClubSettings.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/AskBackend.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/backend/events/GSVavurUtils.h"
#include "game/core/text/Versions.h"
#include "game/identity/FTUETutorialListener.h"
#include "game/identity/LoginViewController.h"
#include "game/identity/PlayerStateSync.h"
#include "game/machine_view/UnfinishedWin.h"
#include "game/retention/JackpotNews.h"
#include "game/retention/challenges/DailyChallengesToastManager.h"
#include "game/retention/daily_wheel/SlotsDailySpinManager.h"
#include "game/startup/StateWatcher.h"
#include "game/startup/loading/KillSwitchConfig.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/SlotsGlobals.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "services/backend/client/GS.h"

namespace Slots {

DESCRIBED(GameSparksObserver, LoadingStep);

namespace {

// Reported after authentication, for each property set, by `SetupPlayerState` and after the last
// wait. Two property sets, for example, would make five reports of 0.2, together 1.
constexpr float PROGRESS_PORTION = 0.2f;
constexpr const char* kDisplayName = "_DISPLAY_NAME_";

// Seconds. Requests have their own time limits; this one is for cases without any answer.
constexpr double kPatience = 60;

// Returns in both cases, when the condition holds and when the time is up, without telling which.
// Callers must therefore check the result themselves. A wait that begins at 100 seconds gives up
// at the first check after 160.
Engine::Routine Wait(std::function<bool()> condition) {
    const double end = Engine::Time().real + kPatience;
    co_await Engine::Until(
        [condition = std::move(condition), end] { return condition() || Engine::Time().real > end; });
}

}  // namespace

Engine::Routine GameSparksObserver::Work() {
    co_await Wait(Services::GS::Authenticated);
    if (!Services::GS::Authenticated()) co_return Fail(ServerErrors::GSNotAuth);
    // `Begin` has already set a start time. Setting it again leaves the wait for authentication
    // out of the measured duration.
    _payload->StartTime = timer;
    Report(PROGRESS_PORTION);

    GlobalData::Instance()->GetAllPropertySetData(Tied(this, [this](bool hasArrived) {
        if (!hasArrived) return Fail(ServerErrors::GSGetConfig);
        // A set that fails is not counted, so the wait below does not end and `Work` cannot go on
        // to `Succeed` after the failure.
        ++_propertySets;
        Report(PROGRESS_PORTION);
    }));
    const int all = int(GlobalData::PropertySetList().size());
    co_await Engine::Until([this, all] { return _propertySets == all; });

    if (const auto config = GlobalData::Instance()->GetData<KillSwitchConfig>(GlobalData::s_KillSwitchConfig))
        SlotsGlobals::MinVersion = config->minVersion;
    // The player cannot continue with this version.
    if (GameUtils::CompareVersion(SlotsGlobals::MinVersion, GameUtils::GetVersionNumber()) ==
        CompareResult::LeftGreaterThanRight)
        co_return loginViewController->ShowForceUpgradePrompt();
    if (!LoadGameState()) co_return Fail(ServerErrors::GameStateLoad);
    SetDisplayName();
    ExternalDataRepository& data = ExternalDataRepository::Instance();
    StoreData::Instance().UpdateStore({});
    data.StoreInformation().RefreshStoreInformation();
    StateWatcher::Instance()->SetUp();
    DailyChallengesToastManager::Instance();  // both are created now, so that they receive all news
    JackpotNews::Instance();

    // Must precede the wait: it raises `_isUpdatingPlayerState`, without which the condition could
    // hold before the data has been requested.
    SetupPlayerState();
    co_await Wait([this, &data] {
        return !_isUpdatingPlayerState && data.VideoForVirtualCurrencyInformation().IsVideoInitialized() &&
               !data.LobbyInformation().Updating() && !data.StoreInformation().IsUpdating();
    });
    Report(PROGRESS_PORTION);
    // The wait also ends after 60 seconds. Only a missing player state is a failure then; a store
    // or lobby that is still updating does not stop the game.
    if (!_hasPlayerState) co_return Fail(ServerErrors::GSGetPlayer);
    FTUETutorialListener::BeginHere();
    UnfinishedWin::Instance()->TellWhatWasLeft();
    SlotsDailySpinManager::TellWhatWasLeft();
    LobbyNews::Instance()->TellWhatIsLeft();
    SetUpClubs();
    // Comes last, because steps that wait for `GAMESPARKS_STATE` may begin inside this call.
    Succeed();
}

// Starting the game does not wait for the data of the player's club.
void GameSparksObserver::SetUpClubs() {
    const std::string* settings = GlobalData::Instance()->GetJSON("ClubSettings");
    if (!settings) return;
    ExternalDataRepository& data = ExternalDataRepository::Instance();
    Try("the clubs' settings", [&] { data.ClubSettings().UpdateSettings(*settings); });
    data.PlayerInformation().JoinedClub();
}

// An exception derived from `std::exception` is logged and turned into `false`, which `Work`
// reports as `GameStateLoad`.
bool GameSparksObserver::LoadGameState() try {
    TheGameState().LoadFromConfig(true);
    return true;
} catch (const std::exception& failure) {
    Engine::LogError(std::string("GameState.LoadFromConfig failed while loading, forcing a restart!! ") +
                     failure.what());
    return false;
}

// Uses the name of the device until the player chooses a name.
void GameSparksObserver::SetDisplayName() {
    if (!Engine::Preferences::GetText(kDisplayName).empty()) return;
    GSPlayerStateUtils::SetPlayerDisplayName(Engine::TheDevice().Name(), [](const std::string& name) {
        // An empty answer is not stored, so the next start tries again.
        if (!name.empty()) Engine::Preferences::SetText(kDisplayName, name);
    });
}

void GameSparksObserver::SetupPlayerState() {
    _isUpdatingPlayerState = true;
    Report(PROGRESS_PORTION);
    ExternalDataRepository::Instance().PlayerInformation().Initialize(
        Tied(this, [this](const Services::GSData& playerData) {
            Try("taking over the player's state", [&] { TakePlayerState(playerData); });
            // Cleared even if the state was refused: the wait in `Work` can then end, and
            // `_hasPlayerState` decides.
            _isUpdatingPlayerState = false;
        }));
}

void GameSparksObserver::TakePlayerState(const Services::GSData& playerData) {
    // The data may come several times. What was accepted once is enough to play.
    if (TakeOverPlayerState(playerData)) _hasPlayerState = true;
    GSPlayerStateUtils::UpdatePlayerGlobalProgressiveState({});
    GSVavurUtils::GetVavurData({});
}

}  // namespace Slots
