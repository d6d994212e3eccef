/*
 * Checks how the economy's numbers and the machines' profiles come out of the JSON texts that the
 * backend publishes. Most tests put such texts into the global data with Publish, then call a
 * loader or getter of the global game state and compare. Publish replaces the whole set of
 * members, so after each call just the members named in it are there. The fixture resets the world
 * and holds the clock at noon, and the test of a machine's expiry counts from that hour.
 */
#include "game/core/json/Record.h"
#include "game/state/GameConfigs.h"
#include "game/state/machines/MachineProfile.h"
#include "game/state/player/FTUEManager.h"
#include "services/backend/client/GSData.h"
#include "tests/game/state/GameStateFixture.h"

namespace Slots {
namespace {

using namespace std::chrono_literals;
using Amounts = std::vector<std::int64_t>;

class EconomyTest : public GameStateTest {};

TEST_F(EconomyTest, IsReadFromWhatTheBackendPublishes) {
    Publish(
        {{"ExperiencePerLevel", R"({"xpTable": [0, 100, 250]})"},
         {"CoinsAwardedPerLevel", R"({"CoinsAwardedPerLevel": [5000, 6000]})"},
         {"EconomyLobbyCoins",
          R"({"CooldownAction": "v4vcbutton_disabled", "IntervalInSeconds": 3600, "Coins": [100, 200, 300]})"},
         {"EconomyConfiguration", R"({"NewPlayerCoinAward": 20000, "FacebookConnectAward": 7})"},
         {"WinTypeRatios", R"({"epicWinMinRatio": 50, "mediumWinMinRatio": 2.5})"},
         {"BetMultipliers", R"({"BetMultipliers": [{"level": 5, "betMultiplier": 2},
                                                       {"level": 5, "betMultiplier": 3}]})"}});
    BasicGameInfo& info = TheGameInfo();
    info.LoadBasicGameInfo();

    // The leading 0 of the table is not among the deltas, and the rest are taken as they stand:
    // 250 stays 250 and does not become the 150 between the two entries.
    EXPECT_EQ(info.GetExperienceDeltas(), (Amounts{100, 250}));
    // The first amount is for reaching level 2, since nobody is promoted to level 1. Levels past
    // the end of the list get the last amount, so level 10 still gives 6000.
    for (const auto& [level, coins] : {std::pair(2, 5000), {3, 6000}, {10, 6000}})
        EXPECT_EQ(info.CoinsForLevel(level), coins);
    // This list begins at level 1, unlike the award above, and its last amount also serves the
    // levels beyond it.
    for (const auto& [level, coins] : {std::pair(1, 100), {2, 200}, {7, 300}})
        EXPECT_EQ(info.CollectionTimerCoins(level), coins);
    EXPECT_EQ(info.CollectionTimerLeagueBonusCoins(2), 0);
    EXPECT_EQ(info.CollectionTimerRechargeTime, 3600);
    EXPECT_EQ(info.CollectionCooldownAction, LobbyCoinCooldownAction::V4VCButton_Disabled);
    EXPECT_EQ(info.startingCoinBalance, 20'000);
    EXPECT_EQ(info.epicWinMinRatio, 50);
    EXPECT_EQ(info.mediumWinMinRatio, 2.5);
    // Two entries name level 5, with the multipliers 2 and 3, and the answer is 3. Level 6 has no
    // entry and gives no value, not that of the level below.
    EXPECT_EQ(info.MaxBetIncreasesForLevel(5), 3);
    EXPECT_EQ(info.MaxBetIncreasesForLevel(6), std::nullopt);
}

TEST_F(EconomyTest, KeepsWhatIsMissingAndStopsAtWhatIsUnreadable) {
    // Set by hand, as if by an earlier load. The data published next lack this list, so the load
    // has to leave the 7 alone.
    TheGameInfo().coinsPerLevel = {7};
    Publish({{"ExperiencePerLevel", "{}"}});
    EXPECT_FALSE(TheGameInfo().LoadEconomyLobbyCoinInfo());
    TheGameInfo().LoadBasicGameInfo();
    EXPECT_EQ(TheGameInfo().CoinsForLevel(2), 7);
    EXPECT_EQ(TheGameInfo().CollectionTimerCoins(1), 0);
    EXPECT_TRUE(TheGameInfo().GetExperienceDeltas().empty());

    // The key is there but holds a text where a list belongs. That throws, whereas a missing key
    // is passed over.
    Publish({{"CoinsAwardedPerLevel", R"({"CoinsAwardedPerLevel": "many"})"}});
    EXPECT_THROW(TheGameInfo().LoadBasicGameInfo(), std::runtime_error);
}

TEST_F(EconomyTest, AnUnknownCooldownActionIsToldAndOffersNothing) {
    // An action that was not set also gives None, but without an entry in the log. Checking the
    // empty log first shows that the entry below comes from the unknown name.
    EXPECT_EQ(POCO_EconomyLobbyCoin().GetCooldownAction(), LobbyCoinCooldownAction::None);
    EXPECT_TRUE(Engine::LoggedProblems().empty());
    POCO_EconomyLobbyCoin coins;
    coins.CooldownAction = "Wheel";
    EXPECT_EQ(coins.GetCooldownAction(), LobbyCoinCooldownAction::None);
    EXPECT_EQ(Engine::LoggedProblems(),
              std::vector<std::string>{"error: Incorrectly named lobby cooldown action: Wheel"});
    EXPECT_EQ(coins.ToString(), "[POCO_EconomyLobbyCoin]");
}

TEST_F(EconomyTest, BetValuesAreThoseOfTheLevelsReachedOnceEach) {
    const std::map<int, std::vector<double>> bets{{1, {1, 2}}, {5, {2, 5}}, {9, {10}}};
    // Level 5 reaches the sets {1, 2} and {2, 5}. The 2 that they share counts once, so a bet of
    // 10 gives 10, 20 and 50.
    EXPECT_EQ(BasicGameInfo::GetBetValues(10, 5, 0, bets), (std::vector<double>{10, 20, 50}));
    // Level 9 would reach all three sets, but with 4 as the third argument just the set of level 1
    // is left. The 0 in the call above sets no such limit.
    EXPECT_EQ(BasicGameInfo::GetBetValues(10, 9, 4, bets), (std::vector<double>{10, 20}));
}

// ---- Machines ----

class MachineProfileTest : public GameStateTest {
protected:
    // The player is one level short of the machine, so the level alone does not open it and each
    // other way in can be tested by itself.
    MachineProfileTest() {
        _machine.name = "Harbour";
        _machine.unlockLevel = 10;
        TheGameState().SetLevel(9);
    }
    ~MachineProfileTest() override { FTUEManager::Instance() = FTUEManager(); }

    MachineProfile _machine;
};

TEST_F(MachineProfileTest, OpensAtItsLevelByPurchaseOrForAWhile) {
    EXPECT_FALSE(_machine.CanPlay());
    _machine.expirationDate = "2026-07-30T13:00:00Z";
    EXPECT_TRUE(_machine.CanPlay());
    // The server's time moves to an hour past the expiry while the engine's clock stays at noon.
    // The machine closes, so the server's time is what counts.
    ServerDateTime::Instance().SetOffset(_noon + 2h);
    EXPECT_FALSE(_machine.CanPlay());
    // The purchase opens the machine although its time has run out and the level is still too low.
    // It is taken away again below, so that the last check rests on the level.
    TheGameState().VirtualGoodMachines.insert("Harbour");
    EXPECT_TRUE(_machine.CanPlay());
    TheGameState().VirtualGoodMachines.clear();
    TheGameState().SetLevel(10);
    EXPECT_TRUE(_machine.CanPlay());
}

TEST_F(MachineProfileTest, HasAJackpotOnlyWhereJackpotsAreOn) {
    _machine.jackpotEnabled = true;
    // The machine's own flag is not enough: the published configuration has to turn jackpots on as
    // well, and neither of the two replaces the other.
    EXPECT_FALSE(_machine.IsJackpotEnabled());
    Publish({{"JackpotConfig", R"({"enabled": true})"}});
    EXPECT_TRUE(_machine.IsJackpotEnabled());
    _machine.jackpotEnabled = false;
    EXPECT_FALSE(_machine.IsJackpotEnabled());
}

TEST_F(MachineProfileTest, IsReadFromTheBackendsConfiguration) {
    const auto machine = FromJson<MachineProfile>(R"({"name": "Harbour", "topBannerType": "featured",
        "autoSpinStopTiming": 0.5, "assetBundles": ["harbour"], "MathModels": ["95"],
        "betOverrides": [{"level": 3, "betMultiplier": 4}], "ante": null})");
    EXPECT_EQ(machine.GetTopBannerType(), TopBannerType::Featured);
    EXPECT_EQ(machine.autoSpinStopTiming, 0.5f);
    EXPECT_EQ(machine.betOverrides.at(0).betMultiplier, 4);
    // The two profiles differ in banner and bundles but share their name, and they count as the
    // same.
    EXPECT_TRUE(machine.Same(&_machine));
    EXPECT_FALSE(machine.Same(nullptr));
    EXPECT_EQ(MachineProfile().GetTopBannerType(), TopBannerType::None);
}

TEST(GSGameStateTest, ComparesOnlyAccountsThatHavePlayed) {
    const GSGameState played(
        Services::GSData::Parse(R"({"userId": "u", "currency1": 500, "currency2": 7, "currency3": 0})"));
    EXPECT_EQ(played.Level, 1);
    EXPECT_TRUE(played.HasData());
    // Neither this state nor the next carries a user id, and both count as without data despite
    // their amounts.
    EXPECT_FALSE(GSGameState(Services::GSData::Parse(R"({"currency1": 500, "currency3": 2})")).HasData());
    EXPECT_FALSE(GSGameState(500, 7, 0).HasData());
}

}  // namespace
}  // namespace Slots
