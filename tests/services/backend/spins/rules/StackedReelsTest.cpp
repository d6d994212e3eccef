/*
 * Fills the reels named in a reply with the stacked symbol before the lines are read, and tests
 * that the rule pays for the filled window and refuses a strip whose scatter it would hide.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readStackedReels({.member = "stackedReelResult", .show = [](ReadSpin& spin) {
                                    const auto& result = spin["stackedReelResult"];
                                    for (const auto& reel : List(result, "stackedReels"))
                                        spin.FillReel(int(reel.as_int64()),
                                                      spin.model.Symbol(result.at("symbolName")));
                                }});

TEST(StackedReelsRule, FillsItsReelsOnEverySpin) {
    const char* record =
        R"([{"$type": "StackedReelEvaluation", "stackedSymbolName": "WILD", "stackedReels": [1, 3]}])";
    // No stops are given. The two strips with more than one symbol are the ones that get covered,
    // so the window is the same wherever they stop.
    const auto reply = ReplyTo({SmallModel("Base", {"A", "K Q", "A", "Q K", "K"}, record)}, {});
    // The lines read A WILD A WILD K: four aces, worth 20, on five lines.
    EXPECT_EQ(reply.at("totalPayout"), 5 * 20);
    EXPECT_EQ(reply.at("stackedReelResult"),
              json::parse(R"({"symbolName": "WILD", "stackedReels": [1, 3]})"));
    EXPECT_THAT(RefusalOf({SmallModel("Base", {"A", "K SCATTER", "A", "Q", "K"}, record)}),
                testing::HasSubstr("would cover"));
}

}  // namespace
}  // namespace Services
