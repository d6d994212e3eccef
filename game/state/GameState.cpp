/*
 * Loads the player's local state from the preferences, saves it there, and answers questions about
 * scenes, levels, the free coins and configurations. `LoadFromConfig` refreshes the economy each
 * time, but loads the player's state only until that has succeeded once. `w` is the gate between
 * loading and saving: `SaveState` does nothing while it is empty. Most keys get their prefix from
 * `PadKey`, and whoever reads a key has to build it in the same way as the code that wrote it.
 */
#include "game/state/GameState.h"

#include <boost/algorithm/string/join.hpp>

#include "engine/object/OfThisRun.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Preferences.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/numbers/Numbers.h"
#include "game/core/numbers/Times.h"
#include "game/core/stores/PrefsAdditions.h"
#include "game/core/text/Format.h"
#include "game/core/text/Parse.h"
#include "game/core/text/Versions.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameConfigs.h"
#include "game/state/GlobalData.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/ServerDateTime.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/machines/FavoritesConfig.h"
#include "game/state/machines/GSAutoSpinConfig.h"
#include "game/state/player/IAccountManager.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/VavurEngine.h"
#include "game/state/rewards/DailyChallengesConfig.h"

namespace Slots {
namespace {

namespace Preferences = Engine::Preferences;

// `SaveState` joins the names of the played machines with this and `LoadState` splits them again,
// so a name must not contain it.
constexpr const char* STATE_DIVIDER = "$";
// The values are keys of stored preferences. If one is changed, the game no longer finds what
// earlier runs have saved under it.
constexpr const char* STATE_LAST_PLAYED_THEME = "LAST_PLAYED_THEME";
constexpr const char* STATE_CAN_SEND_NOTIFICATIONS = "CAN_SEND_NOTIFICATIONS";
constexpr const char* STATE_LAST_VERSION = "LAST_VERSION";
constexpr const char* STATE_MACHINES_PLAYED = "MACHINES_PLAYED";
constexpr const char* STATE_NUMBER_OF_SPINS = "NUMBER_OF_SPINS";
constexpr const char* STATE_SPIN_RECORDS = "SPIN_RECORDS";
constexpr const char* STATE_VAVUR_STATE = "VAVUR_STATE";
constexpr const char* STATE_WELCOME_BONUS_NOTIFICATOINS =
    "CAN_SEND_WELCOME_BONUS_NOTIFICATIONS";  // used without `PadKey`

constexpr const char* kFacebookPrompt = "Daily_Collected_Coins_Facebook_Prompt_Key";
// 86,400, in minutes because `CheckActionReady` compares minutes.
constexpr double kSixtyDays = 60 * 24 * 60;  // minutes

}  // namespace

GameState& TheGameState() {
    static auto& state = Engine::OfThisRun<std::optional<GameState>>();
    // The state is built at the first call, and again if the optional has been emptied since.
    return state ? *state : state.emplace();
}

// ---- Loading and saving ----

bool GameState::LoadFromConfig(bool fromLoading) {
    // Comes before the early return, so the economy is refreshed even if the player's state is
    // already loaded.
    TheGameInfo().LoadBasicGameInfo();
    if (fromLoading) FirstLobbyStartUpQueue = FirstVavurFullNotification = FirstVavurNotification = true;
    if (DidOneTimePlayerSetup) return false;
    LoadState();
    // Not set if loading throws, so the next visit of the loading scene tries again.
    DidOneTimePlayerSetup = true;
    return true;
}

void GameState::LoadState() {
    w.reset();  // without a wallet nothing is saved, so a half-loaded state never is
    PreviousServerSuccessfulResponses.emplace();
    PreviousServerFailureResponses.emplace();
    // `SaveState` writes this key whenever it saves, so its presence tells a returning player from
    // a first start. It has to be read before the save at the end.
    const bool hasSavedState = Preferences::Has(PadKey(STATE_CAN_SEND_NOTIFICATIONS));

    lastMachinePlayed = Preferences::GetText(PadKey(STATE_LAST_PLAYED_THEME));
    VavurEngine = std::make_shared<Slots::VavurEngine>(
        0, GameUtils::Convert(Preferences::GetInteger(PadKey(STATE_VAVUR_STATE))));
    CanSendNotifications = PrefsAdditions::GetBool(PadKey(STATE_CAN_SEND_NOTIFICATIONS));
    // On unless the player has switched it off.
    CanSendWelcomBonusNotifications = PrefsAdditions::GetBool(STATE_WELCOME_BONUS_NOTIFICATOINS, true);
    spinRecords =
        PrefsAdditions::GetStringList(PadKey(STATE_SPIN_RECORDS), std::vector<std::string>()).value();
    UniqueMachinesPlayed.clear();
    // An empty text is skipped, so that it cannot add a machine without a name.
    if (const std::string played = Preferences::GetText(PadKey(STATE_MACHINES_PLAYED)); !played.empty())
        for (const std::string_view machine : Split(played, STATE_DIVIDER))
            UniqueMachinesPlayed.emplace(machine);
    ReloadAllMachineStates();
    // Has to be read before the save below, which overwrites the stored version. `LastVersion`
    // then still tells which version saved last.
    LastVersion = Preferences::GetText(PadKey(STATE_LAST_VERSION));
    NumberOfSpins = GameUtils::Convert(Preferences::GetInteger(PadKey(STATE_NUMBER_OF_SPINS)));

    // Opens the gate for `SaveState`, now that the fields that it writes have been filled.
    w.emplace();
    if (hasSavedState) SaveState(false, true);  // stores the version of this build
}

// The first argument has no effect. The setting for welcome bonus notifications is missing here
// because its setter stores it at once.
void GameState::SaveState(bool, bool writeToDisk) {
    if (!w || !VavurEngine) return;
    Preferences::SetText(PadKey(STATE_LAST_PLAYED_THEME), lastMachinePlayed);
    PrefsAdditions::SetBool(PadKey(STATE_CAN_SEND_NOTIFICATIONS), CanSendNotifications);
    Preferences::SetText(PadKey(STATE_LAST_VERSION), GameUtils::GetVersionNumber());
    Preferences::SetInteger(PadKey(STATE_NUMBER_OF_SPINS), NumberOfSpins);
    PrefsAdditions::SetStringList(PadKey(STATE_SPIN_RECORDS), spinRecords);
    Preferences::SetInteger(PadKey(STATE_VAVUR_STATE), VavurEngine->VavurState);
    Preferences::SetText(PadKey(STATE_MACHINES_PLAYED), boost::join(UniqueMachinesPlayed, STATE_DIVIDER));
    if (writeToDisk) Preferences::Flush();
}

std::string GameState::PadKey(std::string_view key) { return "TPV_GAMESTATE_" + std::string(key); }

// Says yes at most once per `threshold` minutes for a key, and each yes starts the next wait. With
// a threshold of 60, a call after 59 minutes gives false and leaves the stored time alone; one
// after 60 gives true and stores the present.
bool GameState::CheckActionReady(std::string_view actionKey, double threshold) {
    const std::string key = PadKey(actionKey);
    const Engine::Instant now = Engine::Now();
    if (GameUtils::TotalSeconds(now - PrefsAdditions::GetDateTime(key)) / GameUtils::MINUTE < threshold)
        return false;
    PrefsAdditions::SetDateTime(key, now);
    return true;
}

// True only for the first call with a key, which uses it up. Just the presence of the key is
// tested, and the key is taken as given, without `PadKey`.
bool GameState::CheckOneTimeEventState(std::string_view key) {
    if (Preferences::Has(key)) return false;
    Preferences::SetText(key, "");
    return true;
}

// ---- Settings ----

void GameState::SetCanSendNotifications(bool value) {
    // Not written to the preferences here; `SaveState` does that.
    CanSendNotifications = value;
    RemindersChanged();
}

void GameState::SetCanSendWelcomeBonusNotification(bool value) {
    PrefsAdditions::SetBool(STATE_WELCOME_BONUS_NOTIFICATOINS, value);
    Preferences::Flush();
    CanSendWelcomBonusNotifications = value;
    if (value) return;
    // This removes all local notifications, not only those for the welcome bonus.
    // `RemindersChanged` has to follow it, since anything scheduled before would be cancelled as
    // well.
    DeviceManager::CancelAllLocalNotification();
    RemindersChanged();
}

bool GameState::ShouldShowFacebookIncentive() {
    const auto& account = SlotsGlobals::AccountManagerInstance;
    if (account && account->HasLinkedWithFacebook()) return false;
    const auto& player = SlotsGSPlayerState::CurPlayerState;
    if (player && player->hadFacebookAward) return false;  // the award is paid only once
    // Asked last because a yes also restarts the sixty days. Players who are linked or already
    // have the award return earlier and leave the stored time untouched.
    return CheckActionReady(kFacebookPrompt, kSixtyDays);
}

// ---- Where the player is ----

namespace {

std::string LastLoadedScene() {
    const auto names = Engine::TheScenes().Names();
    return names.empty() ? "" : names.back();
}

}  // namespace

// Looks at the scene loaded last, whereas `InLobbyScene` looks at the active one. With several
// scenes loaded, the two answers need not exclude each other.
bool GameState::InGameScene() const {
    const std::string scene = LastLoadedScene();
    return scene == MasterSceneNames::s_GameView || (HasMachineLoaded() && scene == currentTheme) ||
           MasterSceneNames::IsMachineScene(scene);
}
bool GameState::InLobbyScene() const {
    // Part of the name is enough, so each scene with "Lobby" in its name counts.
    return Engine::TheScenes().ActiveName().find("Lobby") != std::string::npos;
}
bool GameState::InLoadingScene() const { return LastLoadedScene() == MasterSceneNames::s_LoadingView; }

// ---- Level and experience ----

void GameState::SetLevel(int level) {
    // The first level set also becomes the previous one, so that it does not look like a rise from
    // 0. From 0 and 0, `SetLevel(7)` gives 7 for both; `SetLevel(8)` then gives 7 as previous and
    // 8 as current.
    PreviousLevel = _level == 0 && PreviousLevel == 0 ? level : _level;
    _level = level;
}

void GameState::SetLevelAndXP(int level, std::int64_t xp) {
    SetLevel(level);
    XP = xp;
}

std::int64_t GameState::XPForLevel(int level) const {
    const auto& deltas = TheGameInfo().GetExperienceDeltas();
    const bool isKnown = level >= 1 && level <= std::ssize(deltas);
    // With deltas of 100 and 250, level 2 needs 250. Level 3 is unknown and needs the largest
    // number, so it counts as out of reach.
    return isKnown ? deltas[std::size_t(level - 1)] : std::numeric_limits<std::int64_t>::max();
}

// Stays below 1 until the level is reached, so that the bar never looks full too early.
float GameState::PercentToNextLevel(std::int64_t xp, std::int64_t requiredXP) {
    // Also keeps the division below from dividing by 0.
    if (requiredXP <= 0) return 0;
    if (xp >= requiredXP) return 1;
    // 50 of 200 gives 0.25, while 199 of 200 would be 0.995 and is cut to 0.99.
    return float(std::abs(std::min(0.99, double(xp) / double(requiredXP))));
}

// ---- The free coins of the lobby ----

void GameState::SetCollectionTimer(bool) { TimeSinceLastBonusTimer = ServerDateTime::Instance().Now(); }

void GameState::ResetCollectionTimer() {
    // Despite its name, the field holds the moment at which the coins become ready. A recharge
    // time of 3,600 seconds puts it an hour ahead; `SetCollectionTimer` sets it to the present, so
    // that they are ready at once.
    TimeSinceLastBonusTimer =
        ServerDateTime::Instance().Now() + GameUtils::FromSeconds(TheGameInfo().CollectionTimerRechargeTime);
}

Engine::TimeSpan GameState::TimeSpanUntilCollectionTimerReady() const {
    // Zero or negative once the coins are ready.
    return TimeSinceLastBonusTimer - ServerDateTime::Instance().Now();
}

std::string GameState::GetCollectionTimerTimeString() const {
    const Engine::TimeSpan left = std::max(TimeSpanUntilCollectionTimerReady(), Engine::TimeSpan(0));
    const auto seconds = std::chrono::duration_cast<std::chrono::seconds>(left).count();
    // 3,725 seconds give "1:02:05". Fractions of a second have been cut off before.
    return Format("{0:0}:{1:00}:{2:00}", seconds / 3600 % 24, seconds / 60 % 60, seconds % 60);
}

// ---- Configurations ----

namespace {

template <class Config>
const Config* ReadOnce(std::shared_ptr<Config>& config, std::string_view key) {
    // A configuration that was found is kept, so later changes in the global data are not seen
    // through it. Null is not kept: the next call looks again, and callers have to handle it. The
    // returned pointer is owned by the member, so it must not be deleted.
    if (!config) config = GlobalData::Instance()->GetData<Config>(key);
    return config.get();
}

}  // namespace

const GSPromptConfig* GameState::GetGSPromptConfig() {
    return ReadOnce(_promptConfig, GlobalData::s_PromptConfig);
}
const GSMachineEnteredConfig* GameState::GetGSMachineEnteredConfig() {
    return ReadOnce(_machineEnteredConfig, GlobalData::s_MachineEnteredConfig);
}
const GSPlayerProfileConfig* GameState::GetGSPlayerProfileConfig() {
    return ReadOnce(_playerProfileConfig, GlobalData::s_PlayerProfileConfig);
}
const DailyChallengesConfig* GameState::GetDailyChallengesConfig() {
    return ReadOnce(_dailyChallengesConfig, GlobalData::s_DailyChallengesConfig);
}
const FavoritesConfig* GameState::GetFavoritesConfig() {
    return ReadOnce(_favoritesConfig, GlobalData::s_FavoritesConfig);
}
const GSAutoSpinConfig* GameState::AutoSpinConfig() {
    return ReadOnce(_autoSpinConfig, GlobalData::s_AutoSpinConfig);
}

}  // namespace Slots
