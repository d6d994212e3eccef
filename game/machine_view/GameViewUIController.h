#pragma once

#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/core/events/EventChannels.h"
#include "game/reels/IAssetLoader.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/ui/IGameController.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Slots {

class BarUIBuilder;
class BottomBarController;
class ButtonDisableHandler;
class CoinsBarController;
class GameViewAudio;
class GameViewBonusSpins;
class GameViewBonuses;
class GameViewCascades;
class GameViewJackpots;
class GameViewProgress;
class GameViewWins;
class PaytableOverlay;
class PostSpinProcessor;
class SlotsSpinServiceGamesparks;
class TopBarController;
enum class UIAction;
struct SpinResultEnvelope;

// Connects a machine with its player: the machine's scene, the press of SPIN, and the way out. Each machine's
// scene has one view, and beside it a part for each of its other concerns.
//
// A spin passes through them in this order: `StartSpin` takes the bet and asks for the result. When the reels
// stand, `SpinFinished` starts the steps after the spin (`AfterSpin.json`). They book and count up the wins
// (`Wins`, `Cascades`), play the bonuses (`Bonuses`, `BonusSpins`), and call `ReleaseControlFromSpinning`.
//
// The wallet changes together with what the player sees: the bet is taken when the button is pressed, and a
// win is added when it is shown. After a spin has been shown completely, the wallet equals the player's
// account in the backend.
class GameViewUIController : public Engine::Component,
                             public IAssetLoader,
                             public IGameController,
                             public IDeepLinkDelegate,
                             public IDeepLinkHandler {
public:
    // Null outside of a machine's scene.
    static Engine::Ref<GameViewUIController> Instance() { return _instance; }

    // ---- Its parts ----

    Engine::Ref<GameViewAudio> Audio() const { return _audio; }
    Engine::Ref<GameViewWins> Wins() const { return _wins; }
    Engine::Ref<GameViewCascades> Cascades() const { return _cascades; }
    Engine::Ref<GameViewBonuses> Bonuses() const { return _bonuses; }
    Engine::Ref<GameViewBonusSpins> BonusSpins() const { return _bonusSpins; }
    Engine::Ref<GameViewJackpots> Jackpots() const { return _jackpots; }
    Engine::Ref<GameViewProgress> Progress() const { return _progress; }

    Engine::Ref<Slots::TopBarController> TopBarController() const { return _topBarController; }
    Engine::Ref<Slots::BottomBarController> BottomBarController() const { return _bottomBarController; }
    Engine::Ref<Slots::CoinsBarController> GetCoinsBarController() const;

    // ---- A spin, from the press to the next one: GameViewSpin.cpp ----

    // Announces it through `SlotsCentralMessageDispatch`, which calls `StartSpinAction` at once.
    void StartSpin();
    void SpinMaxButtonPressed();
    // Returns false if the player can't pay, or if the machine still spins.
    bool StartSpinAction();
    bool CanSpin() const;  // true if the player can pay the bet; also stores the answer in the table "Slots"
    void NotifyUserInsufficientFunds();
    // Tests the spin service without a machine. The result goes to `SlotsCentralMessageDispatch`.
    void NonSlotGodSpin(std::function<void(std::exception_ptr)> pOnFailedFunc);
    // A hook for developers' tools that choose the outcome. It returns whether a spin was requested, or
    // nullopt to let the view request an ordinary spin.
    using SpinRequest = std::function<std::optional<bool>(std::function<void(std::exception_ptr)> failed)>;
    static inline SpinRequest RequestChosenSpin;

    std::shared_ptr<SpinResultEnvelope> LastReply() const;  // to a paid spin; may be null
    // Counts a spin: a paid one when its steps begin, one of a bonus when all of its events were shown.
    void SpinProcessingFinished();
    Engine::Event<> FinishedSpin;
    void LogSpin();

    void SetAutoSpin(bool isAutoSpin);
    void StopWaitingForNextSpin() { WaitForNextRoutine.Stop(); }
    bool PauseAutoSpin = false;  // holds back the next auto-spin

    bool IsSpinning() const { return _spinPhase != SpinPhase::None; }
    void ReleaseControlFromSpinning();  // lets the player press the buttons again
    void SetAllButtonStates(bool enabled);
    Engine::Event<bool> SetButtonStatesAction;

    // ---- Around the machine: GameViewUIController.cpp ----

    void SetSpinService();
    void UpdateDebugState() { SetSpinService(); }
    static void ClearSlotGame();  // resets the developers' settings for the last machine

    void ShowPaytableOverlay();
    void OnDeepLinkDefaultAction() override {}
    void OnDeepLinkNavigationAction(const DeepLinkData& deepLinkData) override;
    void HandleSpecialDeepLink(const DeepLinkData& deepLinkData, UIAction uiAction) override;
    Engine::Ref<Slots::TopBarController> GetTopBarController() override { return _topBarController; }

    void BackButtonPressed();        // announces it through `SlotsCentralMessageDispatch`
    void BackButtonPressedAction();  // leaves, unless a dialog is in the way
    void LeaveView(bool goToLobby);  // if false, goes to the loading scene, which reads the account again
    void LeaveAfterSpin();           // for the lobby, but first shows what the spin has won, with its bonuses
    void LoadScene(const std::string& sceneName) override { LoadScenes({sceneName}); }
    void LoadScenes(std::vector<std::string> sceneNames) override;

    void OnCreated() override;
    void OnStarted() override;
    void OnFrame() override;
    void OnDestroyed() override;

private:
    // ---- Set-up ----
    void BuildBars();
    void SlotGodInitialization();
    void RefuseMachine(const std::string& fault);
    void SlotGameReady();
    void InitializeControllers();
    void InitializeSpinUIController();
    void AddAllSlotGameDelegates();
    void MathModelChanged(std::shared_ptr<SpinModel::MathModel> model);
    Engine::Routine SetCoinParticleStartArea();
    Engine::Routine TemporaryDisablePaytablePage();

    // ---- A spin ----
    void FinishTutorial();
    Engine::Routine SpinOnceSettled(bool isAutoSpin);
    void SpinStartFailEvaluateReasonAndDisplay();
    bool RequestActualSpinFromProvider();
    void SpinRequestFailed(std::exception_ptr exception);
    void TakeBet();
    void ReelsReadyToStop();
    void SlotGameStateChanged(SlotGame::SlotStates state);
    void SpinFinished();
    void UpdateAutoSpinStatsIfApplicable();
    void HandleAnalyticsAfterSpin();
    void PostAutoSpinProcess();
    Engine::Routine WaitForNextSpin(float waitTime);

    // ---- The way out ----
    Engine::Routine LeaveOnceShown();
    void LeaveViewPrep();
    void LeavingScene();

    static inline Engine::Ref<GameViewUIController> _instance;

    Engine::Ref<GameViewAudio> _audio;
    Engine::Ref<GameViewWins> _wins;
    Engine::Ref<GameViewCascades> _cascades;
    Engine::Ref<GameViewBonuses> _bonuses;
    Engine::Ref<GameViewBonusSpins> _bonusSpins;
    Engine::Ref<GameViewJackpots> _jackpots;
    Engine::Ref<GameViewProgress> _progress;
    Engine::Ref<BarUIBuilder> _barUIBuilder;
    Engine::Ref<PostSpinProcessor> _postSpinProcessor;
    Engine::OptionalRef<ButtonDisableHandler> DebugButton, CollectionButtonDisable;
    std::shared_ptr<EventIdentifier> _startSpinEventIdentifier, _spinCompleteEventIdentifier;
    AUTHORED(GameViewUIController, _audio, _wins, _cascades, _bonuses, _bonusSpins, _jackpots, _progress,
             _barUIBuilder, _postSpinProcessor, DebugButton, CollectionButtonDisable,
             _startSpinEventIdentifier, _spinCompleteEventIdentifier, StartSpin, ShowPaytableOverlay,
             BackButtonPressed)

    Engine::Ref<Slots::TopBarController> _topBarController;
    Engine::Ref<Slots::BottomBarController> _bottomBarController;
    Engine::Ref<PaytableOverlay> paytableOverlay;
    PushedProtocol _protocol;
    bool _isLeaving = false;
    double _opened = 0;  // when

    // From the press until the player may press again. While a spin is only requested, nobody knows whether
    // the bet was taken.
    enum class SpinPhase { None, Requested, Answered, Evaluated } _spinPhase = SpinPhase::None;
    std::shared_ptr<SlotsSpinServiceGamesparks> slotsSpinServiceGamesparks;
    Engine::RoutineHandle WaitForNextRoutine;
    PaylineManager::PaylineAnimationType _preAutoSpinAnimType{};
};

}  // namespace Slots
