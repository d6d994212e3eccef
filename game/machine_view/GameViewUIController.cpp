/*
 * Brings the view up in a fixed order and takes it down again. OnStarted() builds the bars first
 * and then loads the machine; SlotGameReady() connects the controllers to it and restores the
 * saved bet. The ways out meet in LeaveView(), which lets only the first call through, decides
 * between lobby and loading scene and ends in LeavingScene(), where the machines are halted.
 * _spinPhase, shared with the spin code, tells it whether the result of a bet is still unknown.
 */
#include "game/machine_view/GameViewUIController.h"

#include "engine/input/Input.h"
#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/GSUtils.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/SlotsSpinServiceGamesparks.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/backend/events/GSMachineUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BarUIBuilder.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewCascades.h"
#include "game/machine_view/GameViewJackpots.h"
#include "game/machine_view/GameViewProgress.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/machine_view/TopBarController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/NetworkController.h"
#include "game/slot/PaytableOverlayConfig.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/post_spin/PostSpinProcessor.h"
#include "game/state/DeepLinkData.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/UIAction.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeaguesSettings.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/deep_links/DeepLinkListener.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/dialogs/ErrorPrompt.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"
#include "game/wins/paytable/PaytableOverlay.h"

// How the view is set up around its machine, how it reacts to dialogs, and the way back to the lobby.
namespace Slots {

using Engine::Component;
DESCRIBED(GameViewUIController, Component);

// Returns a reference without a fallback, so a part may be used only where Get() finds the view.
GameViewUIController& GameViewPart::View() const { return *Get<GameViewUIController>(); }

// ---- Set-up ----

void GameViewUIController::OnCreated() {
    // Set at creation, before OnStarted() builds anything, and cleared in LeavingScene().
    _instance = this;
    DeepLinkListener::DeepLinkDelegate = this;
    Engine::Content::Place("GameViewLoginListener");
    Engine::Content::Place("GameViewTimeScaleSwitcher");
}

void GameViewUIController::OnStarted() {
    // Real time, which OnFrame() compares with to ignore a back key that comes too early.
    _opened = Engine::Time().real;
    // The bars must exist before the machine is loaded, because SlotGodInitialization() can run
    // straight into SlotGameReady(), which uses both bar controllers.
    BuildBars();
    DeepLinkActionManager::DeepLinkHandler = this;
    SlotGodInitialization();
    // Without a player state the machine is still set up, but leagues, dialog reactions and the
    // change of location are skipped.
    if (!SlotsGSPlayerState::CurPlayerState) return;

    const auto leagues = LeaguesSettings::Instance();
    if (leagues && leagues->LeagueEnabledAndUnlocked())
        AudioManager::Instance()->LoadAudioEventSet(
            LoadAsset<AudioEventSet>(SlotsUtils::AUDIOALL_BUNDLE, "Audio/AES_0_Leagues"), true);
    if (DebugButton) DebugButton->Host().SetActive(false);
    // Stays in force until LeavingScene() pops it.
    _protocol = Overlays::PushProtocol(DialogReaction::Of(*this));
    if (Overlays::CoverControllerIsShowing()) Overlays::HideCoverController();
    StartRoutine(TheGameState().ChangeLocationAfterDelay(GameLocation::GameView, 0.5f, UIAction::Unknown));
}

void GameViewUIController::BuildBars() {
    _barUIBuilder->BuildBars(
        [this](Engine::SceneObject& bar) {
            _topBarController = bar.GetInChildren<Slots::TopBarController>(true);
            // A top bar may come without a back button; OnFrame() allows for that too.
            if (const auto& button = _topBarController->backButton)
                button->OnClick().Add(this, &GameViewUIController::BackButtonPressed);
        },
        [this](Engine::SceneObject& bar) {
            _bottomBarController = bar.GetInChildren<Slots::BottomBarController>(true);
        });
}

// Null until BuildBars() has delivered the top bar.
Engine::Ref<CoinsBarController> GameViewUIController::GetCoinsBarController() const {
    return _topBarController ? _topBarController->CoinsBarController.Get() : nullptr;
}

// An empty starting name selects the model of the base game; otherwise the model with that name is
// looked up for the machine.
static std::shared_ptr<SpinModel::MathModel> FindStartingMathModel(const std::string& machineName) {
    const std::string& name = TheGameState().StartingMathModelName;
    return name.empty() ? MathModelRepository::GetBaseGameMathModel(machineName)
                        : MathModelRepository::GetMathModel(machineName, name);
}

void GameViewUIController::SlotGodInitialization() {
    SlotGod::Instance()->Initialize();
    const std::string& machineName = TheGameState().GetCurrentTheme();
    // Without a machine profile no model is looked up, so both failures arrive as null. The
    // message below tells them apart by asking for the profile again.
    const auto mathModel =
        TheGameState().CurrentMachineProfile ? FindStartingMathModel(machineName) : nullptr;
    if (!mathModel) {
        Engine::LogError(Format(TheGameState().CurrentMachineProfile
                                    ? "Unable to load into machine {0}; math model not found"
                                    : "Machine not found under name: {0}",
                                machineName));
        // After the prompt the player leaves through the loading scene, not directly to the lobby.
        return Overlays::ShowLoadingFailedPrompt(ServerErrors::GSGetConfig, true, {},
                                                 Tied(this, [this] { LeaveView(false); }));
    }
    // The loader has to be in place before the first load begins.
    SlotGod::Instance()->SetAssetLoader(this);
    // SlotGameReady() is inside the block as well, so an exception while the controllers are being
    // connected also refuses the machine.
    try {
        SlotGod::Instance()->LoadInitialSlotGame(machineName, mathModel);
        SlotGameReady();
    } catch (const std::exception& fault) {
        RefuseMachine(fault.what());
    }
}

// Destroys the half-built machine, so that it cannot play, and sends the player back to the lobby.
void GameViewUIController::RefuseMachine(const std::string& fault) {
    Engine::LogError(
        Format("The machine {0} cannot be played: {1}", TheGameState().GetCurrentTheme(), fault));
    // There may be no machine yet if loading failed early. It is destroyed before the notice
    // appears, so nothing plays behind the dialog.
    if (const auto machine = SlotsEngineGetCurrentGame()) Engine::TheWorld().DestroyNow(machine->Host());
    Overlays::ShowNotice("Out of Order",
                         "Sorry, this machine can't be played right now. Please try another one.",
                         Tied(this, [this] { LeaveView(true); }));
}

// ---- When the machine is ready ----

void GameViewUIController::SlotGameReady() {
    TheGameState().SetMachineConfig();
    const MachineState* saved = TheGameState().CurrentMachineState();
    // Without saved state the machine starts at bet index 0.
    const std::int32_t betIndex = saved ? saved->BetIndex : 0;
    _bottomBarController->LastWinController->UpdateLastWin(0);
    InitializeControllers();

    // The bet has to be set before UpdateBetUI(), so that the bar shows the restored bet.
    SlotsEngineGetCurrentGame()->SetBetIndex(betIndex);
    _jackpots->ShowNormalMachineWelcomePrompt();
    _bottomBarController->UpdateBetUI();
    _topBarController->UpdateBars();
    // State changes are followed only from here on, when the bars and controllers that
    // SlotGameStateChanged() uses are ready.
    AddAllSlotGameDelegates();
    SetSpinService();
    _progress->ShowVavurNotification();
    StartRoutine(TemporaryDisablePaytablePage());
}

void GameViewUIController::InitializeControllers() {
    InitializeSpinUIController();
    _bonuses->InitializeBonusGameUIController();
    _bottomBarController->InitializeBottomController();
    _progress->InitializeLevelExperienceUIController();
    _progress->AddWelcomeBonusProgressBar();
    _audio->InitializeGameAudioController();
}

void GameViewUIController::InitializeSpinUIController() {
    SlotGame& machine = *SlotsEngineGetCurrentGame();
    StartRoutine(SetCoinParticleStartArea());
    if (const auto& button = _bottomBarController->SpinMaxButton)
        button->OnClick().Add(this, &GameViewUIController::SpinMaxButtonPressed);
    machine.ReelManager()->ReelsReadyToStop.Add(this, &GameViewUIController::ReelsReadyToStop);
    machine.MathModelChanged.Add(this, &GameViewUIController::MathModelChanged);
    SlotGod::Instance()->NetworkController().SpinMessageReceived.Add(this, [this](const auto&) {
        // Only a waiting request can be answered. If a message changed Evaluated back to Answered,
        // SpinFinished() would run a second time for the same spin.
        if (_spinPhase == SpinPhase::Requested) _spinPhase = SpinPhase::Answered;
    });
    _cascades->Follow(*machine.PaylineManager());
}

void GameViewUIController::AddAllSlotGameDelegates() {
    SlotGame& machine = *SlotsEngineGetCurrentGame();
    machine.StateChanged.Add(this, &GameViewUIController::SlotGameStateChanged);
    _audio->Follow(machine);
}

void GameViewUIController::MathModelChanged(std::shared_ptr<SpinModel::MathModel> model) {
    // A missing model is reported like a failed spin. For a valid one there is nothing to do here.
    if (!model) Overlays::ShowSpinFailedErrorPrompt();
}

Engine::Routine GameViewUIController::SetCoinParticleStartArea() {
    co_await Engine::EndOfFrame();  // by then the bars have their final position
    _topBarController->UpdateCoinParticleStartTransform(_bottomBarController->LastWinController->Host());
}

// If a developer uses the local spin service, the machine keeps it.
void GameViewUIController::SetSpinService() {
    if (TheGameState().DebugState.UseLocalSpinServer) return;
    // The view and the network controller share this object, which is how LastReply() sees the
    // replies to the machine's spins.
    slotsSpinServiceGamesparks = std::make_shared<SlotsSpinServiceGamesparks>();
    SlotGod::Instance()->NetworkController().SetOverrideSpinService(slotsSpinServiceGamesparks);
}

// Resets only debug settings. The machine itself is destroyed in RefuseMachine() or halted in
// LeavingScene().
void GameViewUIController::ClearSlotGame() { TheGameState().DebugState.LeavingMachineReset(); }

// Otherwise the press that has opened the machine could also open the paytable.
Engine::Routine GameViewUIController::TemporaryDisablePaytablePage() {
    // Looked up once, so that the button enabled after the wait is the one that was disabled.
    const auto button = _bottomBarController->PaytableButton();
    button->SetInteractable(false);
    co_await Engine::Seconds(1);
    button->SetInteractable(true);
}

// ---- Dialogs ----

static const AsDialogLeaves<GameViewUIController, ErrorPrompt> reloadAfterAnError(
    [](GameViewUIController& view, const ErrorPrompt& error, auto) {
        // A failed spin leads out of the view in each case, but a loading error only if it asks
        // for a reload. After other errors the view stays.
        if (error.ErrorPromptType() == ErrorPromptType::SpinFailed ||
            (error.ErrorPromptType() == ErrorPromptType::LoadingFailed && error.Reload()))
            view.LeaveView(false);
    });

// The coins are refreshed only when no overlay is left. With two stacked overlays, closing the
// upper one changes nothing yet.
static const AfterDialog<GameViewUIController, Overlay> returnToGame([](GameViewUIController& view, Overlay&,
                                                                        auto) {
    if (!OverlayManager::Instance()->ShowingOverlay()) view.TopBarController()->UpdateCoinsText();
});

// The paytable button becomes active one second after the machine is ready, even if the player is spinning by
// then.
void GameViewUIController::ShowPaytableOverlay() {
    const auto machine = SlotsEngineGetCurrentGame();
    const auto config = machine ? machine->Config()->PaytableOverlayConfig() : nullptr;
    // The pointer also serves as the sign that the paytable is open, so a second press does not
    // create another copy.
    if (!config || paytableOverlay || IsSpinning()) return;
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    paytableOverlay = &Engine::Content::Copy(*config->PaytableOverlay());
    // The callback has to clear the pointer. As long as it is set, the paytable cannot be opened
    // again and the back key and the arrow do nothing.
    paytableOverlay->Initialize(*config, Engine::Tied(this, [this] { paytableOverlay = nullptr; }));
    paytableOverlay->Show();
}

// ---- Back to the lobby ----

// The device's back key acts like the arrow in the top bar. It does nothing while the wins of a spin or bonus
// are still to be shown, or if it comes so soon that it was meant for the lobby.
void GameViewUIController::OnFrame() {
    const auto arrow = _topBarController ? _topBarController->backButton.Get() : nullptr;
    const bool canLeave = !paytableOverlay && Engine::Time().real > _opened + Engine::kHaste &&
                          (!arrow || arrow->IsInteractable());
    // The key is taken only if leaving is possible; otherwise TakeBackKey() is not even called.
    if (canLeave && OverlayManager::Instance()->TakeBackKey()) BackButtonPressed();
}

void GameViewUIController::BackButtonPressed() {
    // Requested at the press itself, even if the next line turns the press down, so that the
    // lobby's data has more time to arrive.
    ExternalDataRepository::Instance().LobbyInformation().UpdateLobbyInformation();
    if (paytableOverlay || SlotsEngineCurrentGameState() == SlotGame::SlotStates::Spinning) return;
    // This only announces the wish to go back. The departure itself happens in
    // BackButtonPressedAction().
    SlotsCentralMessageDispatch::Instance()->DispatchIntention(SlotsCentralMessageDispatch::UI_BACK);
}

void GameViewUIController::BackButtonPressedAction() {
    if (OverlayManager::Instance()->IsCovering()) return;
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    LeaveView(true);
}

// True if the player still has to make a choice. Only the backend knows what that will pay.
static bool IsAChoiceOpen() {
    const auto machine = SlotsEngineGetCurrentGame();
    const auto spin = machine ? machine->CurrentSpinResult() : nullptr;
    // Open means that a choice is offered and its free spins have no result yet. As soon as the
    // result is there, this returns false. No machine or no result also counts as no choice.
    return spin && spin->Choice && !spin->FreeSpinBonusResult;
}

// If the player leaves in the middle of a spin, the account already includes the win. If the new balance is
// not known yet, the player returns through the loading scene, which reads the account.
void GameViewUIController::LeaveView(bool goToLobby) {
    // Several dialogs and routines can ask to leave. Only the first call gets through, so the
    // session is reported and the scene loaded once.
    if (std::exchange(_isLeaving, true)) return;
    LeaveViewPrep();
    // Ends auto-spin before the transition, so that a WaitForNextSpin() that is still waiting
    // starts no further spin.
    SetAutoSpin(false);
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    // In these cases the balance is not known, so a wish for the lobby is overruled. Otherwise the
    // wallet takes the account's coins: with 800 in the wallet after the bet and a win of 500
    // still being shown, an account of 1300 makes it 1300.
    if (_spinPhase == SpinPhase::Requested || IsAChoiceOpen() || !player)
        goToLobby = false;
    else
        TheGameState().w->SetCoins(player->Coins);
    TheGameState().LeavingGameView();
    // The loading scene gets neither the lobby update nor the LoadingFromScene flag below.
    if (!goToLobby) return LoadScene(std::string(MasterSceneNames::s_LoadingView));
    ExternalDataRepository::Instance().LobbyInformation().UpdateLobbyInformation();
    TheGameState().LoadingFromScene = true;
    LoadScenes({std::string(MasterSceneNames::s_Lobby_Hud), std::string(MasterSceneNames::s_Lobby_Background),
                std::string(MasterSceneNames::s_Lobby_Tiles)});
}

void GameViewUIController::LeaveAfterSpin() {
    // Auto-spin must end first, or new spins could keep the routine waiting.
    SetAutoSpin(false);
    StartRoutine(LeaveOnceShown());
}
Engine::Routine GameViewUIController::LeaveOnceShown() {
    // If nothing is spinning, this ends at once. LeaveView() may still choose the loading scene,
    // for example if a choice is open.
    co_await Engine::While([this] { return IsSpinning(); });
    LeaveView(true);
}

void GameViewUIController::LeaveViewPrep() {
    GameState& state = TheGameState();
    state.SceneLoadAction = SceneLoadActionType::None;
    // A default start means that no round has begun. The difference would then be counted from the
    // clock's origin, so 0 is sent instead. A session of 90.7 seconds is sent as 90.
    const bool hasPlayed = state.RoundStart != Engine::Instant();
    const auto played = std::chrono::duration_cast<std::chrono::seconds>(Engine::Now() - state.RoundStart);
    GSUtils::SendGSRequest(
        LogEventRequest_SetMachineSessionData().Set_duration(hasPlayed ? std::int64_t(played.count()) : 0));
}

// The targets are only stored in the game state; the scene loaded here is the transition.
void GameViewUIController::LoadScenes(std::vector<std::string> sceneNames) {
    LeavingScene();
    TheGameState().TargetSceneNames = std::move(sceneNames);
    SlotsUtils::LoadScene(std::string(MasterSceneNames::s_MachineTransition));
}

void GameViewUIController::LeavingScene() {
    _audio->EndMusic();
    // Counterpart of PushProtocol() in OnStarted().
    _protocol.PopProtocol();
    GSMachineUtils::ExitMachine({});
    _instance = nullptr;
    // Stops the machines at once. The transition takes a moment, in which a running machine would find no
    // view.
    for (SlotGame* machine : Engine::TheWorld().FindComponents<SlotGame>())
        Engine::TheWorld().Halt(machine->Host());
}

// The scene can also be unloaded from outside. Auto-spin and looped sounds would then go on.
void GameViewUIController::OnDestroyed() {
    // Sets the flag directly, because SetAutoSpin() would also call into the machine, which may be
    // gone by now.
    TheGameState().IsAutoSpinMode = false;
    // At shutdown the audio manager may have been destroyed before the view.
    if (!AudioManager::InstanceIsNull()) AudioManager::Instance()->StopAudioLoops();
}

// ---- Links ----

void GameViewUIController::OnDeepLinkNavigationAction(const DeepLinkData& data) {
    DeepLinkActionManager().GoToLocation(data, UIAction::DeepLink);
}

void GameViewUIController::HandleSpecialDeepLink(const DeepLinkData& deepLinkData, UIAction) {
    // Gifts open on top of the machine, so the player does not have to leave. Other overlays are
    // closed first.
    if (deepLinkData.DeepLinkNavigationLocation == DeepLinkNavigationLocation::gifting) {
        Overlays::RemoveAllOverlays();
        return Overlays::ShowGiftingOverlay();
    }
    // The link is copied into the game state because it must outlast this call: LeaveAfterSpin()
    // may wait for a running spin before the view is left.
    TheGameState().DeepLinkData = std::make_shared<DeepLinkData>(deepLinkData);
    LeaveAfterSpin();
}

}  // namespace Slots
