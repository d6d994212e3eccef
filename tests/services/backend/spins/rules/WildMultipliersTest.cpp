/*
 * Reads multipliers that belong to single wilds or to the whole window, and tests how they
 * combine. One part takes them from a map of cells, the other from a list without positions, which
 * it deals out from the first reel to the last. Both write to the spin's cell multipliers at order
 * 10, except that a record without a symbol scales the spin's own multiplier. The tests run the
 * same cases over both kinds of record where the rule is shared.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readMultiplierMap(
    {.member = "symbolTypeWeightedMultiplierResult",
     .evaluation = "SymbolTypeWeightedMultiplierEvaluation",
     .order = 10,
     .show = [](ReadSpin& spin) {
         // The position's x is the reel and its y is the row.
         for (const auto& entry : List(spin["symbolTypeWeightedMultiplierResult"], "multiplierMap"))
             spin.cellMultipliers[Number(entry.at("position"), "x")][Number(entry.at("position"), "y")] =
                 int(Number(entry, "value"));
         // A cell without a badge has the multiplier 0, so the comparison finds both a wild
         // without a badge and a badge on another symbol.
         for (int reel = 0; reel < spin.model.reels; ++reel)
             for (int row = 0; row < spin.model.heights[reel]; ++row)
                 spin.Expect(spin.landed.at[reel][row]->isWild == (spin.cellMultipliers[reel][row] > 0),
                             "every wild that lands has a badge, and nothing else");
     }});

// The client gives the next entry to the topmost wild of each reel that has a wild. Without a symbol, the
// multiplier is that of the whole window.
void ShowReelMultipliers(ReadSpin& spin) {
    // A missing result is accepted in this form and leaves the multiplier as it was.
    if (!spin.model.Evaluation("WeightedWindowMultiplierEvaluation")->as_object().contains("symbolName")) {
        if (spin.Has("weightedWindowMultiplierResult"))
            spin.multiplier *= Number(spin["weightedWindowMultiplierResult"], "totalMultiplier");
        return;
    }
    const auto& multipliers = List(spin["weightedWindowMultiplierResult"], "multipliers");
    // The index moves on only at a reel with a wild. If the first and third of three reels have
    // one, entry 0 goes to the first and entry 1 to the third.
    std::size_t next = 0;
    for (int reel = 0; reel < spin.model.reels; ++reel)
        for (int row = 0; row < spin.model.heights[reel]; ++row)
            if (spin.shown.at[reel][row]->name == "WILD") {
                // With fewer entries than reels that show a wild, at() throws. Entries left over
                // are caught after the loop.
                spin.cellMultipliers[reel][row] = multipliers.at(next++).to_number<int>();
                // Only the topmost wild of a reel takes an entry, so the search goes on with the
                // next reel.
                break;
            }
    spin.Expect(next == multipliers.size(), "a multiplier without a wild");
}
const AddPart readReelMultipliers({.member = "weightedWindowMultiplierResult",
                                   .evaluation = "WeightedWindowMultiplierEvaluation",
                                   .order = 10,
                                   .show = ShowReelMultipliers});

constexpr const char* kByCell = R"([{"$type": "SymbolTypeWeightedMultiplierEvaluation", "symbolType": "wild",
                                     "weightedMultipliers": [{"value": 2}, {"value": 3}]}])";
constexpr const char* kByReel = R"([{"$type": "WeightedWindowMultiplierEvaluation", "symbolName": "WILD",
                                     "multiplierPools": [{"value": 2}, {"value": 3}]}])";

TEST(WildMultipliersRule, MultiplyEachOtherOnALine) {
    for (const char* record : {kByCell, kByReel}) {
        const Models models =
            WithFreeSpins(SmallModel("FreeSpins", {"A", "K WILD K K K", "Q WILD Q Q Q", "K", "K"}, record));
        const auto reply = ReplyTo(models, AtStops({0, 0, 0, 0, 0}, {{0, 0, 0, 0, 0}}));
        const auto& wins = List(reply.at("freeSpinBonusResult").at("spinResults").at(0), "paylineResults");
        ASSERT_EQ(wins.size(), 1u);
        // The middle line reads A WILD WILD K K, three aces worth 10. Multipliers of 2 and 3 give
        // 10 * 2 * 3 = 60, where adding them would give 50, which is not among the accepted
        // values.
        EXPECT_THAT(Number(wins[0], "compoundPayout"), testing::AnyOf(40, 60, 90));
        ExpectShownIsPaid(models, 300);
        ExpectPartsAddUp(SlotMachine(models), 10'000);
    }
}

TEST(WildMultipliersRule, NeedTheirWildsApartWhereOneAReelIsShown) {
    // At stop 0 the middle reel shows WILD K WILD, two wilds in one window. The record by cell is
    // refused as well, though its map could name both.
    for (const char* record : {kByCell, kByReel})
        EXPECT_THAT(RefusalOf({SmallModel("Base", {"A", "WILD K WILD Q Q", "A"}, record)}),
                    testing::HasSubstr("one multiplier a reel"));
}

TEST(WindowMultiplierRule, MultipliesAllLinesOfAWinAndKnowsItsWorth) {
    // At stop 0 aces fill the first two reels, so several lines win at once and share the one
    // multiplier.
    const Models models = {SmallModel("Base", {"A A A K K K", "A A A Q Q Q", "A", "K", "K"},
                                      R"([{"$type": "WeightedWindowMultiplierEvaluation",
                                           "multiplierPools": [{"weight": 3, "value": 1}, {"value": 5}]}])")};
    ExpectShownIsPaid(models, 300);
    EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models)).error, 0);
}

}  // namespace
}  // namespace Services
