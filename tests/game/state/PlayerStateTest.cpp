/*
 * Feeds player blocks in the backend's form to the static update functions and then looks at the
 * shared CurPlayerState, the wallet in TheGameState and the listeners. Take lays a test's changes
 * over a small readable block, so a case spells out only what differs. A block that can be read
 * puts a new state object in place of the old one, while one that can't gives a null result. The
 * last tests leave the blocks and ask a state about its times and jackpots.
 */
#include "game/state/player/SlotsGSPlayerState.h"

#include "game/backend/data_retrieval/GameSparksLobbyInformation.h"
#include "game/backend/data_retrieval/GameSparksMachineInformation.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/ScriptMessages.h"
#include "game/state/social/GiftingRecords.h"
#include "game/state/social/LeagueRecords.h"
#include "tests/game/backend/BackendTest.h"

namespace Slots {
namespace {

using Services::GSData;
using testing::ElementsAre;
using testing::HasSubstr;

struct PlayerStateTest : BackendTest {
    // Reads a player's data with these changes.
    static std::shared_ptr<SlotsGSPlayerState> Take(const char* changes = "{}") {
        // In this block currency1 becomes Coins and currency3 becomes Level, as the first test
        // shows.
        boost::json::object block{{"userId", "ada"},  {"displayName", "Ada"}, {"currency1", 5000},
                                  {"currency2", 120}, {"currency3", 7},       {"currency4", 30}};
        const auto laidOver = boost::json::parse(changes);
        // A null takes the member out of the block, which is how a test says that it is missing.
        // Only the top level is treated so: a nested object replaces the former one whole, and a
        // null inside it stays a null.
        for (const auto& [name, value] : laidOver.as_object())
            if (value.is_null())
                block.erase(name);
            else
                block[name] = value;
        return SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(
            boost::json::object{{"player", block}});
    }
    static SlotsGSPlayerState& Player() { return *SlotsGSPlayerState::CurPlayerState; }

    Engine::Object listener;
};

TEST_F(PlayerStateTest, ABlockReplacesTheStateAsAWhole) {
    // An unknown member such as "somethingNew" and a null "serverTime" must not make the block
    // unreadable.
    const auto first = Take(R"({
        "currencies": {"league_points": 9, "keys": 3, "qbucks": 77}, "virtualGoods": {"Vavur": 2},
        "v4vcAvailable": true, "v4vcMultiplier": 2.5,
        "scriptData": {
            "onboardingComplete": true, "GDPRClaimCode": "claim", "somethingNew": [1], "serverTime": null,
            "giftingData": {"giftsAvailable": 2, "canRedeemVavur": true},
            "League": {"LeagueTier": 2, "LBShortCode": "Silver.1"}, "activePerks": ["spin_mode_super"],
            "machineStates": {"HarbourLights": {"unlocked": "yes", "spinCount": 4}, "PearlDivers": {}}}})");
    ASSERT_EQ(first, SlotsGSPlayerState::CurPlayerState);
    EXPECT_EQ(first->Coins, 5000);
    EXPECT_EQ(first->Level, 7);
    EXPECT_EQ(first->Keys, 3);
    EXPECT_EQ(first->VavurPurchases, 2);
    EXPECT_EQ(TheGameState().w->GetRuror(), 77);
    EXPECT_TRUE(first->onboardingComplete);
    // Two available gifts and the one that can be redeemed make three.
    EXPECT_EQ(first->GiftsRemaining(), 3);
    EXPECT_EQ(first->LeagueData->LeagueName(), "Silver");
    EXPECT_THAT(first->PerksUnlocked, ElementsAre("spin_mode_super"));
    // PearlDivers has an entry but no "unlocked" in it, so only HarbourLights is counted.
    EXPECT_EQ(first->CountUnlockedMachines(), 1);
    EXPECT_TRUE(first->GetMachineState("HarbourLights")->HasBeenPlayed());

