#pragma once

#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Color.h"
#include "game/core/events/EventChannels.h"
#include "game/reels/IAssetLoader.h"
#include "game/slot/ReelResultInfo.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/ui/IGameController.h"
#include "game/ui/deep_links/IDeepLinkDelegate.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/OverlayProtocol.h"

namespace Slots {

class BarUIBuilder;
class BottomBarController;
class ButtonDisableHandler;
class CoinsBarController;
class FreeSpinBonus;
class GameViewAudio;
class IBonus;
class IPostSpinPayoutFeature;
class ISpinsBonus;
class PaytableOverlay;
class PostSpinEvent;
class PostSpinProcessor;
class ProgressiveJackpotController;
class ResultsTextController;
class SlotsSpinServiceGamesparks;
class TopBarController;
enum class FreeSpinStates;
enum class SpinButtonState;
enum class StringerType;
enum class UIAction;
struct FreeSpinBonusState;
struct LevelInfo;
struct SpinResultEnvelope;
struct SpinResultProgressiveJackpot;
struct XPControllerProtocol;

// The progress of the view with the bonuses that a spin has won.
enum class BonusSequence { Starting, Evaluating, Finished, None };

// Connects a machine with its player. The view starts a spin when the player asks for one and can pay for it.
// It books the win, and lets the bars show it. During bonuses, it takes care of the counters, the music and
// the spin button. Each machine's scene has one view.
//
// The wallet changes together with what the player sees: the bet is taken when he presses the button, and a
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

    Engine::Ref<Slots::TopBarController> TopBarController() const { return _topBarController; }
    Engine::Ref<Slots::BottomBarController> BottomBarController() const { return _bottomBarController; }
    Engine::Ref<Slots::CoinsBarController> GetCoinsBarController() const;

    // ---- The parts beside it ----

    Engine::Ref<GameViewAudio> Audio() const { return _audio; }

    // ---- Spinning: GameViewSpin.cpp ----

    // Asks `SlotsCentralMessageDispatch` first, which may refuse, for example for lack of coins.
    void StartSpin();
    void SpinMaxButtonPressed();
    // Called after approval; returns false if the player can't pay or if the machine still spins.
    bool StartSpinAction();
    // Tests the spin service without a machine. The result goes to `SlotsCentralMessageDispatch`.
    void NonSlotGodSpin(std::function<void(std::exception_ptr)> pOnFailedFunc);
    void NotifyUserInsufficientFunds();
    bool IsSpinning() const { return _isSpinning; }  // from the press until the player may press again
    bool CanSpin() const;  // true if the player can pay the bet; also stores the answer in the table "Slots"
    // A hook for developers' tools that choose the outcome. It returns whether a spin was requested, or
    // nullopt to let the view request an ordinary spin.
    using SpinRequest = std::function<std::optional<bool>(std::function<void(std::exception_ptr)> failed)>;
    static inline SpinRequest RequestChosenSpin;

    void SetAutoSpin(bool isAutoSpin);
    void StopWaitingForNextSpin() { WaitForNextRoutine.Stop(); }
    bool PauseAutoSpin = false;  // holds back the next auto-spin

    void ReleaseControlFromSpinning();  // lets the player press the buttons again
    void SetAllButtonStates(bool enabled);
    Engine::Event<bool> SetButtonStatesAction;

    // ---- Wins: GameViewPayout.cpp ----

    std::int64_t PreviousReelsWin() const;  // win of the last spin, or of the last spin within a bonus
    std::int64_t PreviousTotalWin() const;
    bool AllReelsMatch() const;
    ReelsResultType GetReelsResultType() const;
    ReelsResultType GetReelsResultPayoutType(std::optional<std::int64_t> winAmount = {}) const;
    ReelsResultType CurrentReelsResultType = ReelsResultType::None;  // class of the win that is being shown

