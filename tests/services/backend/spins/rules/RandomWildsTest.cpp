/*
 * Lays the cells that a reply lists as replaced over the window, checks them against what landed
 * there, and tests the rule that writes the list. The tests build a small model with a single
 * pattern, compare a reply at fixed stops cell by cell, and pass the same model to the shared
 * check of shown against paid.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client covers the listed cells with wilds, which stay until the next spin.
void ShowRandomWilds(ReadSpin& spin) {
    if (!spin.Has("reelWindowReplacementResults")) return;
    spin.Expect(!spin.Has("freeSpinBonusResult") && !spin.Has("scatterResults"), "wilds stand into a bonus");
    Picture listed;
    spin.Replace(listed);
    // The test for an ordinary symbol looks at the landed window, since it concerns what lies
    // under the wild.
    for (int reel = 0; reel < spin.model.reels; ++reel)
        for (int row = 0; row < spin.model.heights[reel]; ++row)
            if (const Face* face = listed.at[reel][row])
                spin.Expect(face->name == "WILD" && spin.landed.at[reel][row]->isOrdinary,
                            "only wilds cover, and only ordinary symbols");
}
const AddPart readRandomWilds({.evaluation = "VezIzevodEvaluation", .order = 1, .show = ShowRandomWilds});

Models WithRandomWilds(const char* lastStrip, const char* pattern) {
    json::object model = SmallModel("Base", {"A K Q", "Q WILD K Q", "K Q", lastStrip});
    // One pool with one value leaves no other pattern to draw, so the stops alone decide the
    // reply.
    model["evaluations"].as_array().push_back(
        {{"$type", "VezIzevodEvaluation"},
         {"triggerReelSetName", model.at("reelSets").at(0).at("name")},
         {"pools", json::parse(fmt::format(R"([{{"value": [{{"replacements": {}}}]}}])", pattern))}});
    return {model};
}

TEST(RandomWildsRule, ListsTheCellsOfItsPatternThatWereNotWildAlready) {
    const char* pattern = R"([null, {"1": "WILD"}, {"0": "WILD", "1": "WILD"}, null])";
    // At stop 0 the second reel already has a wild in row 1, so its entry in the reply is null,
    // while both cells of the third reel are listed.
    const auto reply = ReplyTo(WithRandomWilds("K", pattern), AtStops({0, 0, 0, 0}));
    EXPECT_EQ(reply.at("reelWindowReplacementResults"),
              json::parse(R"([{"replacements": [null, null, {"0": "WILD", "1": "WILD"}, null]}])"));
    EXPECT_EQ(reply.at("paylineResults").at(0).at("paylineSymbols"), (json::value{"K", "WILD", "WILD", "K"}));
    ExpectShownIsPaid(WithRandomWilds("K", pattern), 300);

    // The scatter is on the last reel, for which the pattern has null, and the model is refused
    // all the same.
    EXPECT_THAT(RefusalOf(WithRandomWilds("K SCATTER", pattern)), testing::HasSubstr("cover a scatter"));
    EXPECT_THAT(RefusalOf(WithRandomWilds("K", R"([null, {"3": "WILD"}, null, null])")),
                testing::HasSubstr("within the window"));
}

}  // namespace
}  // namespace Services
