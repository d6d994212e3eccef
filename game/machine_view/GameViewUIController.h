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
struct AnticipationState;
struct FreeSpinBonusState;
struct LevelInfo;
struct SpinResultEnvelope;
struct SpinResultProgressiveJackpot;
struct XPControllerProtocol;

// How far the view is with the bonuses that a spin has won.
enum class BonusSequence { Starting, Evaluating, Finished, None };

// Stands between a machine and its player. It starts a spin when he asks for one and can pay for it, books
// what the spin has won and lets the bars show it, and accompanies the machine's bonuses with counters, music
// and a spin button that always says what a press would do. There is one in each machine's scene.
//
// The wallet moves with what the player sees: the bet leaves it with the press, a win enters it as it is
// shown. After each spin that was shown to its end, it holds what the backend has in its account.
class GameViewUIController : public Engine::Component,
                             public IAssetLoader,
                             public IGameController,
                             public IDeepLinkDelegate,
                             public IDeepLinkHandler {
public:
    static Engine::Ref<GameViewUIController> Instance() {
        return _instance;
    }  // none outside of a machine's scene

    Engine::Ref<Slots::TopBarController> TopBarController() const { return _topBarController; }
    Engine::Ref<Slots::BottomBarController> BottomBarController() const { return _bottomBarController; }
    Engine::Ref<Slots::CoinsBarController> GetCoinsBarController() const;

    // ---- Spinning: GameViewSpin.cpp ----

    void StartSpin();  // asks, as everybody has to; the answer may be that there are not enough coins
    void SpinMaxButtonPressed();
    bool StartSpinAction();  // the answer was yes. False: the player can't pay, or the machine still spins
    // Tries the spin service without a machine; the result goes to `SlotsCentralMessageDispatch`.
    void NonSlotGodSpin(std::function<void(std::exception_ptr)> pOnFailedFunc);
    void NotifyUserInsufficientFunds();
    bool IsSpinning() const { return _isSpinning; }  // from the press until the player may press again
    bool CanSpin() const;  // whether the bet can be paid; everybody may look the last answer up
    // Where a tool hooks itself in that decides spins. It answers whether it has asked for this one; or none,
    // and the spin is an ordinary one.
    using SpinRequest = std::function<std::optional<bool>(std::function<void(std::exception_ptr)> failed)>;
    static inline SpinRequest RequestChosenSpin;

    void SetAutoSpin(bool isAutoSpin);
    void StopWaitingForNextSpin() { WaitForNextRoutine.Stop(); }
    bool firstAutoSpin = false;  // the next spin is the first one of an auto-spin
    bool PauseAutoSpin = false;  // the next one waits

    void ReleaseControlFromSpinning();  // the player may press again
    void SetAllButtonStates(bool enabled);
    Engine::Event<bool> SetButtonStatesAction;

    // ---- Wins: GameViewPayout.cpp ----

    std::int64_t PreviousReelsWin() const;  // of the last spin, or of the last one within a bonus
    std::int64_t PreviousTotalWin() const;
    bool AllReelsMatch() const;
    ReelsResultType GetReelsResultType() const;
    ReelsResultType GetReelsResultPayoutType(std::optional<std::int64_t> winAmount = {}) const;
    ReelsResultType CurrentReelsResultType = ReelsResultType::None;  // of the win that is being shown

    // Books that win, and shows it unless it is so big that it is celebrated.
    void HandlePayout(std::function<void()> finished, bool argAddWinningsToWallet = true);
    void IncreaseTotalPayout(std::int64_t payout, bool useForTheoriticalWin, bool addCoins,
                             std::string_view information = {});
    void PayoutCoins(std::function<void()> finished);  // shows all of it: it is counted, and flies to the bar
    void PayoutCoins(std::int64_t payout, bool startAtZero);  // only in the win panel
    void StartResetWinPanel();
    std::int64_t WinOfSpin() const { return _winOfSpin; }  // all that was booked since the press
    void ShowWinOfSpin();  // in the win panel, which may have only the last part of it

    void HandleCascadingReels(std::function<void()> finished);  // lets the next step of a cascade fall
    bool HasCascadingReelResult = false;

    // ---- After a spin: GameViewAfterSpin.cpp ----

    void AddSpinEvents(bool bonusSpin);  // what is still to be shown of a spin within a bonus
    void ProcessSpinEvents();
    Engine::Event<> FinishedSpin;
    void LogSpin();

    void LeaveView(bool goToLobby);  // else to the loading scene, which fetches the account anew
    void LoadScene(const std::string& sceneName) override { LoadScenes({sceneName}); }
    void LoadScenes(std::vector<std::string> sceneNames) override;

    // ---- Bonuses: GameViewBonus.cpp ----

    void StartBonus(std::function<void()> finished);           // the steps after the spin have come to it
    void FinishUpdatingBonus(std::function<void()> finished);  // those after one of its spins are done
    bool CurrentlyInBonus() const { return currentBonus; }
    bool HasBonus() const;            // one plays or waits
    bool SpinTriggeredBonus() const;  // the spin has won one, whether it has begun or not
    bool BonusPaysSpin() const;       // the total of one of these includes the spin's own win
    BonusSequence bonusSequence = BonusSequence::None;
    bool logSpinBeforeBonus = false;
    static inline Engine::Event<const std::string&> CrashlyticsBonusStarted;  // its name; empty: it is over

    // ---- Bonuses that play spins: GameViewBonusSpins.cpp ----

    // From a frame's set-up, or later: the view follows these spins until the current bonus ends. They may be
    // its second part, or come in the middle of another bonus's spins.
    void StartBonusSpins(ISpinsBonus& bonus);
    Engine::Ref<ISpinsBonus> SpinsBonus() const;  // the innermost; or none
    // Once for each of its spins: the bonus is paused, the spin is reported, the queue of events shows it,
    // and the bonus goes on.
    void StartUpdateFromFreeSpinBonus();

    void SetFreeSpinUIControlOverride(
        bool overrides) {  // being free spinning then leaves the bars as they are
        _freeSpinUIControlOverride = overrides;
    }
    bool IsFreeSpinning() const { return _isFreeSpinning; }
    void SetIsFreeSpinning(bool isFreeSpinning);
    void EnableFreeSpinUI(bool show);
    void ForceUpdateFreeSpinBonusState();
    void ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState state);
    Engine::Event<bool> ShowFreeSpinUI;
    Engine::Event<int, int, float> FreeSpinsUpdated;  // spins left, all of them, the multiplier

    // ---- Free spins: GameViewFreeSpins.cpp ----

    void StartFreeSpins(
        Slots::FreeSpinBonus& bonus);  // as `StartBonusSpins`; bars and music follow its states
    Engine::Ref<Slots::FreeSpinBonus> FreeSpinBonus() const;  // that plays, or none
    void RefreshFreeSpinCounter();  // at the end of the frame, with the multiplier of the spin in play

    // ---- Sounds: GameViewAudio.cpp ----

    void StartThemeMusic(std::string_view musicIdSuffix = {});  // of the spins, or of a bonus: "Scatter"
    void RestartMusic();                                        // that which fits the moment
    void PauseThemeMusic();
    void FadeThemeMusic();  // a while after the spin
    void PlayStingerSound(StringerType type, bool pauseMusic);
    float DelayMusicFade = 1.75f;  // seconds

    // ---- Level, vault and jackpots: GameViewProgress.cpp ----

    bool LevelingUp() const;  // the last spin has brought a level that was not shown yet
    std::shared_ptr<LevelInfo> GetLevelInfo() const;
    std::int64_t XPFromSpin() const;
    // That the last paid spin has won; and the same as long as it is still to be shown.
    const std::shared_ptr<SpinResultProgressiveJackpot>& ProgressiveJackpot() const {
        return progressiveJackpot;
    }
    const std::shared_ptr<SpinResultProgressiveJackpot>& JackpotToShow() const { return _jackpotToShow; }
    void ClearJackpotToShow() { _jackpotToShow = nullptr; }
    // None on a machine without jackpots.
    Engine::Ref<ProgressiveJackpotController> JackpotPanel() const { return progressiveJackpotController; }

    // ---- Around the machine: GameViewUIController.cpp ----

    void SetSpinService();
    void UpdateDebugState() { SetSpinService(); }
    static void ClearSlotGame();  // the developers' switches of the last machine

    void ShowPaytableOverlay();
    void BackButtonPressed();        // asks, as everybody has to
    void BackButtonPressedAction();  // the answer was yes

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
    void EndFreeSpins(const ISpinsBonus* bonus);  // if they are that bonus
    void StartFreeSpinMusic();
    Engine::Routine UpdateFreeSpinSpinning();
    void FreeSpinBonusStateChanged(FreeSpinStates state);

    // ---- Sounds ----
    void InitializeGameAudioController();
    void PlayEnterMachineAudio();
    Engine::Routine WaitForIntroAudio(float seconds);
    void StartSpinAudio();
    void AutoSpinAudioEventOnFirstSpin();
    void TriggeredSlotGameEvent(const SlotGameEvent& slotGameEvent);
    void ReelBounced(IReel* reel);
    void ReelAnticipating(const AnticipationState& anticipationState);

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

    Engine::Ref<BarUIBuilder> _barUIBuilder;
    Engine::Ref<PostSpinProcessor> _postSpinProcessor;
    Engine::OptionalRef<ResultsTextController> ResultsText;
    Engine::OptionalRef<Engine::SceneObject> sceneContainer;  // holds what the bars place into the scene
    Engine::OptionalRef<ButtonDisableHandler> DebugButton, CollectionButtonDisable;
    float ResetWinDelay = 0.25f;  // seconds from the press until the last win is wiped away
    std::shared_ptr<EventIdentifier> _startSpinEventIdentifier, _spinCompleteEventIdentifier, _bonusFinished;
    AUTHORED(GameViewUIController, _barUIBuilder, _postSpinProcessor, ResultsText, sceneContainer,
             DebugButton, CollectionButtonDisable, ResetWinDelay, DelayMusicFade, _startSpinEventIdentifier,
             _spinCompleteEventIdentifier, _bonusFinished, StartSpin, ShowPaytableOverlay, BackButtonPressed)

    Engine::Ref<Slots::TopBarController> _topBarController;
    Engine::Ref<Slots::BottomBarController> _bottomBarController;
    Engine::Ref<PaytableOverlay> paytableOverlay;
    PushedProtocol _protocol;
    bool _isLeaving = false;

    std::shared_ptr<SlotsSpinServiceGamesparks> slotsSpinServiceGamesparks;
    bool _isSpinning = false;
    bool _waitsForResult = false;  // the bet may have been taken, or not
    bool _spinProcessingStarted = false;
    std::shared_ptr<SpinResultProgressiveJackpot> progressiveJackpot, _jackpotToShow;
    Engine::Ref<ProgressiveJackpotController> progressiveJackpotController;
    Engine::RoutineHandle WaitForNextRoutine;
    PaylineManager::PaylineAnimationType _preAutoSpinAnimType{};

    std::int64_t _winOfSpin = 0, _cascadingAccumulatedWin = 0;
    bool _cascadePayoutFinished = false, _cascadePaylinesFinished = false;
    std::function<void()> _cascadingFreeSpinFinished;

    std::vector<std::shared_ptr<PostSpinEvent>> _postSpinEvents;
    std::vector<std::shared_ptr<PostSpinEvent>> _eventsInPlay;  // one that never finishes goes with the view

    Engine::Ref<IBonus> currentBonus;
    int bonusesPerformed = 0;
    bool spinTriggeredBonus = false, _bonusPaysSpin = false, _holdsNextBonus = false;
    std::function<void()> _finishedAllBonusesEvent;
    bool _bonusMayStart = false;  // the steps after the spin have come to it

    struct BonusSpins {
        Engine::Ref<ISpinsBonus> bonus;
        Engine::Ref<IBonus> endsWith;  // itself, or the bonus that has them as its second part
        PaylineManager::PaylineAnimationType animationBefore;
        bool overrideBefore;
    };
    std::vector<BonusSpins> _bonusSpins;  // the innermost last
    Engine::Ref<Slots::FreeSpinBonus> freeSpinBonus;
    std::shared_ptr<FreeSpinBonusState> freeSpinBonusState;
    bool _isFreeSpinning = false, _freeSpinUIControlOverride = false, _startedUpdateFreeSpin = false;

    bool _isIntroMusicPlaying = false;
    std::shared_ptr<XPControllerProtocol> XPBarControllerProtocol;
};

}  // namespace Slots
