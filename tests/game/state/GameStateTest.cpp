/*
 * Follows the global game state from the first start through saving, syncing with the backend,
 * bets, scenes and counting play to the texts kept for the support. Restart, from the fixture,
 * drops what is in memory and reads the preferences again, which is how a test sees what was
 * really saved. The order of calls matters: the wallet exists only after a load, and until then a
 * save writes nothing and a sync with the player is refused. The clock stands at noon until a test
 * holds it at another time.
 */
#include "engine/storage/Preferences.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/state/UIAction.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/player/SlotsGSVavurData.h"
#include "game/state/player/VavurEngine.h"
#include "services/backend/client/GSResponse.h"
#include "tests/game/state/GameStateFixture.h"

namespace Slots {
namespace {

using namespace std::chrono_literals;
namespace Preferences = Engine::Preferences;
using Texts = std::vector<std::string>;

// ---- Loading and saving ----

TEST_F(GameStateTest, BeginsWithNothingAndSavesNothingAtAFirstStart) {
    GameState& state = TheGameState();
    // A save before the first load has to leave the preferences alone, or the blank state would
    // replace what an earlier run had stored. The LAST_VERSION key, still missing below, shows
    // that nothing was written.
    state.SaveState(true, true);
    EXPECT_TRUE(state.LoadFromConfig(true));
    EXPECT_FALSE(Preferences::Has(GameState::PadKey("LAST_VERSION")));
    EXPECT_FALSE(state.CanSendNotifications);
    EXPECT_TRUE(state.CanSendWelcomBonusNotifications);
    EXPECT_TRUE(state.UniqueMachinesPlayed.empty());
    EXPECT_EQ(state.SpinRecordString(), "None");
    EXPECT_EQ(state.w->GetCoins(), 0);
    EXPECT_TRUE(state.FirstLobbyStartUpQueue);
}

TEST_F(GameStateTest, FindsAgainWhatItHasSaved) {
    // Without this load the save further down would write nothing.
    TheGameState().LoadState();
    TheGameState().SwitchTheme("Harbour");
    TheGameState().NumberOfSpins = 42;
    TheGameState().VavurEngine->VavurState = 2;
    TheGameState().UniqueMachinesPlayed = {"Harbour", "Pearls"};
    TheGameState().CanSendNotifications = true;
    TheGameState().AddSpinRecord("Harbour", {1, 2});
    TheGameState().SetCanSendWelcomeBonusNotification(false);
    TheGameState().SaveState(true, true);
    // Replaces the version just saved by an older one, so that the next start finds a difference.
    // The load then reports 0.9 as LastVersion and writes the running version, 1.0.0, back to the
    // preferences.
    Preferences::SetText(GameState::PadKey("LAST_VERSION"), "0.9");
    Preferences::Flush();

    Restart();
    GameState& state = TheGameState();
    EXPECT_TRUE(state.LoadFromConfig(true));
    EXPECT_EQ(state.lastMachinePlayed, "Harbour");
    // Just the name of the last machine comes back; the machine itself has to be entered again
    // before it counts as loaded.
    EXPECT_FALSE(state.HasMachineLoaded());
    EXPECT_EQ(state.NumberOfSpins, 42);
    EXPECT_EQ(state.VavurEngine->VavurState, 2);
    EXPECT_EQ(state.UniqueMachinesPlayed.size(), 2u);
    EXPECT_TRUE(state.CanSendNotifications);
    EXPECT_FALSE(state.CanSendWelcomBonusNotifications);
    EXPECT_EQ(state.SpinRecordString(), "Harbour(1, 2)");
    EXPECT_EQ(state.LastVersion, "0.9");
    EXPECT_EQ(Preferences::GetText(GameState::PadKey("LAST_VERSION")), "1.0.0");
}

TEST_F(GameStateTest, LoadsTheSavedStateOnceAndTheEconomyEachTime) {
    EXPECT_TRUE(TheGameState().LoadFromConfig(false));
    TheGameState().NumberOfSpins = 5;
    Publish({{"CoinsAwardedPerLevel", R"({"CoinsAwardedPerLevel": [5000]})"}});
    // False says that the saved state was not read a second time, so the 5 spins, which were not
    // saved, survive. The economy is read all the same, and the 5000 published in between arrives.
    EXPECT_FALSE(TheGameState().LoadFromConfig(false));
    EXPECT_EQ(TheGameState().NumberOfSpins, 5);
    EXPECT_EQ(TheGameInfo().CoinsForLevel(2), 5000);
}

TEST_F(GameStateTest, SplitsTheMachinesOfOlderSaves) {
    // Older saves keep the names in one text with "$" between them. The set drops the second A.
    Preferences::SetText(GameState::PadKey("MACHINES_PLAYED"), "A$B$A");
    TheGameState().LoadState();
    EXPECT_EQ(TheGameState().UniqueMachinesPlayed, (std::set<std::string, std::less<>>{"A", "B"}));
}

TEST_F(GameStateTest, AnActionIsReadyAgainAfterItsTime) {
    GameState& state = TheGameState();
    // The call that returns true also starts the wait of ten minutes. Refused calls do not start
    // it anew: after the refusal at 9:59 the action is still ready at exactly 10:00.
    EXPECT_TRUE(state.CheckActionReady("Prompt", 10));
    EXPECT_FALSE(state.CheckActionReady("Prompt", 10));
    Engine::HoldClock(_noon + 9min + 59s);
    EXPECT_FALSE(state.CheckActionReady("Prompt", 10));
    Engine::HoldClock(_noon + 10min);
    EXPECT_TRUE(state.CheckActionReady("Prompt", 10));
    // This check takes no time span: the first call for a name returns true and marks it as seen.
    EXPECT_TRUE(state.CheckOneTimeEventState("seen"));
    EXPECT_FALSE(state.CheckOneTimeEventState("seen"));
}

// ---- Data from the backend ----

TEST_F(GameStateTest, TakesOverThePlayerUpToTheFirstValueThatMakesNoSense) {
    GameState& state = TheGameState();
    SlotsGSPlayerState player;
    player.Coins = 500;
    player.Xp = 7;
    player.Level = 3;
    player.VavurCoins = 30'000;
    EXPECT_FALSE(state.SyncWithUserInfoFromServerGS(player));  // there is no wallet yet

    state.LoadState();
    EXPECT_TRUE(state.SyncWithUserInfoFromServerGS(player));
    EXPECT_EQ(state.w->GetCoins(), 500);
    EXPECT_EQ(state.XP, 7);
    EXPECT_EQ(state.Level(), 3);
    EXPECT_EQ(state.VavurEngine->CurrentBaseVavurValue, 30'000);
    EXPECT_TRUE(state.Onboarding);

    player.Coins = 600;
    // Coins are taken over before the experience is looked at, and the level after it. The -1
    // therefore stops the sync halfway: the wallet already holds 600 while the level stays at 3.
    player.Xp = -1;
    player.Level = 4;
    EXPECT_FALSE(state.SyncWithUserInfoFromServerGS(player));
    EXPECT_EQ(state.w->GetCoins(), 600);
    EXPECT_EQ(state.Level(), 3);
}

TEST_F(GameStateTest, GivesTheVaultTheBackendsRules) {
    GameState& state = TheGameState();
    // The update can come before the state is loaded and before there are any rules, and has to
    // get through that without harm.
    state.UpdateVavurData();
    Publish({{"VavurData", R"({"VisualStates": [0.5], "ShortCode": "VAULT"})"}});
    state.LoadState();
    SlotsGSVavurData::CurrentVavur = std::make_shared<SlotsGSVavurData>();
    SlotsGSVavurData::CurrentVavur->startValue = 1000;
    SlotsGSVavurData::CurrentVavur->maxValue = 30'000;
    SlotsGSVavurData::CurrentVavur->earnRate = 0.1f;
    state.UpdateVavurData();
    EXPECT_EQ(state.VavurEngine->MaxValue, 30'000);
    // An earn rate of 0.1 turns a contribution of 100 into 10.
    EXPECT_EQ(state.VavurEngine->GetAdjustedVavurContribution(100), 10);
    EXPECT_EQ(state.VavurEngine->VavurState, 1);
    // CurrentVavur is static and would otherwise carry these rules into the tests that follow.
    SlotsGSVavurData::CurrentVavur.reset();
}

// ---- Level, bets and countdowns ----

TEST_F(GameStateTest, RemembersTheLevelBeforeTheLastChange) {
    GameState& state = TheGameState();
    // The first level set counts as its own predecessor, so 5 gives 5. Going to 6 remembers the 5,
    // and setting 6 once more makes the previous level 6 too.
    for (const auto& [level, previous] : {std::pair(5, 5), {6, 5}, {6, 6}}) {
        state.SetLevel(level);
        EXPECT_EQ(state.PreviousLevel, previous);
    }
}

TEST_F(GameStateTest, ShowsTheWayToTheNextLevel) {
    TheGameInfo().experienceDeltas = {100, 250};
    constexpr auto kNever = std::numeric_limits<std::int64_t>::max();
    // Level 1 takes the first delta. Levels 3 and 0 lie outside the list and ask for the largest
    // 64-bit number, which cannot be reached in play. The first pair names its types because the
    // whole list takes them from it, and two ints would be too narrow for kNever.
    for (const auto& [level, xp] : {std::pair<int, std::int64_t>(1, 100), {2, 250}, {3, kNever}, {0, kNever}})
        EXPECT_EQ(TheGameState().XPForLevel(level), xp);
    // The share is cut down to whole hundredths, not rounded: 999 of 1000 gives 0.99, so that 1
    // appears only when the amount is complete. A requirement of 0 gives 0 instead of a division
    // by zero.
    for (const auto& [xp, required, share] :
         {std::tuple(50, 100, 0.5f), {99, 100, 0.99f}, {999, 1000, 0.99f}, {100, 100, 1.f}, {5, 0, 0.f}})
        EXPECT_EQ(GameState::PercentToNextLevel(xp, required), share) << xp;
    TheGameState().SetLevelAndXP(2, 125);
    EXPECT_EQ(TheGameState().PercentToNextLevel(), 0.5f);
}

TEST_F(GameStateTest, OffersTheBetsThatAreOpenAtTheLevel) {
    GameState& state = TheGameState();
    // The last field is the level that opens a bet. The ten bets carry the levels 0 to 9, so level
    // 3 opens the first four, from 100 to 400.
    for (int i = 0; i < 10; ++i) state.AllBetAmounts.push_back({100 * (i + 1), 1, i / 3, "", "", i});
    state.SetLevel(3);
    state.RefreshBetAmounts();
    EXPECT_EQ(state.BetAmounts.size(), 4u);
    EXPECT_EQ(state.GetBetTier(3)->betAmount, 400);
    EXPECT_EQ(state.GetBetTier(4), nullptr);
    EXPECT_EQ(state.GetBetTier(-1), nullptr);
    // The highest tier is measured against all ten bets and not against the four open ones. That
    // is why 3 is not the highest, although GetBetTier already finds nothing at 4.
    EXPECT_FALSE(state.IsHighestBetTier(3));
    EXPECT_TRUE(state.IsHighestBetTier(9));

    // The current bet hangs on the current machine, and there is none yet. The profile has to be
    // set and the states reloaded before CurrentMachineState has a BetIndex to change.
    EXPECT_EQ(state.GetCurrentBetTier(), nullptr);
    state.CurrentMachineProfile = std::make_shared<MachineProfile>();
    state.CurrentMachineProfile->name = "Harbour";
    state.ReloadAllMachineStates();
    state.CurrentMachineState()->BetIndex = 3;
    EXPECT_FALSE(state.IsXPBoosted());  // the machine is not loaded yet
    state.SwitchTheme("Harbour");
    EXPECT_TRUE(state.IsXPBoosted());
    // Going to the lobby leaves the machine, and the current bet goes with it.
    state.EnterLobbyView();
    EXPECT_EQ(state.GetCurrentBetTier(), nullptr);
}

TEST_F(GameStateTest, CountsDownToTheFreeCoinsWithoutWholeDays) {
    GameState& state = TheGameState();
    // A wait of 25 hours, 5 minutes and 3 seconds. The text leaves out the whole day and shows
    // 1:05:03, so it cannot tell how long the wait really is; readiness goes by the full time.
    TheGameInfo().CollectionTimerRechargeTime = 25 * 3600 + 5 * 60 + 3;
    state.ResetCollectionTimer();
    EXPECT_EQ(state.GetCollectionTimerTimeString(), "1:05:03");
    EXPECT_FALSE(state.IsCollectionTimerReady());
    // This is past the end of the wait, and the text stops at zero instead of running into
    // negative times.
    Engine::HoldClock(_noon + 26h);
    EXPECT_EQ(state.GetCollectionTimerTimeString(), "0:00:00");
    EXPECT_TRUE(state.IsCollectionTimerReady());
}

// ---- Where the player is ----

TEST_F(GameStateTest, TellsTheAnalyticsOfEachNewLocationOnce) {
    std::vector<std::string> told;
    Engine::Object listener;
    AnalyticsDispatcher::DispatchAction.Add(&listener, [&](const AnalyticsEvent& event) {
        told.emplace_back(event.Parameters.at("destination").as_string());
    });
    GameState& state = TheGameState();
    // Three changes leave one entry: going to Loading adds none, and the second change to Lobby is
    // no new location.
    state.ChangeLocation(GameLocation::Loading, UIAction::None);
    state.ChangeLocation(GameLocation::Lobby, UIAction::Button);
    state.ChangeLocation(GameLocation::Lobby, UIAction::Button);
    EXPECT_EQ(told, Texts{"Lobby"});

    auto& host = Engine::TheScenes().Active().AddChild("Host").Add<Engine::Component>();
    // The location changes as soon as the routine starts, and just the report to the analytics
    // waits for the half second. After 15 frames there is still one entry; after 35 the second has
    // come.
    host.StartRoutine(state.ChangeLocationAfterDelay(GameLocation::Vault, 0.5f, UIAction::Button));
    EXPECT_EQ(state.CurrentLocation, GameLocation::Vault);
    Frames(15);
    EXPECT_EQ(told.size(), 1u);
    Frames(20);
    EXPECT_EQ(told, (Texts{"Lobby", "Vault"}));
}

TEST_F(GameStateTest, KnowsWhatKindOfSceneIsOpen) {
    using Engine::SceneMode;
    // Writes an empty scene, loads it and names the kinds that the state sees in it. The words are
    // joined, so a scene taken for two kinds at once would give "lobbymachine" and fail. The limit
    // of 100 frames keeps a load that does not finish from hanging the test.
    const auto open = [this](const char* scene, SceneMode mode = SceneMode::Alone) {
        Write("scenes", "{}", scene);
        const auto loading = Engine::TheScenes().Load(scene, mode);
        for (int i = 0; i < 100 && !loading->IsDone(); ++i) Frames(1);
        const GameState& state = TheGameState();
        return std::string(state.InLoadingScene() ? "loading" : "") + (state.InLobbyScene() ? "lobby" : "") +
               (state.InGameScene() ? "machine" : "");
    };
    EXPECT_EQ(open("LoadingView"), "loading");
    EXPECT_EQ(open("Lobby HUD"), "lobby");
    // Added to the open scene instead of replacing it, and the whole still counts as the lobby.
    EXPECT_EQ(open("Lobby Tiles", SceneMode::Added), "lobby");
    EXPECT_EQ(open("aaaa0101"), "machine");
    EXPECT_EQ(open("DailySpin"), "");
    // Makes Harbour the current theme before the scene of that name is opened, and the scene then
    // counts as a machine. DailySpin, which is no theme here, counts as nothing.
    TheGameState().SwitchTheme("Harbour");
    EXPECT_EQ(open("Harbour"), "machine");
}

// ---- Counting play ----

TEST_F(GameStateTest, CountsSpinsByTheirKind) {
    GameState& state = TheGameState();
    // A leftover count, which would grow to 10 if the first spin did not reset it.
    state.RoundSpins = 9;
    state.LogSpin(false);
    EXPECT_EQ(state.RoundSpins, 1);  // a new round starts with this spin
    EXPECT_EQ(state.RoundStart, _noon);
    EXPECT_TRUE(state.IncrementNumberOfSpins);
    state.IsAutoSpinMode = true;
    state.LogSpin(false);
    // Auto spin is still on, but a spin passed as free counts as free and not as automatic. The
    // three spins thus fall into three kinds, one each.
    state.LogSpin(true);
    EXPECT_EQ(state.SessionSpins, 3);
    EXPECT_EQ(state.SessionNormalSpinNumber, 1);
    EXPECT_EQ(state.SessionAutoSpinNumber, 1);
    EXPECT_EQ(state.SessionFreeSpinNumber, 1);

    // The clock moves on so that the new start of the session differs from the old one. The round
    // is not touched by the reset and keeps its 3 spins.
    Engine::HoldClock(_noon + 1h);
    state.ResetSessionValues();
    EXPECT_EQ(state.SessionSpins, 0);
    EXPECT_EQ(state.SessionStart, _noon + 1h);
    EXPECT_EQ(state.RoundSpins, 3);
}

TEST_F(GameStateTest, KeepsTheLastSpinsForTheSupport) {
    GameState& state = TheGameState();
    // Four spins go in and three are kept, the newest first, so the record that began with 1 drops
    // out.
    for (const int stop : {1, 4, 7, 10}) state.AddSpinRecord("Ririza", {stop, stop + 1, stop + 2});
    EXPECT_EQ(state.SpinRecordString(), "Ririza(10, 11, 12) Ririza(7, 8, 9) Ririza(4, 5, 6)");
    // A stop without a value leaves its place empty between the commas, so the other stops keep
    // their positions.
    state.AddSpinRecord("Ririza", {1, std::nullopt, 3});
    EXPECT_TRUE(state.SpinRecordString().starts_with("Ririza(1, , 3) "));
}

TEST_F(GameStateTest, KeepsTheBackendsLastAnswersForTheSupport) {
    GameState& state = TheGameState();
    const Services::LogEventResponse success(Services::GSData::Parse(R"({"a":1})"));
    state.AddServerResponseSuccess(success);
    state.LoadState();
    state.AddServerResponseSuccess(success);
    state.AddServerResponseSuccess(Services::LogEventResponse(Services::GSData()));
    // The text stays empty as long as there is no failure, although a success has been added since
    // the load. The first failure brings out both, and of the three answers added above a single
    // one shows.
    EXPECT_EQ(state.ServerResultString(), "");
    state.AddServerResponseFailure("F0");
    EXPECT_EQ(state.ServerResultString(), "\nSuccess:\n{\"a\":1}\n\nErrors:\nF0");
    EXPECT_EQ(state.ServerResultString(0), "None");
    // With F0 from above this makes eleven failures. The list holds ten, so the oldest falls out
    // and F1 comes to the front.
    for (int i = 1; i <= 10; ++i) state.AddServerResponseFailure("F" + std::to_string(i));
    EXPECT_EQ(state.PreviousServerFailureResponses->size(), 10u);
    EXPECT_EQ(state.PreviousServerFailureResponses->front(), "Errors:\nF1");

    // The word "secret" stands in three places that identify a player: the user id, the claim code
    // nested in the script data, and the player id at the top. None of them may get into the text
    // for the support.
    state.AddServerResponseSuccess(Services::LogEventResponse(Services::GSData::Parse(
        R"({"player": {"userId": "secret", "scriptData": {"GDPRClaimCode": "secret"}}, "playerID": "secret"})")));
    EXPECT_EQ(state.ServerResultString().find("secret"), std::string::npos);
}

}  // namespace
}  // namespace Slots
