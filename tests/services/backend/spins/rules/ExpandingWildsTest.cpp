/*
 * Checks wilds that fill their whole reel, on the reels that the model lists. The reply sends the
 * stops as they landed, so the reading part repeats the filling on its own window before wins are
 * compared. The tests pin one payout, the notes on how a wild landed, and a refused strip.
 */
#include <gmock/gmock.h>

#include "services/backend/spins/measure/Finding.h"
#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readExpandingWilds(
    {.evaluation = "ExpandingWildEvaluation", .order = 2, .show = [](ReadSpin& spin) {
         for (const auto& listed : List(*spin.model.Evaluation("ExpandingWildEvaluation"), "reels")) {
             const int reel = int(listed.as_int64());
             for (int row = 0; row < spin.model.heights[reel]; ++row)
                 if (spin.shown.at[reel][row]->isWild) spin.FillReel(reel, spin.shown.at[reel][row]);
         }
     }});

Models WithExpandingWilds(const char* second) {
    return {SmallModel("Base", {"A", second, "WILD Q Q Q", "K WILD K K", "K"},
                       R"([{"$type": "ExpandingWildEvaluation", "reels": [1, 2]}])")};
}

TEST(ExpandingWildsRule, FillsTheListedReelsAndSendsTheStopsAsTheyLand) {
    const Models models = WithExpandingWilds("K K WILD WILD WILD K K SCATTER K K");
    const auto reply = ReplyTo(models, AtStops({0, 0, 0, 0, 0}));
    // Reel 0 shows A and the next two are wild, so each of the five lines has at least three A.
    // Three of them cross the single wild on reel 3 and pay 20 for four, the others pay 10.
    EXPECT_EQ(reply.at("totalPayout"), 3 * 20 + 2 * 10) << "the fourth reel's wild stays one cell";
    EXPECT_EQ(reply.at("reelWindow").at(1), (json::value{"K", "K", "WILD"}));
    ExpectShownIsPaid(models, 300);
    ExpectPartsAddUp(SlotMachine(models), 10'000);

    const SlotMachine machine(models);
    // Reel 2 stops at 1 and shows no wild, so the notes come from reel 1 alone. Its stop 0 shows K
    // K WILD, stop 2 three wilds, stop 4 WILD K K and stop 5 no wild.
    const std::pair<int, const char*> wishes[] = {
        {0, "NudgeUp Expanded=1"}, {2, "FullReel"}, {4, "NudgeDown"}, {5, "!Expanded"}};
    for (const auto& [stop, wish] : wishes) {
        SpinResult spin;
        EXPECT_TRUE(Wish(wish).IsMetBy(NotesOf(machine, AtStops({0, stop, 1, 0, 0}), spin))) << wish;
    }
}

TEST(ExpandingWildsRule, NeverCoversAScatter) {
    // The strip wraps around, so stop 4 shows SCATTER K WILD, and the wild would fill the
    // scatter's cell.
    EXPECT_THAT(RefusalOf(WithExpandingWilds("WILD K K K SCATTER K")), testing::HasSubstr("would cover"));
}

}  // namespace
}  // namespace Services
