#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// Follows the client's reels: a tall wild disappears as a whole, and is replaced by a new one unless it was
// itself new.
void DropFullReelWilds(ReadSpin& spin) {
    const auto* stacks = spin.model.Evaluation("CascadingPaylineEvaluation")
                             ->as_object()
                             .if_contains("stackWildsOnClearedReels");
    if (!stacks || *stacks == false) return;
    for (int reel = 0; reel < spin.model.reels; ++reel) {
        const auto gaps = std::count(spin.shown.at[reel], spin.shown.at[reel] + 3, nullptr);
        int& age = spin.tallSymbolAges[reel];
        const bool isEmpty = gaps == 3 || (gaps > 0 && age > 0);
        if (!isEmpty) {
            age += age > 0;
            continue;
        }
        age = age == 1 ? 0 : 1;
        spin.FillReel(reel, age ? spin.model.Symbol("WILD") : nullptr);
    }
}
const AddPart readFullReelWilds({.evaluation = "CascadingPaylineEvaluation", .clear = DropFullReelWilds});

TEST(FullReelWildsRule, AnEmptiedReelIsWildUntilItWinsAndThenRefillsFromItsStrip) {
    // Three lines of A empty the first reel. The symbols that then fall on the next two reels win with its
    // wild.
    auto model = SmallModel("Base", {"A A A Q MYSTERY Q", "K A MYSTERY Q MYSTERY MYSTERY",
                                     "A A K Q MYSTERY K", "MYSTERY", "MYSTERY"});
    auto& lines = model["evaluations"].as_array()[0].as_object();
    lines["$type"] = "CascadingPaylineEvaluation";
    lines["paylines"] = json::parse("[[0,1,0,0,0], [1,1,1,1,1], [2,1,1,1,1], [1,1,2,2,2], [0,0,0,0,0]]");
    lines["stackWildsOnClearedReels"] = true;

    const auto reply = ReplyTo({model}, AtStops({0, 0, 0, 0, 0}));
    const auto& steps = reply.at("cascadingPaylineResults").as_array();
    ASSERT_EQ(steps.size(), 2u);
    EXPECT_EQ(steps[0].at("subsequentReelWindow").at(0), json::parse(R"(["WILD", "WILD", "WILD"])"));
    EXPECT_EQ(steps[1].at("subsequentReelWindow").at(0), json::parse(R"(["Q", "MYSTERY", "Q"])"));
}

}  // namespace
}  // namespace Services
