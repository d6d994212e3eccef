/*
 * Reads the multiplier of a whole spin and tests the rules that produce one: a weighted draw on
 * paid spins, and a stepping or drawn multiplier on free spins. The first part scales the spin's
 * multiplier when the window is shown and, at booking, compares the stated payout with the lines'
 * win. The second looks at a whole series of free spins, because the client keeps a multiplier
 * until another one replaces it.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readSpinMultiplier(
    {.member = "multiplierResult",
     .show = [](ReadSpin& spin) { spin.multiplier *= Number(spin["multiplierResult"], "multiplier"); },
     .book =
         [](ReadSpin& spin) {
             spin.Expect(Number(spin["multiplierResult"], "payout") == spin.linesWin,
                         "the multiplier's payout is not the lines'");
             // On a paid spin the member may appear only if it changes the win. A free spin is
             // exempt, as it has to show even a multiplier of 1.
             spin.Expect(spin.run || (spin.multiplier > 1 && spin.linesWin > 0),
                         "a paid spin turns up a multiplier for nothing");
             // The payout repeats the lines' win, which is counted already. Returning it here
             // would book the same coins twice.
             return Coins(0);
         }});

const AddPart readFreeSpinMultipliers(
    {.member = "freeSpinBonusResult", .joinFreeSpins = [](ReadSpin& spin, ReadRun&) {
         const auto& spins = List(spin["freeSpinBonusResult"], "spinResults");
         // Either none of the free spins has a multiplier or they all do. A gap after a spin with
         // 9 would leave the 9 on show.
         const auto with = std::ranges::count_if(
             spins, [](const json::value& free) { return free.as_object().contains("multiplierResult"); });
         spin.Expect(with == 0 || with == std::ssize(spins),
                     "a free spin would show the multiplier of the one before");
     }});

const std::vector<std::string> kOftenThreeAces = {"A A A K K K", "A A A Q Q Q", "A", "K", "K"};

TEST(SpinMultiplierRule, ShowsOnAPaidSpinOnlyWhereItCounts) {
    const Models models = {
        SmallModel("Base", kOftenThreeAces, R"([{"$type": "WeightedSimpleMultiplierEvaluation",
        "multipliers": [{"weight": 3, "value": 1}, {"weight": 1, "value": 5}]}])")};
    // Three aces on five lines pay 50, and index 1 makes that 250. Index 0 draws the multiplier 1,
    // so the pay stays 50 and the member is left out. At stop 3 kings meet queens, no line wins,
    // and the multiplier 5 is not shown either.
    const std::tuple<int, int, int> cases[] = {{0, 1, 250}, {0, 0, 50}, {3, 1, 0}};
    for (const auto& [stop, index, pay] : cases) {
        GivenSpin given = AtStops({stop, stop, 0, 0, 0});
        given.forced["simpleWeightedMultiplierIndex"] = index;
        const auto reply = ReplyTo(models, given);
        EXPECT_EQ(reply.at("totalPayout"), pay);
        EXPECT_EQ(reply.as_object().contains("multiplierResult"), pay == 250);
    }
    // An ace stands on a line of the first two reels in half of the stops each, so a line wins 10
    // once in 4 spins. The mean multiplier is (3 * 1 + 1 * 5) / 4 = 2.
    EXPECT_TRUE(ExpectPartsAddUp(SlotMachine(models)).AgreesWith({2 * 10 / 4.0}, 4));
}

TEST(SpinMultiplierRule, StepsOrIsDrawnOnEveryFreeSpin) {
    const auto free = SmallModel("FreeSpins", kOftenThreeAces);
    const Models stepping =
        WithFreeSpins(free, R"({"steppingMultiplier": {"startAt": 2, "stepBy": 2, "maximum": 7}})");
    const Models drawn = WithFreeSpins(
        free, R"({"crazyMultipliers": [{"weight": 2, "multiplier": 1}, {"weight": 1, "multiplier": 9}]})");

    std::vector<std::int64_t> steps;
    const auto reply = ReplyTo(stepping, AtStops({0, 0, 0, 0, 0}));
    for (const auto& spin : List(reply.at("freeSpinBonusResult"), "spinResults"))
        steps.push_back(Number(spin.at("multiplierResult"), "multiplier"));
    // The fourth step would be 8 and is held at the maximum of 7, where it stays.
    EXPECT_THAT(steps, testing::ElementsAre(2, 4, 6, 7, 7));

    for (const Models& models : {stepping, drawn}) {
        ExpectShownIsPaid(models, 300);
        EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models), 20'000).error, 0);
    }
}

}  // namespace
}  // namespace Services
