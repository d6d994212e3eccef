#include "game/machine_view/GameViewUIController.h"

#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/SlotsSpinServiceGamesparks.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/ILobbyInformation.h"
#include "game/core/text/Format.h"
#include "game/machine_view/BarUIBuilder.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/LastWinController.h"
#include "game/machine_view/ResultsTextController.h"
#include "game/machine_view/SlotsCentralMessageDispatch.h"
#include "game/machine_view/TopBarController.h"
#include "game/reels/IReelManager.h"
#include "game/reels/MathModelRepository.h"
#include "game/slot/BonusController.h"
#include "game/slot/NetworkController.h"
#include "game/slot/PaytableOverlayConfig.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/post_spin/PostSpinProcessor.h"
#include "game/state/DeepLinkData.h"
#include "game/state/GameState.h"
#include "game/state/UIAction.h"
#include "game/state/machines/MachineProfile.h"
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

// ---- Set-up ----

void GameViewUIController::OnCreated() {
    _instance = this;
    DeepLinkListener::DeepLinkDelegate = this;
    Engine::Content::Place("GameViewLoginListener");
    Engine::Content::Place("GameViewTimeScaleSwitcher");
}

void GameViewUIController::OnStarted() {
    BuildBars();
    DeepLinkActionManager::DeepLinkHandler = this;
    SlotGodInitialization();
    if (!SlotsGSPlayerState::CurPlayerState) return;

    const auto leagues = LeaguesSettings::Instance();
    if (leagues && leagues->LeagueEnabledAndUnlocked())
        AudioManager::Instance()->LoadAudioEventSet(
            LoadAsset<AudioEventSet>(SlotsUtils::AUDIOALL_BUNDLE, "Audio/AES_0_Leagues"), true);
    if (DebugButton) DebugButton->Host().SetActive(false);
    _protocol = Overlays::PushProtocol(DialogReaction::Of(*this));
    if (Overlays::CoverControllerIsShowing()) Overlays::HideCoverController();
    StartRoutine(TheGameState().ChangeLocationAfterDelay(GameLocation::GameView, 0.5f, UIAction::Unknown));
}

void GameViewUIController::BuildBars() {
    _barUIBuilder->BuildBars(
        [this](Engine::SceneObject& bar) {
            _topBarController = bar.GetInChildren<Slots::TopBarController>(true);
            if (const auto& button = _topBarController->backButton)
                button->OnClick().Add(this, &GameViewUIController::BackButtonPressed);
        },
        [this](Engine::SceneObject& bar) {
            _bottomBarController = bar.GetInChildren<Slots::BottomBarController>(true);
        });
}

Engine::Ref<CoinsBarController> GameViewUIController::GetCoinsBarController() const {
    return _topBarController ? _topBarController->CoinsBarController.Get() : nullptr;
}

static std::shared_ptr<SpinModel::MathModel> FindStartingMathModel(const std::string& machineName) {
    const std::string& name = TheGameState().StartingMathModelName;
    return name.empty() ? MathModelRepository::GetBaseGameMathModel(machineName)
                        : MathModelRepository::GetMathModel(machineName, name);
}

void GameViewUIController::SlotGodInitialization() {
    SlotGod::Instance()->Initialize();
    const std::string& machineName = TheGameState().GetCurrentTheme();
    const auto mathModel =
        TheGameState().CurrentMachineProfile ? FindStartingMathModel(machineName) : nullptr;
    if (!mathModel) {
        Engine::LogError(Format(TheGameState().CurrentMachineProfile
                                    ? "Unable to load into machine {0}; math model not found"
                                    : "Machine not found under name: {0}",
                                machineName));
        return Overlays::ShowLoadingFailedPrompt(ServerErrors::GSGetConfig, true, {},
                                                 Tied(this, [this] { LeaveView(false); }));
    }
    SlotGod::Instance()->SetAssetLoader(this);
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
    if (const auto machine = SlotsEngineGetCurrentGame()) Engine::TheWorld().DestroyNow(machine->Host());
    Overlays::ShowNotice("Out of Order",
                         "Sorry, this machine cannot be played right now. Please try another one.",
                         Tied(this, [this] { LeaveView(true); }));
}

// ---- When the machine is ready ----

void GameViewUIController::SlotGameReady() {
    TheGameState().SetMachineConfig();
    const MachineState* saved = TheGameState().CurrentMachineState();
    const std::int32_t betIndex = saved ? saved->BetIndex : 0;
    _bottomBarController->LastWinController->UpdateLastWin(0);
    InitializeControllers();

    SlotsEngineGetCurrentGame()->SetBetIndex(betIndex);
    ShowNormalMachineWelcomePrompt();
    _bottomBarController->UpdateBetUI();
    _topBarController->UpdateBars();
    AddAllSlotGameDelegates();
    SetSpinService();
    ShowVavurNotification();
    StartRoutine(TemporaryDisablePaytablePage());
}

void GameViewUIController::InitializeControllers() {
    InitializeSpinUIController();
    InitializeBonusGameUIController();
    _bottomBarController->InitializeBottomController();
    InitializeLevelExperienceUIController();
    AddWelcomeBonusProgressBar();
    _audio->InitializeGameAudioController();
}

