/*
 * Checks a rule by which neighbouring reels copy the stop of a source reel, so that together they
 * show one large symbol. The reader part looks at the cells as they landed, and the tests compare
 * stops, pay and the mean pay, and try models that would tear a symbol.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readLargeSymbols({.evaluation = "CopyReelWindowsEvaluation", .show = [](ReadSpin& spin) {
                                    const auto& record = *spin.model.Evaluation("CopyReelWindowsEvaluation");
                                    const auto source = Number(record, "sourceReelIndex");
                                    // The source's top cell stands for the whole symbol, and the
                                    // cells of the destination reels are compared with it.
                                    for (const auto& reel : List(record, "destinationReelIndices"))
                                        for (int row = 0; row < spin.model.heights[source]; ++row)
                                            spin.Expect(spin.landed.at[reel.as_int64()][row] ==
                                                            spin.landed.at[source][0],
                                                        "a large symbol is torn");
                                }});

// The middle strip's weights say where all three reels can stop, one weight for each stop.
Models WithLargeSymbols(const char* middleWeights, const char* fourth = "A A A K K K") {
    auto model = SmallModel(
        "Base", {"A K", "A A A K K K", "A A A K K K", fourth, "Q"},
        R"([{"$type": "CopyReelWindowsEvaluation", "sourceReelIndex": 2, "destinationReelIndices": [1, 3]}])");
    model["reelSets"].at(0).as_object()["reelStripWeights"] =
        json::parse(fmt::format("[[1,1], [1,1,1,1,1,1], {}, [1,1,1,1,1,1], [1]]", middleWeights));
    return {model};
}

TEST(LargeSymbolsRule, StopsThreeReelsAsOne) {
    const Models models = WithLargeSymbols("[1,0,0,3,0,0]");
    // The stops 1 and 5 asked of the second and fourth reels give way to the source's 3.
    EXPECT_EQ(ReplyTo(models, AtStops({0, 1, 3, 5, 0})).at("initialReelStops"), (json::value{0, 3, 3, 3, 0}));
    ExpectShownIsPaid(models, 300);
    // The As land in 1 of 4 draws and are worth 20, the Ks in 3 of 4 and are worth 10. The first
    // reel fits them half of the time, which gives (5 + 7.5) / 2 = 6.25.
    EXPECT_TRUE(ExpectPartsAddUp(SlotMachine(models), 10'000).AgreesWith({(20 * 0.25 + 10 * 0.75) / 2}, 4));

    // Stop 1 would show A A K. In the next model the fourth strip has its Ks first, so one stop
    // would show different symbols on the two reels.
    EXPECT_THAT(RefusalOf(WithLargeSymbols("[1,1,0,1,0,0]")), testing::HasSubstr("within a large symbol"));
    EXPECT_THAT(RefusalOf(WithLargeSymbols("[1,0,0,1,0,0]", "K K K A A A")),
                testing::HasSubstr("the same strip"));
}

}  // namespace
}  // namespace Services