    // Books this win. Also shows it, unless it is so big that a later step celebrates it.
    void HandlePayout(std::function<void()> finished, bool argAddWinningsToWallet = true);
    void IncreaseTotalPayout(std::int64_t payout, bool useForTheoriticalWin, bool addCoins,
                             std::string_view information = {});
    // Counts up the whole win, and lets its coins fly to the top bar.
    void PayoutCoins(std::function<void()> finished);
    void PayoutCoins(std::int64_t payout, bool startAtZero);  // shows the amount only in the win panel
    void StartResetWinPanel();
    // Everything that was booked since the player pressed the button.
    std::int64_t WinOfSpin() const { return _winOfSpin; }
    void ShowWinOfSpin();  // in the win panel, which may only show the last part

    void HandleCascadingReels(std::function<void()> finished);  // starts the next step of a cascade
    bool HasCascadingReelResult = false;

    // ---- After a spin: GameViewAfterSpin.cpp ----

    void AddSpinEvents(bool bonusSpin);  // queues what is still to be shown of a spin within a bonus
    void ProcessSpinEvents();
    Engine::Event<> FinishedSpin;
    void LogSpin();

    void LeaveView(bool goToLobby);  // if false, goes to the loading scene, which reads the account again
    void LoadScene(const std::string& sceneName) override { LoadScenes({sceneName}); }
    void LoadScenes(std::vector<std::string> sceneNames) override;

    // ---- Bonuses: GameViewBonus.cpp ----

    void StartBonus(std::function<void()> finished);  // called by the steps after the spin
    // Called after the steps of a spin within a bonus.
    void FinishUpdatingBonus(std::function<void()> finished);
    bool CurrentlyInBonus() const { return currentBonus; }
    bool HasBonus() const;            // a bonus plays or waits
    bool SpinTriggeredBonus() const;  // also true before the bonus has started
    bool BonusPaysSpin() const;       // one of the bonuses includes the spin's own win in its total
    BonusSequence bonusSequence = BonusSequence::None;
    bool logSpinBeforeBonus = false;
    // With the name of the bonus, or an empty text when it has ended.
    static inline Engine::Event<const std::string&> CrashlyticsBonusStarted;

    // ---- Bonuses that play spins: GameViewBonusSpins.cpp ----

    // Follows the spins of this bonus until the current bonus ends. Called in `atSetUp` of the bonus's frame,
    // or later: the spins may be the second part of a bonus, or interrupt the spins of another bonus.
    void StartBonusSpins(ISpinsBonus& bonus);
    Engine::Ref<ISpinsBonus> SpinsBonus() const;  // the innermost one; null if there is none
    // Called after each spin of the bonus. Pauses the bonus, reports the spin, and shows its events one after
    // another; then the bonus continues.
    void StartUpdateFromFreeSpinBonus();

