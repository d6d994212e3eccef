/*
 * Loads the shipped economy and machines as the backend does and checks rules that tie several
 * documents together. The fixture reads the offers once per test, and the tests walk through
 * levels, bets and machines to compare sums. A failure here points to content that was edited in
 * one place and no longer fits the rest.
 */
#include <gtest/gtest.h>

#include "services/backend/offers/Offers.h"
#include "services/backend/spins/MachineModels.h"

// What economists write in content/backend is held to what it is meant for.
namespace Services {
namespace {

class EconomyTest : public testing::Test {
protected:
    // What a machine pays back for a bet; each jackpot that the bet takes part in adds half a point.
    static double PaidBack(const OfferedMachine& machine, int betIndex) {
        // Both ends of a tier's range count as taking part. A machine measured at 0.95 with two
        // jackpots open to this bet comes to 0.96.
        const auto measured = ReadJsonFile("content/machines/" + machine.name + "/models/measured.json");
        const auto takesPart = [&](const JackpotTier& tier) {
            return tier.minBetIndex <= betIndex && betIndex <= tier.maxBetIndex;
        };
        return measured.at("paidBack").to_number<double>() +
               0.005 * double(std::ranges::count_if(machine.jackpots, takesPart));
    }

    const Offers _offers{"build/content/backend", "content/machines"};
    // Refers into _offers, so it has to be declared after it.
    const Economy& _money = _offers.Money();
};

// The first levels welcome a new player with more.
TEST_F(EconomyTest, AtNoBetDoAMachineAndANewLevelBringMoreThanWasBet) {
    constexpr int kLevelsOfWelcome = 10;
    Coins welcome = 0;
    for (int level = 1; level <= kLevelsOfWelcome; ++level) welcome += _money.CoinsFor(level + 1);
    EXPECT_LT(welcome, _money.firstCoins / 2);

    for (const OfferedMachine& machine : _offers.Machines())
        for (std::size_t index = 0; index < machine.bets.size(); ++index) {
            const BetTier& bet = machine.bets[index];
            const double paidBack = PaidBack(machine, int(index));
            // Starts at the first level where the bet can be placed and the welcome is over, which
            // is level 11 or later.
            for (int level = std::max(bet.unlockLevel, kLevelsOfWelcome + 1);
                 level <= std::ssize(_money.experience); ++level) {
                // Coins of the next level for each point of experience. Times boostAmount it is
                // added to what the machine pays back for a coin: at 0.95, an award of 0.02 with a
                // boost of 2 gives 0.99 and passes, while a boost of 3 gives 1.01 and fails.
                const double award = double(_money.CoinsFor(level + 1)) / double(_money.ExperienceFor(level));
                ASSERT_LT(paidBack + bet.boostAmount * award, 1)
                    << machine.name << ", a bet of " << bet.betAmount << " at level " << level;
            }
        }
}

TEST_F(EconomyTest, KeysComeAsLongAsThereAreLocks) {
    std::int64_t keys = 0;
    for (int level = 1; level <= std::ssize(_money.experience); ++level) {
        if (_money.KeysFor(level) == 0) continue;
        keys += _money.KeysFor(level);
        const auto isLocked = [&](const OfferedMachine& machine) {
            return machine.slots && machine.opensAtLevel > level;
        };
        const auto locks = std::ranges::count_if(_offers.Machines(), isLocked);
        // Keys are summed over the levels so far and may not outnumber the machines still locked,
        // except when a single one is left.
        EXPECT_TRUE(keys <= locks || locks == 1) << "at level " << level;
    }
    EXPECT_EQ(keys, 6) << "the last comes when one machine is left";
    for (const OfferedMachine& machine : _offers.Machines()) EXPECT_LE(machine.keyCost, 1) << machine.name;
}

TEST_F(EconomyTest, TheStoreAndVavurConfigTellTheSameOfTheVault) {
    const auto& goods = _offers.Document("store").at("virtualGoods").as_array();
    const auto vault =
        std::ranges::find(goods, "vavur", [](const auto& good) { return good.at("shortCode"); });
    // Has to be an ASSERT, since the next statement reads through the iterator.
    ASSERT_NE(vault, goods.end());
    EXPECT_EQ(vault->at("propertySet").at("Vavur_Configuration"),
              _offers.PropertySet("Vavur_Config").at("Vavur_Configuration"));
}

}  // namespace
}  // namespace Services
