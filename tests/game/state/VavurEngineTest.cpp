/*
 * Checks the sums of the vault: what a bet adds, where filling stops and which look belongs to
 * which share. The fixture stores the configuration in the GlobalData singleton first, because the
 * engine has its ShortCode from there as soon as it is constructed.
 */
#include "game/state/player/VavurEngine.h"

#include <gtest/gtest.h>

#include "game/state/GlobalData.h"
#include "tests/support/WorldTest.h"

namespace Slots {
namespace {

class VavurEngineTest : public Engine::WorldTest {
protected:
    VavurEngineTest() {
        GlobalData::Instance()->MasterDictionary =
            GlobalData::Members{{"VavurData", R"({"VisualStates": [0.5, 1], "ShortCode": "VAULT"})"}};
    }
};

TEST_F(VavurEngineTest, PutsAShareOfEachBetIntoTheVault) {
    VavurEngine vault(0, 0);
    EXPECT_EQ(vault.CurrentBaseVavurValue, 20'000);
    EXPECT_EQ(vault.ShortCode, "VAULT");
    // A bet adds a twentieth, with halves rounded to the even number and at least 1 coin. So 30
    // gives 1.5 and then 2, 50 gives 2.5 and also 2, and 10 is raised to 1.
    for (const auto& [bet, coins] :
         {std::pair(0, 1), {1, 1}, {10, 1}, {20, 1}, {30, 2}, {50, 2}, {70, 4}, {100, 5}, {250, 12}})
        EXPECT_EQ(vault.GetAdjustedVavurContribution(bet), coins) << bet;
    EXPECT_GT(vault.GetAdjustedVavurContribution(std::numeric_limits<std::int64_t>::max()), 0);
    vault.AddVavurValue(100);
    EXPECT_EQ(vault.CurrentBaseVavurValue, 20'005);
}

TEST_F(VavurEngineTest, TakesNothingMoreWhenItIsFull) {
    // A bet of 1000 adds 50, of which only 10 fit.
    VavurEngine vault(149'990, 0);
    vault.AddVavurValue(1000);
    EXPECT_EQ(vault.CurrentBaseVavurValue, 150'000);
    EXPECT_TRUE(vault.IsFull());
    vault.CurrentBaseVavurValue = 200'000;  // the backend may put in more than the maximum
    vault.AddVavurValue(1000);
    EXPECT_EQ(vault.CurrentBaseVavurValue, 200'000);
    EXPECT_GT(vault.PercentToMax(), 1);
    EXPECT_EQ(vault.DerivedVavurState(), 2);
}

TEST_F(VavurEngineTest, ItsLookChangesOnlyForwardsUntilItIsOpened) {
    // The share is (85,000 - 20,000) / (150,000 - 20,000) = 0.5, which just reaches the first
    // threshold.
    VavurEngine vault(85'000, 0);
    EXPECT_TRUE(vault.ReadyToEvolve());
    vault.UpdateVavurState();
    EXPECT_EQ(vault.VavurState, 1);
    // The share falls to about 0.07, but the look must not go back.
    vault.MaxValue = 1'000'000;
    vault.UpdateVavurState();
    EXPECT_EQ(vault.VavurState, 1);
    EXPECT_EQ(vault.ResetVavurValue(), 20'000);
    EXPECT_EQ(vault.VavurState, 0);
}

TEST_F(VavurEngineTest, UnsetLimitsNeverDivideByNothing) {
    VavurEngine vault(0, 0);
    // A maximum below the minimum counts as full.
    vault.MaxValue = -1;
    EXPECT_EQ(vault.PercentToMax(), 0);
    EXPECT_TRUE(vault.IsFull());
    vault.MaxValue = vault.MinValue;
    EXPECT_EQ(vault.PercentToMax(), 1);
}

TEST_F(VavurEngineTest, FillsWithoutItsConfiguration) {
    GlobalData::Instance()->MasterDictionary.reset();
    VavurEngine vault(0, 1);
    vault.AddVavurValue(100);
    EXPECT_EQ(vault.CurrentBaseVavurValue, 20'005);
    EXPECT_EQ(vault.DerivedVavurState(), 0);
    EXPECT_EQ(vault.VavurState, 1);
}

}  // namespace
}  // namespace Slots
