/*
 * Runs the lobby that shows its machines, hourly coins and favorites toggle in one view. OnCreated
 * prepares the game state and starts Enter, which collects the backend's answers in two rounds and
 * calls Initialize only if none has failed. Initialize fills the view, switches the lobby on and
 * begins the queue of startup actions. After that OnFrame restores the lobby behind closed gifts
 * and handles the back key, while routines wait for coins and onboarding. LoadScenes is the way
 * out, and leavingScene lets it happen once.
 */
#include "game/lobby/LobbyViewController.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/data_retrieval/IMachineInformation.h"
#include "game/backend/data_retrieval/IVideoForVirtualCurrencyInformation.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/backend/events/GSFTUEUtils.h"
#include "game/backend/events/GSFavoritesUtils.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/backend/events/GSPlayerStateUtils.h"
#include "game/backend/events/GSV4VCUtils.h"
#include "game/lobby/LobbyMusic.h"
#include "game/lobby/MachineLoadingHelper.h"
#include "game/lobby/old_quay/CollectCoinsController.h"
#include "game/lobby/old_quay/LobbyTileController.h"
#include "game/lobby/tiles/LobbyTileBanner.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/TopBarController.h"
#include "game/platform_services/ads/V4VCController.h"
#include "game/platform_services/ads/V4VCDataManager.h"
#include "game/social/gifting/GiftingOverlay.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/UIAction.h"
#include "game/state/machines/FavoritesConfig.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/state/store/StoreEntryPoint.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/backend/client/GSData.h"