void GameViewUIController::InitializeSpinUIController() {
    SlotGame& machine = *SlotsEngineGetCurrentGame();
    StartRoutine(SetCoinParticleStartArea());
    if (const auto& button = _bottomBarController->SpinMaxButton)
        button->OnClick().Add(this, &GameViewUIController::SpinMaxButtonPressed);
    machine.ReelManager()->ReelsReadyToStop.Add(this, &GameViewUIController::ReelsReadyToStop);
    machine.MathModelChanged.Add(this, &GameViewUIController::MathModelChanged);

    PaylineManager& wins = *machine.PaylineManager();
    wins.CascadingStarted.Add(this, &GameViewUIController::PaylineManager_CascadingStarted);
    wins.CascadeStarted.Add(this, &GameViewUIController::PaylineManager_CascadeStarted);
    wins.CascadePayout.Add(this, &GameViewUIController::PaylineManager_CascadePayout);
    wins.CascadeWinCycleStarted.Add(this, &GameViewUIController::PaylineManager_CascadeWinCycleStarted);
    wins.CascadeWinCycleEnded.Add(this, &GameViewUIController::PaylineManager_CascadeWinCycleEnded);
    wins.CascadingEnded.Add(this, &GameViewUIController::PaylineManager_CascadingEnded);
    if (ResultsText) ResultsText->ShowResultsTextColor(false);
}

void GameViewUIController::AddAllSlotGameDelegates() {
    SlotGame& machine = *SlotsEngineGetCurrentGame();
    machine.StateChanged.Add(this, &GameViewUIController::SlotGameStateChanged);
    machine.BonusController().StartNewBonus.Add(this, &GameViewUIController::BonusTriggered);
    machine.BonusController().PlayedAllBonuses.Add(this, &GameViewUIController::PlayedAllBonuses);
    _audio->Follow(machine);
}

// If a developer uses the local spin service, the machine keeps it.
void GameViewUIController::SetSpinService() {
    if (TheGameState().DebugState.UseLocalSpinServer) return;
    slotsSpinServiceGamesparks = std::make_shared<SlotsSpinServiceGamesparks>();
    SlotGod::Instance()->NetworkController().SetOverrideSpinService(slotsSpinServiceGamesparks);
}

void GameViewUIController::ClearSlotGame() { TheGameState().DebugState.LeavingMachineReset(); }

// Otherwise the press that has opened the machine could also open the paytable.
Engine::Routine GameViewUIController::TemporaryDisablePaytablePage() {
    const auto button = _bottomBarController->PaytableButton();
    button->SetInteractable(false);
    co_await Engine::Seconds(1);
    button->SetInteractable(true);
}

// ---- Dialogs ----

static const AsDialogLeaves<GameViewUIController, ErrorPrompt> reloadAfterAnError(
    [](GameViewUIController& view, const ErrorPrompt& error, auto) {
        if (error.ErrorPromptType() == ErrorPromptType::SpinFailed ||
            (error.ErrorPromptType() == ErrorPromptType::LoadingFailed && error.Reload()))
            view.LeaveView(false);
    });

static const AfterDialog<GameViewUIController, Overlay> returnToGame([](GameViewUIController& view, Overlay&,
                                                                        auto) {
    if (!OverlayManager::Instance()->ShowingOverlay()) view.TopBarController()->UpdateCoinsText();
});

// The paytable button becomes active one second after the machine is ready, even if the player is spinning by
// then.
void GameViewUIController::ShowPaytableOverlay() {
    const auto machine = SlotsEngineGetCurrentGame();
    const auto config = machine ? machine->Config()->PaytableOverlayConfig() : nullptr;
    if (!config || paytableOverlay || IsSpinning()) return;
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    paytableOverlay = &Engine::Content::Copy(*config->PaytableOverlay());
    paytableOverlay->Initialize(*config, Engine::Tied(this, [this] { paytableOverlay = nullptr; }));
    paytableOverlay->Show();
}

// ---- Back to the lobby ----

// The device's back key acts like the arrow in the top bar. It does nothing while the wins of a spin or bonus
// are still to be shown.
void GameViewUIController::OnFrame() {
    if (!Engine::TheInput().WentDown(Engine::Key::Back)) return;
    const auto arrow = _topBarController ? _topBarController->backButton.Get() : nullptr;
    if (!arrow || arrow->IsInteractable()) BackButtonPressed();
}

void GameViewUIController::BackButtonPressed() {
    ExternalDataRepository::Instance().LobbyInformation().UpdateLobbyInformation();
    if (paytableOverlay || SlotsEngineCurrentGameState() == SlotGame::SlotStates::Spinning) return;
    SlotsCentralMessageDispatch::Instance()->DispatchIntention(SlotsCentralMessageDispatch::UI_BACK);
}

void GameViewUIController::BackButtonPressedAction() {
    const OverlayManager& dialogs = *OverlayManager::Instance();
    const auto& stack = dialogs.OverlayStack();
    const bool mayLeave =
        !dialogs.ShowingOverlay() || (stack.size() == 1 && dialogs.TopOverlay()->IsInNobodysWay()) ||
        std::ranges::any_of(stack, [](const auto& dialog) { return dialog && dialog->AsksAboutLeaving(); });
    if (!mayLeave) return;
    AudioManager::Instance()->TriggerOneShot("button_press_event");
    LeaveView(true);
}

// ---- Links ----

void GameViewUIController::OnDeepLinkNavigationAction(const DeepLinkData& data) {
    DeepLinkActionManager().GoToLocation(data, UIAction::DeepLink);
}

void GameViewUIController::HandleSpecialDeepLink(const DeepLinkData& deepLinkData, UIAction) {
    if (deepLinkData.DeepLinkNavigationLocation == DeepLinkNavigationLocation::gifting) {
        Overlays::RemoveAllOverlays();
        return Overlays::ShowGiftingOverlay();
    }
    TheGameState().DeepLinkData = std::make_shared<DeepLinkData>(deepLinkData);
    LeaveView(true);
}

}  // namespace Slots
