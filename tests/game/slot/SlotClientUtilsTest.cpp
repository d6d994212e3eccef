/*
 * Checks which jackpot tiers can be won at a given bet index, by parsing a machine with three
 * tiers from JSON and putting the same questions to several lookup functions.
 */
#include "game/slot/SlotClientUtils.h"

#include <gtest/gtest.h>

#include "game/backend/data_retrieval/GameSparksMachineInformation.h"
#include "services/backend/client/GSData.h"

namespace Slots::SlotClientUtils {
namespace {

GameSparksMachineInformation Machine(const std::string& tiers) {
    GameSparksMachineInformation machine(Services::GSData::Parse(R"({"machineId": "Test"})"));
    machine.SetJackpotTickerLobbyInformation(
        std::make_shared<GameSparksPersonalProgressionJackpotTierInformation>(
            Services::GSData::Parse(R"({"jackpotTiers": [)" + tiers + "]}")));
    return machine;
}
// Turns a missing tier into a word, so that the tables can expect it like any other name.
std::string NameOf(const Tier& tier) { return tier ? tier->name : "none"; }

TEST(JackpotTierTest, BetDecidesWhichCanBeWon) {
    const auto machine = Machine(R"({"name": "Grand", "minBetIndex": 4, "maxBetIndex": 9},
                                    {"name": "Major", "minBetIndex": 2, "maxBetIndex": 9},
                                    {"name": "Minor", "minBetIndex": 1, "maxBetIndex": 3})");
    // Both ends of a range count: bet 3 has Major (2 to 9) and still Minor (1 to 3), while bet 4
    // has Grand and Major. In these cases both single lookups return the qualifying tier with the
    // highest minBetIndex, such as Major for bet 3.
    const struct {
        int bet;
        std::string highest, minimum;
        std::size_t count;
    } cases[] = {
        {0, "none", "none", 0}, {1, "Minor", "Minor", 1}, {3, "Major", "Major", 2}, {4, "Grand", "Grand", 2}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.bet);
        EXPECT_EQ(NameOf(GetHighestQualifiedJackpotTier(&machine, c.bet)), c.highest);
        EXPECT_EQ(NameOf(GetMinimumQualifiedJackpotTier(machine, c.bet)), c.minimum);
        const auto all = GetPersonalProgTier(machine, c.bet);
        EXPECT_EQ(all ? all->size() : 0, c.count);
        // If no tier qualifies, there is no list at all rather than an empty one.
        EXPECT_EQ(all.has_value(), c.count > 0);
    }
    EXPECT_EQ(NameOf(GetHighestQualifiedJackpotTier(nullptr, 4)), "none");
    EXPECT_EQ(NameOf(GetLowestAvailableTier(machine)), "Minor");
    // Indices count from 0 in the listed order, so 3 is just past the end.
    EXPECT_EQ(NameOf(GetPersonalProgTierFromJackpotIndex(machine, 1)), "Major");
    EXPECT_EQ(NameOf(GetPersonalProgTierFromJackpotIndex(machine, 3)), "none");
    EXPECT_EQ(GetJackpotIndexFromName("grand"), -1);
}

}  // namespace
}  // namespace Slots::SlotClientUtils
