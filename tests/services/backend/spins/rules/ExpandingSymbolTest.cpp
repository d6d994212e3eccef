/*
 * Checks the replies of the expanding symbol, where one landed symbol grows over three reels and
 * the lines are paid a second time. BookExpansion rebuilds the grown window from the reply, has
 * its wins checked again and returns their payout. The tests feed it machines whose expansion
 * comes on every spin, and also read single replies at fixed stops.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client reads the symbol from its cell. From the replacements it only reads which reels have some.
Coins BookExpansion(ReadSpin& spin) {
    const auto& result = spin["expandingSymbolResult"];
    const auto& cell = result.at("expandingSymbolPosition");
    // The pointer is taken from the cell now, because FillReel overwrites that cell further down.
    const Face* grown = spin.shown.at[Number(cell, "x")][Number(cell, "y")];
    spin.Expect(grown && grown->isOrdinary, "only an ordinary symbol grows");

    const auto& maps = List(spin["reelWindowReplacementResults"].at(0), "replacements");
    std::vector<int> covered;
    for (int reel = 0; reel < spin.model.reels; ++reel)
        if (!maps.at(reel).is_null()) covered.push_back(reel);
    // The reels were gathered in ascending order, so three of them are neighbours exactly when the
    // last is the first plus 2, as in 2, 3, 4. The size is tested first, because covered[2] must
    // exist.
    spin.Expect(covered.size() == 3 && covered[2] == covered[0] + 2 &&
                    std::ranges::count(covered, Number(cell, "x")) == 1,
                "the big symbol covers three neighbours, its own among them");
    for (const int reel : covered) spin.FillReel(reel, grown);
    const Coins won = spin.CheckWins(spin.shown, result.at("paylineResult").as_array());
    spin.Expect(won == Number(result, "payout"), "the expansion's payout differs from its wins");
    return won;
}
// Showing the spin just sets a flag. The covered reels are filled in BookExpansion, since the
// reply lists the wins before the growth apart from those after it.
const AddPart readExpansion({.member = "expandingSymbolResult",
                             .order = -1,
                             .show = [](ReadSpin& spin) { spin.replacesLater = true; },
                             .book = BookExpansion});

Models WithExpansion(int reel, const char* lastStrip = "Q Q Q K") {
    // A single weighted reel and a chance of 1 in 1 leave nothing to luck. The doubled braces are
    // fmt's escape for literal ones.
    return {SmallModel(
        "Base", {"K Q A WILD", "A A A Q", "K Q K Q", "Q K Q K", lastStrip},
        fmt::format(R"([{{"$type": "ExpandingSymbolEvaluation", "weightedReelSelection": [{{"value": {}}}],
                                         "triggeringChance": {{"chance": 1, "outOf": 1}}}}])",
                    reel))};
}

TEST(ExpandingSymbolRule, CoversThreeReelsAroundItsOwnAndPaysAgain) {
    // Reels 0 to 2 show K Q A, A A A and K Q K, so no line wins at first. Then A fills all three,
    // and five lines pay 10 each.
    const auto first = ReplyTo(WithExpansion(1), AtStops({0, 0, 0, 0, 0}));
    EXPECT_EQ(first.at("expandingSymbolResult").at("payout"), 5 * 10);
    EXPECT_TRUE(first.at("paylineResults").as_array().empty());

    // At the edge the symbol grows inwards. If it wins nothing, the result is an empty list.
    const auto last = ReplyTo(WithExpansion(4), AtStops({0, 0, 0, 0, 0}));
    // Reels 2 to 4 fill with Q, but reel 1 shows nothing but A, so no line can win.
    const auto& maps = last.at("reelWindowReplacementResults").at(0).at("replacements");
    EXPECT_TRUE(maps.at(1).is_null() && !maps.at(2).is_null());
    EXPECT_EQ(last.at("expandingSymbolResult").at("paylineResult"), json::array());

    for (const int reel : {0, 2, 4}) ExpectShownIsPaid(WithExpansion(reel), 300);
    // Stop 0 would show three wilds on the reel that has to grow. The K at other stops does not
    // help.
    EXPECT_THAT(RefusalOf(WithExpansion(4, "WILD WILD WILD K")),
                testing::HasSubstr("nothing that could grow"));
}

TEST(ExpandingSymbolRule, GrowsAlsoBeforeABonus) {
    const std::string reel = "SCATTER A K Q";
    auto models = WithFreeSpins(SmallModel("FreeSpins", {"A", "A", "K", "K", "K"}));
    // The base model is replaced as a whole, because it needs both evaluations. Stop 0 puts a
    // scatter on reels 0 to 2, which is enough for the bonus, and reel 1 still shows an A and a K
    // that can grow.
    models[0] = SmallModel(
        "Base", {reel, reel, reel, "A K", "Q"},
        R"([{"$type": "FreeSpinsEvaluation", "mathModelIdToSpin": "Small.FreeSpins.1", "triggerSymbolType": "scatter",
                                "freeSpinBonuses": [{"symbolCount": 3, "spinsAwarded": 5}]},
                               {"$type": "ExpandingSymbolEvaluation", "weightedReelSelection": [{"value": 1}],
                                "triggeringChance": {"chance": 1, "outOf": 1}}])");
    const auto reply = ReplyTo(models, AtStops({0, 0, 0, 0, 0})).as_object();
    EXPECT_TRUE(reply.contains("expandingSymbolResult") && reply.contains("freeSpinBonusResult"));
    ExpectPartsAddUp(SlotMachine(models), 20'000);
}

}  // namespace
}  // namespace Services
