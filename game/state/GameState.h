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

// What the whole game knows of its player: balances, level, the machine that is being played, and what one
// screen leaves for the next. The backend owns balances and progress; this is the copy that screens read. A
// little of it is kept on the device.
//
//     if (TheGameState().IsAutoSpinMode) return;
//     TheGameState().w->AddCoins(win);
//
// A text that is empty stands for none, and the time `Engine::Instant{}` for never.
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

    // Begins anew, and listens to the backend's answers: at launch, and in each test.
    static void Start();

    // The economy each time, the saved state once: then it answers true.
    bool LoadFromConfig(bool fromLoading);
    void LoadState();
    void SaveState(bool saveAllMachines, bool writeToDisk);  // nothing before it has been loaded

    static std::string PadKey(std::string_view key);  // under which it is saved
    // Whether the last yes for this key is at least so many minutes ago.
    bool CheckActionReady(std::string_view actionKey, double threshold);
    bool CheckOneTimeEventState(std::string_view key);  // true once for each key, ever

    // ---- What the backend says: GameStateBackend.cpp ----

    // False if it makes no sense, with a balance below 0.
    bool SyncWithUserInfoFromServerGS(const SlotsGSPlayerState& serverGameState);
    void UpdateVavurData();
    void UpdateWelcomeBonusData(std::shared_ptr<Slots::WelcomeBonusData> argNewWelcomeBonusData);
    void MakePurchase(const IAPStoreItem& storeItem);  // it has been paid: credits its `coinsAwarded`
    static inline Engine::Event<const IAPStoreItem&> Purchased;

    // ---- Settings ----

    void SetCanSendNotifications(bool value);
    void SetCanSendWelcomeBonusNotification(bool value);
    static inline Engine::Event<> RemindersChanged;  // what brings the player back is to be planned anew
    bool ShouldShowFacebookIncentive();

    // ---- Where the player is ----

    GameLocation CurrentLocation = GameLocation::Loading;
    // The analytics hear of both, of the second one later: when the screen has opened, say. They lie in
    // GameStateNavigation.cpp.
    void ChangeLocation(GameLocation newLocation, UIAction uiAction);
    Engine::Routine ChangeLocationAfterDelay(GameLocation newLocation, float delaySeconds, UIAction uiAction);

    bool InGameScene() const;  // in a machine
    bool InLobbyScene() const;
    bool InAnyLobbyScene() const { return InLobbyScene(); }
    bool InLoadingScene() const;

    void EnterLobbyView() { currentTheme.clear(); }
    void LeavingGameView();

    // ---- The machine: its theme has its name ----

    void SwitchTheme(const std::string& newTheme) { SetCurrentTheme(newTheme); }
    void SetCurrentTheme(const std::string& newCurrentTheme);
    const std::string& GetCurrentTheme() const { return currentTheme; }  // empty in the lobby
    bool HasMachineLoaded() const { return !currentTheme.empty(); }
    std::string GetMachineTrackingName() const { return HasMachineLoaded() ? currentTheme : "lobby"; }
    bool IsThemeOnDevice(const std::string& themeName) const;

    void ReloadAllMachineStates();
    MachineState* CurrentMachineState();
    std::string MachineNameForMachineId(std::string_view machineId) const;  // for the current machine alone

    // ---- Level and experience ----

    int Level() const { return _level; }
    void SetLevel(int level);  // the old one becomes `PreviousLevel`
    void SetLevelAndXP(int level, std::int64_t xp);
    std::int64_t XPForLevel(int level) const;  // what it takes to leave it
    std::int64_t XPForCurrentLevel() const { return XPForLevel(Level()); }
    float PercentToNextLevel() const { return PercentToNextLevel(XP, XPForCurrentLevel()); }
    static float PercentToNextLevel(std::int64_t xp, std::int64_t requiredXP);  // 0 to 1

    // ---- Bets ----

    void RefreshBetAmounts();  // those that are open at the player's level
    void SetMachineConfig();   // and tells them to the machine
    const BetTier* GetBetTier(int tier) const;
    const BetTier* GetCurrentBetTier();
    bool IsHighestBetTier(int tier) const;  // of all, also those that are not open yet
    bool IsXPBoosted();

    // ---- The free coins of the lobby ----

    void SetCollectionTimer(bool full);  // they are ready now
    void ResetCollectionTimer();         // they have been collected
    Engine::TimeSpan TimeSpanUntilCollectionTimerReady() const;
    bool IsCollectionTimerReady() const { return TimeSpanUntilCollectionTimerReady() <= Engine::TimeSpan(0); }
    std::string GetCollectionTimerTimeString() const;  // "0:59:03"

    // ---- Configurations: none while the global data has none ----

    const GSPromptConfig* GetGSPromptConfig();
    const GSMachineEnteredConfig* GetGSMachineEnteredConfig();
    const GSPlayerProfileConfig* GetGSPlayerProfileConfig();
    const Slots::DailyChallengesConfig* GetDailyChallengesConfig();
    const Slots::FavoritesConfig* GetFavoritesConfig();
    const GSAutoSpinConfig* AutoSpinConfig();

    // ---- The running machine: GameStateRunningMachine.cpp ----

    // None, 0 or false while there is none.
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
    std::string ServerResultString(std::optional<int> count = {}) const;  // at most so many of each kind

    // ---- The player ----

    std::optional<Wallet> w;  // none before the saved state has been loaded
    int PreviousLevel = 0;
    std::int64_t XP = 0;  // within the level
    std::int64_t LifetimeBetAmount = 0;  // of his paid spins
    int NumberOfSpins = 0;
    bool Onboarding = false;                                                       // the tutorial is not over
    std::set<std::string, std::less<>> UniqueMachinesPlayed, VirtualGoodMachines;  // played ever; bought
    std::shared_ptr<Slots::VavurEngine> VavurEngine;
    Engine::Instant TimeSinceLastBonusTimer;  // when the lobby's free coins are next ready
    std::shared_ptr<Slots::WelcomeBonusData> WelcomeBonusData;
    std::shared_ptr<Slots::AnnuityDataContainer> AnnuityDataContainer;
    Engine::Instant LeagueStartTime, LeagueEndTime;
    bool CanSendNotifications = false, CanSendWelcomBonusNotifications = false;
    bool RealWorldRewardsEnabled = true;  // for his account, says the backend

    // ---- The machine ----

    std::shared_ptr<MachineProfile> CurrentMachineProfile;  // being entered or played
    std::map<std::string, MachineState, std::less<>> AllMachineStates;
    std::vector<BetTier> AllBetAmounts, BetAmounts;  // of the machine; those open at the player's level
    std::string StartingMathModelName;
    std::string lastMachinePlayed;
    bool IsAutoSpinMode = false;
    bool IsDailyChallengeMachine = false;  // entered from the daily challenges, or through a link

    // ---- This run of the game ----

    Slots::DebugState DebugState;
    std::string LastVersion;             // that played last on this device
    bool DidOneTimePlayerSetup = false;  // the saved state has been loaded

    // ---- Records for the support ----

    std::vector<std::string> spinRecords;
    std::optional<std::vector<std::string>> PreviousServerSuccessfulResponses, PreviousServerFailureResponses;

private:
    bool BeginMove(GameLocation newLocation, UIAction uiAction);

    int _level = 0;
    std::string currentTheme;
    // Read once each.
    std::shared_ptr<GSPromptConfig> _promptConfig;
    std::shared_ptr<GSMachineEnteredConfig> _machineEnteredConfig;
    std::shared_ptr<GSPlayerProfileConfig> _playerProfileConfig;
    std::shared_ptr<Slots::DailyChallengesConfig> _dailyChallengesConfig;
    std::shared_ptr<Slots::FavoritesConfig> _favoritesConfig;
    std::shared_ptr<GSAutoSpinConfig> _autoSpinConfig;
};
GameState& TheGameState();

}  // namespace Slots