    // Members that are missing in the new data are not taken from the old state. An old state that is still
    // held doesn't change.
    Take(R"({"currency1": 4000})");
    EXPECT_EQ(Player().Coins, 4000);
    EXPECT_EQ(Player().v4vcMultiplier, 0);
    EXPECT_FALSE(Player().onboardingComplete);
    EXPECT_FALSE(Player().CanCollectAnyGifts());
    EXPECT_FALSE(Player().GetMachineState("HarbourLights"));
    // The wallet is not part of the replaced state: this block has no "qbucks", and the 77 from
    // the first one stays.
    EXPECT_EQ(TheGameState().w->GetRuror(), 77);
    EXPECT_EQ(first->Coins, 5000);
}

TEST_F(PlayerStateTest, WhatCannotBeReadLeavesTheStateAsItWas) {
    const auto state = Take();
    int news = 0;
    SlotsGSPlayerState::GameStateUpdatedDelegate.Add(&listener, [&] { ++news; });
    // Each block has one fault, at different depths. A single bad member deep inside a machine's
    // entry refuses the whole block, so the state is never half updated.
    for (const char* changes : {
             R"({"currency4": null})",
             R"({"currency1": "many"})",
             R"({"scriptData": {"onboardingComplete": "yes"}})",
             R"({"scriptData": {"machineStates": {"HarbourLights": 5}}})",
             R"({"scriptData": {"League": {"LeagueTier": "high"}}})",
         }) {
        EXPECT_FALSE(Take(changes)) << changes;
        EXPECT_EQ(SlotsGSPlayerState::CurPlayerState, state) << changes;
    }
    // An empty response and a "player" that is not an object also end in a null result, not in an
    // exception.
    EXPECT_FALSE(SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(GSData()));
    EXPECT_FALSE(
        SlotsGSPlayerState::UpdatePlayerStateFromGameSparksResponse(boost::json::object{{"player", 1}}));
    EXPECT_EQ(news, 0);

    // Even unreadable data of another player end this player's state.
    EXPECT_FALSE(Take(R"({"userId": "ben", "currency4": null})"));
    EXPECT_FALSE(SlotsGSPlayerState::CurPlayerState);
}

TEST_F(PlayerStateTest, AListenerThatThrowsDoesNotMakeACollectLookFailed) {
    // The update has to catch and log what a listener throws. Otherwise the exception would come
    // out of Take, and the caller would see a failure although the new state is already in place.
    SlotsGSPlayerState::GameStateUpdatedDelegate.Add(&listener, [] { throw std::runtime_error("clumsy"); });
    EXPECT_TRUE(Take());
    EXPECT_THAT(Engine::LoggedProblems().back(), HasSubstr("clumsy"));
}

TEST_F(PlayerStateTest, TimesOfSharedJackpotsAreToldToAll) {
    Take();
    std::string told;
    // One message is sent for each tier. The joined text shows their number and order as well as
    // their contents.
    ScriptMessage_ProgressiveJackpot::Listener.Add(
        &listener, [&](const ScriptMessage_ProgressiveJackpot& message) {
            for (const char* name : {"internalMachineName", "tierName", "resetTimestamp"})
                told += *message.Data().GetString(name) + " ";
        });
    SlotsGSPlayerState::UpdateGlobalProgressiveJackpotData(boost::json::parse(R"({"machineStates": [
            {"name": "Reef", "progressives": {"Minor": "noon", "Mega": "night"}}]})")
                                                               .as_object());
    EXPECT_EQ(told, "Reef Minor noon Reef Mega night ");
    // No player block has named Reef, so the update itself must have added the machine's state.
    EXPECT_EQ(Player().GetMachineState("Reef")->Minor, "noon");
}