namespace Slots {

DESCRIBED(LobbyViewController, LobbyScreen);

Engine::Ref<LobbyViewController> LobbyViewController::Instance() {
    // The cast gives null if there is no lobby or if the current one is of another class. Callers
    // such as LobbyFeatureButtonPanel use this to tell the lobbies apart.
    return dynamic_cast<LobbyViewController*>(LobbyScreen::Instance().Get());
}

// ---- Opening the lobby ----

void LobbyViewController::OnCreated() {
    LobbyScreen::OnCreated();
    Engine::Content::Copy(*_topBarTemplate, &Host());
    GameState& state = TheGameState();
    state.DebugState.LeavingMachineReset();
    state.LoadFromConfig(false);
    state.RoundIncrement = true;
    AudioManager::Instance()->UnloadAllTransientAudioEventSets();

    FavoritesToggle->SetActive(AreFavoritesOpen());
    // FacebookLoginAction sets the location to Facebook when it opens the page. The player's
    // return shows only as regained focus, so the location is corrected here.
    Engine::TheApplication().FocusChanged.Add(this, [](bool hasFocus) {
        if (hasFocus && TheGameState().CurrentLocation == GameLocation::Facebook)
            TheGameState().ChangeLocation(GameLocation::Lobby, UIAction::None);
    });
    MachinesChanged.Add(this, [this] { StartRoutine(ShowMachinesAnew()); });
    // Only the switching off is announced. OnFrame finds out by itself when the lobby has to come
    // back.
    GiftingOverlay::CoversTheScreen.Add(this, [this] { EnableLobby(false); });
    StartRoutine(Enter());
    // FavoritesTogglePressed sets LoadingFromScene before it loads the lobby again, so the toasts
    // do not appear anew for a mere change of view.
    if (!state.LoadingFromScene) ShowChallengeToasts();
}

Engine::Routine LobbyViewController::Enter() {
    struct Answers {
        int open = 0;
        bool hasFailed = false;
    };
    // Shared with the callbacks, because an answer can arrive when this routine no longer exists.
    const auto answers = std::make_shared<Answers>();
    // Creates the callback for a further request. The request has failed if an answer is empty.
    const auto expect = [answers](auto take) {
        // Counted when the callback is created, thus before its request is sent. Each callback
        // must be called exactly once: a missing call would leave the routine waiting forever. The
        // wait has to follow the last request of a round, since early answers can bring the count
        // to 0 in between.
        ++answers->open;
        return [answers, take](const auto&... answer) {
            --answers->open;
            // For a callback without arguments this condition is true, so such a request counts as
            // successful as soon as it is answered.
            if ((bool(answer) && ...))
                take(answer...);
            else
                answers->hasFailed = true;
        };
    };
    const auto isAnswered = [answers] { return answers->open == 0; };
    ILobbyInformation& lobby = ExternalDataRepository::Instance().LobbyInformation();

    GSFTUEUtils::CallGSEnterLobby(expect([](const auto&) {}));
    lobby.UpdateLobbyInformation(expect([] {}));
    co_await Engine::Until(isAnswered);

    // The second round needs the list of machines from the first, so it is left out after a
    // failure. With 3 machines it has 5 requests open: two for the player and one for each
    // machine.
    if (!answers->hasFailed) {
        GSPlayerStateUtils::GetPlayerState(expect([](const Services::GSData& account) {
            // The player's state must be updated first, because the next line takes the coins from
            // it.
            GSPlayerStateUtils::UpdatePlayerState(account);
            TheGameState().w->SetCoins(SlotsGSPlayerState::CurPlayerState->Coins);
        }));
        GSPlayerStateUtils::UpdatePlayerGlobalProgressiveState(expect([] {}));
        for (const auto& machine : lobby.AllMachines())
            GSMachineUtils::GetMachineProfile(machine->MachineId(),
                                              expect([view = Engine::Ref(this)](const auto& profile) {
                                                  // The lobby may have been left before the profile
                                                  // arrives. The other callbacks touch only shared
                                                  // state and need no such check.
                                                  if (view) view->_profiles[profile->name] = profile;
                                              }));
        co_await Engine::Until(isAnswered);
    }
    Overlays::HideCoverController();
    // The cover is gone in either case, so the prompt is not hidden behind it. Without Initialize
    // the lobby stays switched off.
    if (answers->hasFailed) co_return Overlays::ShowLoadingFailedPrompt(ServerErrors::GSGetPlayer, true);
    Initialize();
}

// Relies on the answers that Enter has collected: the player's state is used here without a check
// for null.
void LobbyViewController::Initialize() {
    constexpr const char* WELCOME_VO_KEY = "VO_LAST_PLAYED_WELCOME_TO_EMBER_RUN";
    constexpr double kMinutesBetweenWelcomes = 86400;
    constexpr float kArrival = 0.75f;  // seconds
    GameState& state = TheGameState();
    LobbyMusic::Begin();

    RefreshMachineTiles();
    ScrollToStartingMachine();
    TopBar()->UpdateBars();
    TopBar()->UpdateCoinParticleStartTransform(CollectCoinsController->Host());
    _favoritesMark->SetActive(SlotsGSPlayerState::CurPlayerState->isFavoriteView);
    Loader->DownloadFinished.Add(this, &LobbyViewController::FinishedDownloading);

    if (!state.CheckActionReady(WELCOME_VO_KEY, kMinutesBetweenWelcomes) && state.IsCollectionTimerReady())
        AudioManager::Instance()->TriggerOneShot("tkrn_dx_FreeBonusCoins_b_event");
    state.WelcomeSoundPlayedThisSession = true;
    state.FirstLobbyStartUpQueue = false;
    state.SaveState(true, true);
    GameState::RemindersChanged();

    // From now on OnFrame may switch the lobby on again and take the back key. Until then it
    // leaves both alone, even if gifts are closed.
    _isInitialized = _lobbyEnabled = true;
    // Touches stay blocked for the same 0.75 seconds that pass before the location changes to
    // Lobby.
    StartRoutine(BlockTouches(kArrival));
    StartRoutine(state.ChangeLocationAfterDelay(GameLocation::Lobby, kArrival, UIAction::Unknown));
    HandleStartUpPromptQueue();
}

// Starts only one of these actions at a time.
void LobbyViewController::HandleStartUpPromptQueue() {
    GameState& state = TheGameState();
    // Each mark is cleared as it is read, so a later call moves on to the next action. After
    // onboarding the first call only sends the request, and WaitForFinishedOnboarding calls again
    // when its coins have landed.
    if (std::exchange(state.Onboarding, false))
        return GSPlayerStateUtils::FinishedOnboarding(
            Engine::Tied(this, [this](bool success) { waitingForFinishedOnboarding = success; }));
    if (GiftingOverlay::ReturnAfterLogin()) return;
    // A waiting action other than the store is dropped here. If the gifts have returned above, it
    // stays for a later call.
    if (std::exchange(state.SceneLoadAction, SceneLoadActionType::None) == SceneLoadActionType::Store)
        TopBar()->ShowStore(StoreEntryPoint::CanceledPurchase, StoreEntryType::Lobby, UIAction::None);
}

Engine::Routine LobbyViewController::WaitForFinishedOnboarding() {
    // The value has three states: empty while the backend has not answered, then true or false for
    // success or failure. The indicator is shown only if the answer is still missing.
    if (!waitingForFinishedOnboarding) {
        Overlays::ShowLoadingIndicatorOverlay();
        co_await Engine::Until([this] { return waitingForFinishedOnboarding.has_value(); });
        Overlays::HideLoadingIndicatorOverlay();
    }
    if (!*waitingForFinishedOnboarding)
        co_return Overlays::ShowLoadingFailedPrompt(ServerErrors::Onboarding, false);
    TopBar()->AnimateCoins(CollectCoinsController->VisualCoins);
    co_await Engine::While([this] { return AnimatingCoins(); });
    HandleStartUpPromptQueue();
}

void LobbyViewController::ShowChallengeToasts() const {
    const DailyChallengesConfig* config = TheGameState().GetDailyChallengesConfig();
    // The player's level may equal the unlock level: with 5, level 5 gets toasts and level 4 does
    // not. A display at the start of the session rules the toasts out, even if both are
    // configured.
    if (!config || !config->enabled || TheGameState().Level() < config->unlockLevel ||
        config->displayOnSessionStart || !config->displayAsToastsOnStart)
        return;
    ChallengesAreDue();
}

// ---- In the lobby ----

static bool AreGiftsInFront() {
    return std::ranges::any_of(OverlayManager::Instance()->OverlayStack(), [](const auto& overlay) {
        // Gifts that are still in the stack but no longer showing do not count, which is why the
        // lobby can return while they fade.
        return dynamic_cast<GiftingOverlay*>(overlay.Get()) && overlay->IsShowing();
    });
}

void LobbyViewController::OnFrame() {
    // Checked in each frame, because the gifts can also be closed without notice, for example by a link. The
    // lobby is back before they have faded.
    if (_isInitialized && !_lobbyEnabled && !AreGiftsInFront()) EnableLobby(true);
    const bool isLeaving = leavingScene || _preparingToLeaveScene || IsWatchingVideo();
    // TakeBackKey comes last, so the key is not taken while the lobby is covered, being left or
    // waiting for a video.
    if (_lobbyEnabled && !isLeaving && OverlayManager::Instance()->TakeBackKey())
        Overlays::ShowAndroidQuitConfirmationPrompt([] { Engine::TheApplication().Quit(); });
}

void LobbyViewController::EnableLobby(bool active) {
    _lobbyEnabled = active;
    for (const auto& object : LobbyObjects) object->SetActive(active);
    // Also ends a block that BlockTouches has begun, whether the lobby goes or comes back.
    _touchBlocker->SetActive(false);
}

Engine::Routine LobbyViewController::BlockTouches(float seconds) {
    _touchBlocker->SetActive(true);
    co_await Engine::Seconds(seconds);
    _touchBlocker->SetActive(false);
}

// ---- Coins ----

bool LobbyViewController::AnimatingCoins() const { return TopBar()->CoinsBarController->AnimatingCoins(); }

void LobbyViewController::EarnCollectionTimerCoins() { StartRoutine(WaitForCollectLobbyCoins()); }

// The coins fly when the backend has paid them. The loading indicator appears only if the answer takes long.
Engine::Routine LobbyViewController::WaitForCollectLobbyCoins() {
    constexpr double kQuickAnswer = 0.5;  // seconds
    const auto isAnswered = [this] {
        // Despite its name, the member has a value once the answer is there, and that value tells
        // whether the coins were paid.
        return CollectCoinsController->WaitingForCollectingLobbyCoins.has_value();
    };
    // The end is computed once, when the wait begins. An answer after 0.3 seconds shows no
    // indicator; one after 2 seconds shows it from 0.5 seconds on.
    co_await Engine::Until([isAnswered, end = Engine::Time().game + kQuickAnswer] {
        return isAnswered() || Engine::Time().game >= end;
    });
    if (!isAnswered()) {
        Overlays::ShowLoadingIndicatorOverlay();
        co_await Engine::Until(isAnswered);
        Overlays::HideLoadingIndicatorOverlay();
    }
    if (!*CollectCoinsController->WaitingForCollectingLobbyCoins)
        co_return Overlays::ShowLoadingFailedPrompt(ServerErrors::LobbyCollectCoins, true);

    TopBar()->AnimateCoins(CollectCoinsController->VisualCoins);
    co_await Engine::While([this] { return AnimatingCoins(); });
    // Called only after the last coin has landed, and not if the player is about to leave. While
    // coins are being earned, CanPressButton turns presses of the feature buttons away.
    if (!_preparingToLeaveScene) CollectCoinsController->EarningCoinsFinished();
}

void LobbyViewController::StartV4VCClicked(std::int64_t coins) {
    WatchVideo(V4VCSource::Promo, V4VCSource::Promo, coins);
}

// ---- Leaving the lobby ----

void LobbyViewController::FavoritesTogglePressed() {
    if (_isTogglingFavorites) return;
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    const auto& player = *SlotsGSPlayerState::CurPlayerState;
    // With no favorites the other view would be empty, so the player gets an explanation instead.
    // The way back from the favorites stays open even when the last one has been removed.
    if (player.CountFavoriteMachines() == 0 && !player.isFavoriteView) {
        AudioManager::Instance()->TriggerOneShot("minmax_07_up_fast_event");
        return Overlays::ShowFavoriteFTUEPrompt();
    }
    _isTogglingFavorites = true;
    GSFavoritesUtils::ToggleFavoriteView(Engine::Tied(this, [this](bool success) {
        // Cleared on failure too, so that the player can try again. Success loads the lobby anew,
        // and Initialize then sets the mark from the player's state.
        _isTogglingFavorites = false;
        if (!success) return;
        TheGameState().LoadingFromScene = true;
        LoadScene(std::string(MasterSceneNames::s_LobbyView));
    }));
}

void LobbyViewController::GoToTileLobby() {
    using namespace MasterSceneNames;
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    LoadScenes({std::string(s_Lobby_Hud), std::string(s_Lobby_Background), std::string(s_Lobby_Tiles)});
}

void LobbyViewController::LoadScenes(std::vector<std::string> sceneNames) {
    TheGameState().FirstLoad = false;
    // Replaces the check of the base class, whose LoadScene also ends up here. The tile bundles
    // are thus released once, and OnFrame stops offering to quit.
    if (std::exchange(leavingScene, true)) return;
    LoadedTileBundles.ReleaseAllBut("");
    SlotsUtils::LoadScenes(sceneNames, nullptr, true);
}

}  // namespace Slots