    // If set, the bars don't change when free spins begin or end.
    void SetFreeSpinUIControlOverride(bool overrides) { _freeSpinUIControlOverride = overrides; }
    bool IsFreeSpinning() const { return _isFreeSpinning; }
    void SetIsFreeSpinning(bool isFreeSpinning);
    void EnableFreeSpinUI(bool show);
    void ForceUpdateFreeSpinBonusState();
    void ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState state);
    Engine::Event<bool> ShowFreeSpinUI;
    Engine::Event<int, int, float> FreeSpinsUpdated;  // spins left, total number of spins, multiplier

    // ---- Free spins: GameViewFreeSpins.cpp ----

    // Like `StartBonusSpins`, but bars and music also follow the states of the free spins.
    void StartFreeSpins(Slots::FreeSpinBonus& bonus);
    Engine::Ref<Slots::FreeSpinBonus> FreeSpinBonus() const;  // the free spins in play; may be null
    // Updates it at the end of the frame, with the multiplier of the current spin.
    void RefreshFreeSpinCounter();

    // ---- Level, vault and jackpots: GameViewProgress.cpp ----

    bool LevelingUp() const;  // the last spin has reached a new level that has not been shown yet
    std::shared_ptr<LevelInfo> GetLevelInfo() const;
    std::int64_t XPFromSpin() const;
    // The jackpot that the last paid spin has won. `JackpotToShow` returns the same one until it has been
    // shown.
    const std::shared_ptr<SpinResultProgressiveJackpot>& ProgressiveJackpot() const {
        return progressiveJackpot;
    }
    const std::shared_ptr<SpinResultProgressiveJackpot>& JackpotToShow() const { return _jackpotToShow; }
    void ClearJackpotToShow() { _jackpotToShow = nullptr; }
    // Null on a machine without jackpots.
    Engine::Ref<ProgressiveJackpotController> JackpotPanel() const { return progressiveJackpotController; }

    // ---- Around the machine: GameViewUIController.cpp ----

    void SetSpinService();
    void UpdateDebugState() { SetSpinService(); }
    static void ClearSlotGame();  // resets the developers' settings for the last machine

    void ShowPaytableOverlay();
    void BackButtonPressed();        // asks `SlotsCentralMessageDispatch` first
    void BackButtonPressedAction();  // called after approval

    void OnDeepLinkDefaultAction() override {}
    void OnDeepLinkNavigationAction(const DeepLinkData& deepLinkData) override;
    void HandleSpecialDeepLink(const DeepLinkData& deepLinkData, UIAction uiAction) override;
    Engine::Ref<Slots::TopBarController> GetTopBarController() override { return _topBarController; }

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
    Engine::Routine TemporaryDisablePaytablePage();

    // ---- Spinning ----
    void FinishTutorial();
    void SpinStartFailEvaluateReasonAndDisplay();
    bool RequestActualSpinFromProvider();
    void SpinRequestFailed(std::exception_ptr exception);
    void ReelsReadyToStop();
    void SlotGameStateChanged(SlotGame::SlotStates state);
    void SpinFinished();
    void UpdateAutoSpinStatsIfApplicable();
    void PostAutoSpinProcess();
    Engine::Routine WaitForNextSpin(float waitTime);
    Engine::Routine SpinOnceSettled(bool isAutoSpin);

    // ---- Wins ----
    IPostSpinPayoutFeature* GetPostSpinPayoutFeature() const;
    void EventWin(StringerType stingerType, std::function<void()> finished);
    Engine::Routine PayoutCoinsAfterDelay(std::function<void()> finished);
    void AnimateReelsPayout(std::int64_t payout);
    Engine::Routine ResetWinPanelAfterDelay();
    bool CanSkipCascades() const;
    void PaylineManager_CascadingStarted();
    void PaylineManager_CascadeStarted();
    void PaylineManager_CascadePayout();
    void PaylineManager_CascadeWinCycleStarted();
    void PaylineManager_CascadeWinCycleEnded();
    void PaylineManager_CascadingEnded();
    void ResumeCascadeUI();

    // ---- After a spin ----
    void ProcessPostSpinEventQueue();
    void SpinProcessingFinished();
    void HandleAnalyticsAfterSpin();
    void LeaveViewPrep();
    void LeavingScene();

    // ---- Bonuses ----
    void InitializeBonusGameUIController();
    void BonusTriggered(IBonus* bonus);
    Engine::Routine BonusStarted();
    void BonusFinished(std::uint64_t payout);
    void PlayedAllBonuses(std::uint64_t totalWin);

    // ---- Bonuses that play spins ----
    void EndBonusSpins();
    Engine::Routine UpdateFromBonusSpin(Engine::Ref<ISpinsBonus> bonus);
    void EndFreeSpins(const ISpinsBonus* bonus);  // does nothing if the free spins belong to another bonus
    void StartFreeSpinMusic();
    Engine::Routine UpdateFreeSpinSpinning();
    void FreeSpinBonusStateChanged(FreeSpinStates state);

    // ---- Level, vault and jackpots ----
    void ShowNormalMachineWelcomePrompt();
    void FeedJackpots();
    void InitializeLevelExperienceUIController();
    void LevelExperienceSpinResponseReceived(std::shared_ptr<SpinModel::SpinResult> result);
    void EarnSpinXP();
    void AddWelcomeBonusProgressBar();
    void BetChanged(std::int32_t betIndex);
    bool ShowVavurNotification();
    void UpdateSpinRelatedCurrency();
    void LogLevelUp();
    void LogKeyCollect();
    Engine::Routine SetCoinParticleStartArea();
    void MathModelChanged(std::shared_ptr<SpinModel::MathModel> model);
    std::shared_ptr<SpinResultEnvelope> LastReply() const;

    static inline Engine::Ref<GameViewUIController> _instance;

    Engine::Ref<GameViewAudio> _audio;
    Engine::Ref<BarUIBuilder> _barUIBuilder;
    Engine::Ref<PostSpinProcessor> _postSpinProcessor;
    Engine::OptionalRef<ResultsTextController> ResultsText;
    // Parent of objects that the bars place into the scene.
    Engine::OptionalRef<Engine::SceneObject> sceneContainer;
    Engine::OptionalRef<ButtonDisableHandler> DebugButton, CollectionButtonDisable;
    float ResetWinDelay = 0.25f;  // seconds from the press until the last win disappears
    std::shared_ptr<EventIdentifier> _startSpinEventIdentifier, _spinCompleteEventIdentifier, _bonusFinished;
    AUTHORED(GameViewUIController, _audio, _barUIBuilder, _postSpinProcessor, ResultsText, sceneContainer,
             DebugButton, CollectionButtonDisable, ResetWinDelay, _startSpinEventIdentifier,
             _spinCompleteEventIdentifier, _bonusFinished, StartSpin, ShowPaytableOverlay, BackButtonPressed)

    Engine::Ref<Slots::TopBarController> _topBarController;
    Engine::Ref<Slots::BottomBarController> _bottomBarController;
    Engine::Ref<PaytableOverlay> paytableOverlay;
    PushedProtocol _protocol;
    bool _isLeaving = false;

    std::shared_ptr<SlotsSpinServiceGamesparks> slotsSpinServiceGamesparks;
    bool _isSpinning = false;
    bool _waitsForResult = false;  // in this state, it is unknown whether the bet was taken
    bool _spinProcessingStarted = false;
    std::shared_ptr<SpinResultProgressiveJackpot> progressiveJackpot, _jackpotToShow;
    Engine::Ref<ProgressiveJackpotController> progressiveJackpotController;
    Engine::RoutineHandle WaitForNextRoutine;
    PaylineManager::PaylineAnimationType _preAutoSpinAnimType{};

    std::int64_t _winOfSpin = 0, _cascadingAccumulatedWin = 0;
    bool _cascadePayoutFinished = false, _cascadePaylinesFinished = false;
    std::function<void()> _cascadingFreeSpinFinished;

    std::vector<std::shared_ptr<PostSpinEvent>> _postSpinEvents;
    std::vector<std::shared_ptr<PostSpinEvent>> _eventsInPlay;  // keeps events alive until they finish

    Engine::Ref<IBonus> currentBonus;
    int bonusesPerformed = 0;
    bool spinTriggeredBonus = false, _bonusPaysSpin = false, _holdsNextBonus = false;
    std::function<void()> _finishedAllBonusesEvent;
    bool _bonusMayStart = false;  // set when the steps after the spin reach the bonus

    struct BonusSpins {
        Engine::Ref<ISpinsBonus> bonus;
        Engine::Ref<IBonus> endsWith;  // the bonus itself, or the one that has these spins as its second part
        PaylineManager::PaylineAnimationType animationBefore;
        bool overrideBefore;
    };
    std::vector<BonusSpins> _bonusSpins;  // the innermost one is the last
    Engine::Ref<Slots::FreeSpinBonus> freeSpinBonus;
    std::shared_ptr<FreeSpinBonusState> freeSpinBonusState;
    bool _isFreeSpinning = false, _freeSpinUIControlOverride = false, _startedUpdateFreeSpin = false;

    std::shared_ptr<XPControllerProtocol> XPBarControllerProtocol;
};

}  // namespace Slots
