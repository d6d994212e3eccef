/*
 * Checks what a player's place in the leagues is worth, on a small table of two leagues with three
 * stars each. The constructor publishes the table and creates a player without a league; Enter
 * then gives the player a code, a tier and a number of stars, and the configuration answers from
 * table and player together. A player's stars count from 1 and the entries of the table from 0, so
 * 3 stars stand for the entry with index 2.
 */
#include "game/state/social/LeagueConfig.h"

#include <gmock/gmock.h>

#include "game/state/GlobalData.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueRecords.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

using testing::ElementsAre;
using enum LeagueBenefitType;

class LeagueConfigTest : public Engine::WorldTest {
protected:
    LeagueConfigTest() {
        GlobalData::Instance()->MasterDictionary = GlobalData::Members{{"LeaguesConfig", R"({"leagues": [
            {"name": "Bronze", "stars": [
                {"benefits": {}, "perks": []},
                {"benefits": {"storeCoinBonus": 0.05}, "moveUp": [{"rankStart": 1, "rankEnd": 0}]},
                {"benefits": {"giftCoinBonus": 0.05}, "perks": [{"name": "spin_mode_super", "value": 2}],
                 "moveUp": [{"rankStart": 1, "rankEnd": 3}, {"rankStart": 4, "rankEnd": 10}],
                 "moveDown": [{"rankStart": 80, "rankEnd": 90}, {"rankStart": 60, "rankEnd": 79}]}]},
            {"name": "Silver", "stars": [
                {"benefits": {"storeCoinBonus": 0.15}, "moveDown": [{"rankStart": 150}]},
                {"benefits": {"storeCoinBonus": 0.25}},
                {"benefits": {"giftCoinBonus": 0.5}, "perks": [{"name": "premium_lobby"}, {"name": "spin_mode_super", "value": 3}]}]}
        ]})"}};
        SlotsGSPlayerState::CurPlayerState = std::make_shared<SlotsGSPlayerState>();
    }
    // The player state is static, so it is cleared for whichever test comes next.
    ~LeagueConfigTest() override { SlotsGSPlayerState::CurPlayerState = nullptr; }

    static const LeagueConfig& Config() { return *LeagueConfig::Instance(); }
    static void Enter(const char* code, int tier, int stars) {
        SlotsGSPlayerState::CurPlayerState->LeagueData =
            std::make_shared<LeagueData>(LeagueData{tier, stars, 1, 0, code});
    }
};

TEST_F(LeagueConfigTest, APlaceIsWorthItsLowestBonusOrThatOfALowerTier) {
    // The player has not entered a league yet, which gives no bonus instead of an error.
    EXPECT_EQ(Config().GetLeagueBenefitsForPlayer(STORE_BONUS), 0);
    // Silver with 3 stars has reached the store bonuses 0.15 and 0.25 and gets the lower. With 1
    // star it has no gift bonus of its own, so the 0.05 of Bronze counts and no art is named. Five
    // stars are more than Bronze has and still find its 0.05, and an unknown league with a tier
    // past the table is treated like Silver.
    const struct {
        const char* code;
        int tier, stars;
        LeagueBenefitType type;
        float benefit;
        const char* art;
    } cases[] = {
        {"Bronze.1", 0, 1, STORE_BONUS, 0, ""},
        {"Bronze.1", 0, 5, STORE_BONUS, 0.05f, "Bronze"},
        {"Silver.2", 1, 3, STORE_BONUS, 0.15f, "Silver"},
        {"Silver", 1, 1, GIFT_BONUS, 0.05f, ""},
        {"Silver", 1, 3, GIFT_BONUS, 0.5f, "Silver"},
        {"Nowhere", 7, 1, STORE_BONUS, 0.15f, "Silver"},
        {"Silver", 1, 3, HOURLY_BONUS, 0, ""},
    };
    for (const auto& [code, tier, stars, type, benefit, art] : cases) {
        Enter(code, tier, stars);
        EXPECT_EQ(Config().GetLeagueBenefitsForPlayer(type), benefit) << code << stars;
        EXPECT_EQ(Config().GetPlayerBenefitTier(type), art) << code << stars;
    }
}