// The player's data don't include the jackpots that all players share.
TEST_F(PlayerStateTest, SharedJackpotsOutliveAPlayersBlock) {
    // Grand has the scope "global" and Minor has none, which makes Grand the only jackpot here
    // that all players share.
    const auto reef =
        std::make_shared<GameSparksMachineInformation>(boost::json::object{{"machineId", "Reef"}});
    reef->SetJackpotTickerLobbyInformation(
        std::make_shared<GameSparksPersonalProgressionJackpotTierInformation>(
            boost::json::parse(
                R"({"jackpotTiers": [{"name": "Grand", "scope": "global"}, {"name": "Minor"}]})")
                .as_object()));
    // The cast to a reference throws std::bad_cast if the repository holds another kind of lobby
    // information, so a wrong fixture is noticed here.
    dynamic_cast<GameSparksLobbyInformation&>(ExternalDataRepository::Instance().LobbyInformation())
        .UpdateMachineProfile("Reef", reef);

    Take(R"({"scriptData": {"machineStates": {"Reef": {"Grand": "dawn", "Minor": "noon"}}}})");
    // Grand is missing in this block. As the profile marks it as shared, "dawn" is carried over
    // from the old state, while Minor comes from the new data.
    Take(R"({"scriptData": {"machineStates": {"Reef": {"Minor": "night"}}}})");
    EXPECT_EQ(Player().GetMachineState("Reef")->Grand, "dawn");
    EXPECT_EQ(Player().GetMachineState("Reef")->Minor, "night");
}

TEST_F(PlayerStateTest, TellsWhenFreeCoinsAreReady) {
    // The recharge time is in seconds: 10:00 plus 3600 s gives 11:00.
    TheGameInfo().CollectionTimerRechargeTime = 3600;
    Take(R"({"scriptData": {"lastLobbyCollectTime": "2026-07-30T10:00:00Z"}})");
    const Engine::Instant eleven =
        std::chrono::sys_days(std::chrono::year(2026) / 7 / 30) + std::chrono::hours(11);
    EXPECT_EQ(Player().GetNextHourlyBonusCollectionTime(), eleven);
    // With an unreadable time the wait counts from now, so the player gets the coins after one
    // full recharge time. The comparison is exact and needs Engine::Now() to give the same instant
    // both times.
    Player().lastLobbyCollectTime = "soon";
    EXPECT_EQ(Player().GetNextHourlyBonusCollectionTime(), Engine::Now() + std::chrono::hours(1));
}

TEST(MachineState, NamesItsJackpotsByTheWayTheyGrow) {
    SlotsGSMachineState machine;
    machine.Minor = "noon";
    machine.Minor_coin = "500";
    machine.Grand = "dawn";
    // "perSpin" selects the member that ends in _coin, and other rates, even an empty one, select
    // the plain member. Minor has both, so the rate alone decides between "500" and "noon". A
    // value that isn't set and an unknown tier give "0".
    const struct {
        const char *tier, *rate, *value;
    } cases[] = {{"Minor", "perSpin", "500"}, {"Minor", "perSecond", "noon"}, {"Major", "perSpin", "0"},
                 {"Grand", "perSpin", "0"},   {"Grand", "", "dawn"},          {"", "", "0"}};
    for (const auto& [tier, rate, value] : cases)
        EXPECT_EQ(machine.GetJackpotValueFromName(tier, rate), value) << tier << " " << rate;

    // The text has the form that JavaScript gives a date. 14:05 is 14 * 60 + 5 = 845 minutes after
    // midnight, and a text that can't be read gives the default instant.
    machine.FavoriteDate = "Thu Jul 30 2026 14:05:00 GMT+0000 (Coordinated Universal Time)";
    EXPECT_EQ(machine.FavoriteTimeStamp(),
              std::chrono::sys_days(std::chrono::year(2026) / 7 / 30) + std::chrono::minutes(14 * 60 + 5));
    machine.FavoriteDate = "today";
    EXPECT_EQ(machine.FavoriteTimeStamp(), Engine::Instant());
}

}  // namespace
}  // namespace Slots
