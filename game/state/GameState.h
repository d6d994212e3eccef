#pragma once

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Clock.h"
#include "engine/object/Event.h"
#include "engine/object/Routine.h"
#include "game/state/DebugState.h"
#include "game/state/GameLocation.h"
#include "game/state/Handovers.h"
#include "game/state/machines/BetTier.h"
#include "game/state/machines/MachineRecords.h"
#include "game/state/player/PlayCounters.h"
#include "game/state/player/Wallet.h"

namespace Services {
class LogEventResponse;
}

namespace Slots {

enum class UIAction;
struct AnnuityDataContainer;
struct DailyChallengesConfig;
struct FavoritesConfig;
struct GSAutoSpinConfig;
struct GSMachineEnteredConfig;
struct GSPlayerProfileConfig;
struct GSPromptConfig;
struct IAPStoreItem;
struct MachineProfile;
struct WelcomeBonusData;
class PaylineManager;
class SlotsGSPlayerState;
class VavurEngine;

// What the whole game knows about its player: balances, level, the machine that is being played, and values
// that one screen leaves for the next. The backend owns balances and progress, and this is the copy that
// screens read. A small part of it is saved on the device.
//
//     if (TheGameState().IsAutoSpinMode) return;
//     TheGameState().w->AddCoins(win);
//
// An empty text means "none", and the time `Engine::Instant{}` means "never".
class GameState : public SessionCounters,
                  public RoundCounters,
                  public AutoSpinCounters,
                  public LeftForLoading,
                  public LeftForTransition,
                  public LeftForLobby,
                  public LeftForMachine,
                  public LeftByStore {
public:
    static constexpr int MAX_LEVEL = 999, MAX_VIP_TIER = 3;
    static constexpr int MAX_SPIN_RECORDS = 3, MAX_LOG_EVENT_RESPONSES = 10;

    // ---- Loading and saving ----

    GameState();  // also listens to the backend's answers

    // Loads the economy every time, but the saved state only once. Returns true if it has loaded the saved
    // state.
    bool LoadFromConfig(bool fromLoading);
    void LoadState();
    void SaveState(bool saveAllMachines, bool writeToDisk);  // does nothing until the saved state is loaded

    static std::string PadKey(std::string_view key);  // the key in the preferences
    // Returns true, and starts the time anew, if it last returned true for this key at least `threshold`
    // minutes ago.
    bool CheckActionReady(std::string_view actionKey, double threshold);
    // True only for the first call with this key, even after a restart.
    bool CheckOneTimeEventState(std::string_view key);

    // ---- Data from the backend: GameStateBackend.cpp ----

    // False if the data cannot be right, for example with a balance below 0.
    bool SyncWithUserInfoFromServerGS(const SlotsGSPlayerState& serverGameState);
    void UpdateVavurData();
    void UpdateWelcomeBonusData(std::shared_ptr<Slots::WelcomeBonusData> argNewWelcomeBonusData);
    // Credits the `coinsAwarded` of an item that has been paid for.
    void MakePurchase(const IAPStoreItem& storeItem);
    static inline Engine::Event<const IAPStoreItem&> Purchased;

    // ---- Settings ----

    void SetCanSendNotifications(bool value);
    void SetCanSendWelcomeBonusNotification(bool value);
    static inline Engine::Event<> RemindersChanged;  // the reminders on the device have to be planned anew
    bool ShouldShowFacebookIncentive();

    // ---- Where the player is ----

    GameLocation CurrentLocation = GameLocation::Loading;
    // Both tell the analytics. The second one waits first, for example until the screen has opened. They are
    // implemented in GameStateNavigation.cpp.
    void ChangeLocation(GameLocation newLocation, UIAction uiAction);
    Engine::Routine ChangeLocationAfterDelay(GameLocation newLocation, float delaySeconds, UIAction uiAction);

    bool InGameScene() const;  // whether the player is in a machine
    bool InLobbyScene() const;
    bool InAnyLobbyScene() const { return InLobbyScene(); }
    bool InLoadingScene() const;

    void EnterLobbyView() { currentTheme.clear(); }
    void LeavingGameView();

    // ---- The machine: its name is also called its theme ----

    void SwitchTheme(const std::string& newTheme) { SetCurrentTheme(newTheme); }
    void SetCurrentTheme(const std::string& newCurrentTheme);
    const std::string& GetCurrentTheme() const { return currentTheme; }  // empty in the lobby
    bool HasMachineLoaded() const { return !currentTheme.empty(); }
    std::string GetMachineTrackingName() const { return HasMachineLoaded() ? currentTheme : "lobby"; }
    bool IsThemeOnDevice(const std::string& themeName) const;

    void ReloadAllMachineStates();
    MachineState* CurrentMachineState();
    std::string MachineNameForMachineId(std::string_view machineId) const;  // knows only the current machine

    // ---- Level and experience ----

    int Level() const { return _level; }
    void SetLevel(int level);  // `PreviousLevel` becomes the old level
    void SetLevelAndXP(int level, std::int64_t xp);
    std::int64_t XPForLevel(int level) const;  // the experience needed to complete the level
    std::int64_t XPForCurrentLevel() const { return XPForLevel(Level()); }
    float PercentToNextLevel() const { return PercentToNextLevel(XP, XPForCurrentLevel()); }
    static float PercentToNextLevel(std::int64_t xp, std::int64_t requiredXP);  // from 0 to 1

    // ---- Bets ----

    void RefreshBetAmounts();  // fills `BetAmounts`
    void SetMachineConfig();   // reads the bets and passes them to the machine
    const BetTier* GetBetTier(int tier) const;
    const BetTier* GetCurrentBetTier();
    bool IsHighestBetTier(int tier) const;  // counts bets that are still locked
    bool IsXPBoosted();

    // ---- The free coins of the lobby ----

    void SetCollectionTimer(bool full);  // makes them ready now
    void ResetCollectionTimer();         // starts the recharge after they were collected
    Engine::TimeSpan TimeSpanUntilCollectionTimerReady() const;
    bool IsCollectionTimerReady() const { return TimeSpanUntilCollectionTimerReady() <= Engine::TimeSpan(0); }
    std::string GetCollectionTimerTimeString() const;  // "0:59:03"

    // ---- Configurations: null until the backend has published them ----

    const GSPromptConfig* GetGSPromptConfig();
    const GSMachineEnteredConfig* GetGSMachineEnteredConfig();
    const GSPlayerProfileConfig* GetGSPlayerProfileConfig();
    const Slots::DailyChallengesConfig* GetDailyChallengesConfig();
    const Slots::FavoritesConfig* GetFavoritesConfig();
    const GSAutoSpinConfig* AutoSpinConfig();

    // ---- The running machine: GameStateRunningMachine.cpp ----

    // Without a running machine these return null, 0 or false.
    Engine::Ref<PaylineManager> SlotsEnginePaylineManager() const;
    bool SlotsEngineIsBettingMax() const;
    double SlotsEngineCurrentBetAmount() const;
    std::int64_t SlotsEngineGetMaxBetAmount() const;
    std::int64_t SlotsEngineGetMinBetAmount() const;
    std::int64_t SlotsEngineGetTotalBetAmount() const;
    void SetFastPaylineAnimations(bool fast);

    // ---- Counting play ----

    void LogSpin(bool freeSpin);
    void ResetSessionValues();
    void ResetRoundValues();
    void ClearAutoSpinVariables();

    // ---- Records for the support ----

    void AddSpinRecord(const std::string& theme, const std::vector<std::optional<int>>& stops);
    std::string SpinRecordString() const;  // the newest first
    void AddServerResponseSuccess(const Services::LogEventResponse& logEventResponse);
    void AddServerResponseFailure(const std::string& exception);
    // At most `count` successes and as many failures.
    std::string ServerResultString(std::optional<int> count = {}) const;

    // ---- The player ----

    std::optional<Wallet> w;  // empty until the saved state is loaded
    int PreviousLevel = 0;
    std::int64_t XP = 0;                 // counted from the start of the level
    std::int64_t LifetimeBetAmount = 0;  // the bets of the player's paid spins
    int NumberOfSpins = 0;
    // The tutorial is still running.
    bool Onboarding = false;
    std::set<std::string, std::less<>> UniqueMachinesPlayed, VirtualGoodMachines;  // ever played; bought
    std::shared_ptr<Slots::VavurEngine> VavurEngine;
    Engine::Instant TimeSinceLastBonusTimer;  // when the lobby's free coins will be ready
    std::shared_ptr<Slots::WelcomeBonusData> WelcomeBonusData;
    std::shared_ptr<Slots::AnnuityDataContainer> AnnuityDataContainer;
    Engine::Instant LeagueStartTime, LeagueEndTime;
    bool CanSendNotifications = false, CanSendWelcomBonusNotifications = false;
    bool RealWorldRewardsEnabled = true;  // set by the backend for this account

    // ---- The machine ----

    std::shared_ptr<MachineProfile> CurrentMachineProfile;  // the machine that is being entered or played
    std::map<std::string, MachineState, std::less<>> AllMachineStates;
    // All bets of the machine; those that are open at the player's level.
    std::vector<BetTier> AllBetAmounts, BetAmounts;
    std::string StartingMathModelName;
    std::string lastMachinePlayed;
    bool IsAutoSpinMode = false;
    bool IsDailyChallengeMachine = false;  // entered from the daily challenges, or through a link

    // ---- This session ----

    Slots::DebugState DebugState;
    std::string LastVersion;             // the version that was last played on this device
    bool DidOneTimePlayerSetup = false;  // the saved state is loaded

    // ---- Records for the support ----

    std::vector<std::string> spinRecords;
    std::optional<std::vector<std::string>> PreviousServerSuccessfulResponses, PreviousServerFailureResponses;

private:
    bool BeginMove(GameLocation newLocation, UIAction uiAction);

    int _level = 0;
    std::string currentTheme;
    // Caches of the configurations above.
    std::shared_ptr<GSPromptConfig> _promptConfig;
    std::shared_ptr<GSMachineEnteredConfig> _machineEnteredConfig;
    std::shared_ptr<GSPlayerProfileConfig> _playerProfileConfig;
    std::shared_ptr<Slots::DailyChallengesConfig> _dailyChallengesConfig;
    std::shared_ptr<Slots::FavoritesConfig> _favoritesConfig;
    std::shared_ptr<GSAutoSpinConfig> _autoSpinConfig;
};
GameState& TheGameState();

}  // namespace Slots