TEST_F(LeagueConfigTest, BonusCoinsAreReckonedInSinglePrecision) {
    Enter("Silver", 1, 3);
    EXPECT_EQ(Config().GetLeagueBonus(1000, STORE_BONUS), 150);
    EXPECT_EQ(Config().GetLeagueBonusTotalApplied(1000, STORE_BONUS), 1150);
    // Half of 5 is 2.5. The bonus alone comes out as 2, but the total of 7.5 as 8, so the total
    // cannot be had by adding the bonus to the coins, which would give 7.
    EXPECT_EQ(Config().GetLeagueBonus(5, GIFT_BONUS), 2);
    EXPECT_EQ(Config().GetLeagueBonusTotalApplied(5, GIFT_BONUS), 8);
    // The number is 2 to the power of 24 plus 1, the first whole number that a float cannot hold.
    // One coin is lost even though this bonus is 0.
    EXPECT_EQ(Config().GetLeagueBonusTotalApplied(16'777'217, HOURLY_BONUS), 16'777'216);
    // Floats near 4.5 billion lie 512 apart, hence the wide tolerance.
    EXPECT_NEAR(double(Config().GetLeagueBonus(30'000'000'000, STORE_BONUS)), 4.5e9, 1000);
}

TEST_F(LeagueConfigTest, PerksAreWhereTheTableHasThem) {
    // The first perk stands in both leagues, with the values 2 and 3, and both come out in the
    // order of the table. The second is not in the table and is passed over.
    SlotsGSPlayerState::CurPlayerState->PerksUnlocked = {"spin_mode_super", "unheard_of"};
    std::vector<float> speeds;
    for (const LeaguePerk& perk : Config().GetLeaguePerksUnlocked()) speeds.push_back(perk.Value);
    EXPECT_THAT(speeds, ElementsAre(2, 3));
    EXPECT_FALSE(Config().IsPlayerPerkUnlocked(LeaguePerk::LEAGUE_PERK_PREMIUM_LOBBY));

    const auto place = Config().GetLeagueTierDataForPerk("premium_lobby");
    // The star index counts from 0, so "Silver2" is the third star of Silver.
    EXPECT_EQ(place->LeagueTierData.Name + std::to_string(place->LeagueStarIndex), "Silver2");
    EXPECT_FALSE(Config().GetLeagueTierDataForPerk("unheard_of"));
    // An empty list of perks and a missing one are different: the first star of Bronze gives a
    // list with no entries, the second gives no list at all.
    EXPECT_EQ(Config().GetLeaguePerksForTier(0, 0)->size(), 0u);
    EXPECT_FALSE(Config().GetLeaguePerksForTier(0, 1));
}

TEST_F(LeagueConfigTest, RanksMoveAsFarAsTheTableSays) {
    const auto& bronze = Config().GetTierDataByTierName("Bronze")->Stars;
    const auto& silver = Config().GetTierDataByTierName("Silver")->Stars;
    // Without ranges the answer is -1. The range from 1 to 0 ends before it starts and gives its
    // start, 1. Of two ranges the one that reaches further counts, here up to 10.
    EXPECT_THAT((std::vector{bronze[0].MoveUpRankRequirement(), bronze[1].MoveUpRankRequirement(),
                             bronze[2].MoveUpRankRequirement()}),
                ElementsAre(-1, 1, 10));
    // Moving down begins at the lowest start of the ranges, 60, even though the table names 80
    // first. A start of 150 without an end comes out as 100.
    EXPECT_THAT((std::vector{bronze[0].MoveDownRankRequirement(), bronze[2].MoveDownRankRequirement(),
                             silver[0].MoveDownRankRequirement()}),
                ElementsAre(-1, 60, 100));

    // With 2 stars in Silver the player qualifies for any star of the lower league, even a fifth,
    // and in Silver itself up to the second. An unknown league admits nobody.
    const LeagueData player{1, 2, 1, 0, "Silver"};
    EXPECT_TRUE(Config().IsPlayerQualifiedForLeague(player, "Bronze", 5));
    EXPECT_TRUE(Config().IsPlayerQualifiedForLeague(player, "Silver", 2));
    EXPECT_FALSE(Config().IsPlayerQualifiedForLeague(player, "Silver", 3));
    EXPECT_FALSE(Config().IsPlayerQualifiedForLeague(player, "Nowhere", 1));
}

TEST_F(LeagueConfigTest, APerkOfHigherBetsTellsFromWhichLevelOn) {
    // Replaces the table of the constructor with one that has a single perk, at star index 1, and
    // a bet multiplier that opens at level 40.
    GlobalData::Instance()->MasterDictionary = GlobalData::Members{
        {"LeaguesConfig", R"({"leagues": [{"stars": [{}, {"perks": [{"name": "Silver_Bet_Tier"}]}]}]})"},
        {"BetMultipliers", R"({"BetMultipliers": [{"level": 40, "betMultiplier": 2}]})"}};
    for (const auto& [level, text] :
         {std::pair(39, "Silver Tier Max Bet available after level 40"), {40, "Silver Tier Max Bet "}}) {
        SlotsGSPlayerState::CurPlayerState->Level = level;
        // The text depends on the player's level at the time of this call, so it has to be called
        // again after each change. At 39 the text names level 40; at 40 that part is gone and the
        // space before it stays.
        LeagueConfig::OverrideLeagueBetTier();
        EXPECT_EQ(Config().GetLeaguePerksForTier(0, 1)->front().FlavorText, text);
    }
}

}  // namespace
}  // namespace Slots
