/*
 * Checks a rule that turns the mystery cells of a spin into one drawn symbol. The reader part
 * compares the cells as they landed with those shown after the replacements, and the tests look at
 * the list of replacements, at the pay that follows from it, and at a symbol that may not be
 * revealed.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readMystery({.evaluation = "MysterySymbolEvaluation", .order = 1, .show = [](ReadSpin& spin) {
                               const Face* mystery = spin.model.Symbol(
                                   spin.model.Evaluation("MysterySymbolEvaluation")->at("replaceSymbolName"));
                               // Null until the first mystery is met; later ones have to show the
                               // same face.
                               const Face* revealed = nullptr;
                               for (int reel = 0; reel < spin.model.reels; ++reel)
                                   for (int row = 0; row < spin.model.heights[reel]; ++row) {
                                       const Face* shown = spin.shown.at[reel][row];
                                       // A mystery cell that shows a wild is passed over, as it
                                       // says nothing about the symbol that was revealed.
                                       if (spin.landed.at[reel][row] != mystery || shown->isWild) continue;
                                       spin.Expect(shown != mystery,
                                                   "a mystery would reveal a symbol of the client's own");
                                       spin.Expect(!revealed || revealed == shown,
                                                   "the mysteries of a spin differ");
                                       revealed = shown;
                                   }
                           }});

// The pool's A has weight 0, so `symbol` is the one to be revealed and the tests can name it. The
// doubled braces are how fmt writes a single one.
Models WithMystery(const char* symbol) {
    return {SmallModel("Base", {"MYSTERY Q K A", "Q MYSTERY MYSTERY K A", "K", "MYSTERY Q Q Q"},
                       fmt::format(R"([{{"$type": "MysterySymbolEvaluation", "replaceSymbolName": "MYSTERY",
                                         "weightedReplacementPool": [{{"weight": 0, "value": "A"}}, {{"value": "{}"}}]}}])",
                                   symbol))};
}

TEST(MysteryRule, TurnsEveryCellOfItAndListsThem) {
    const auto reply = ReplyTo(WithMystery("K"), AtStops({0, 0, 0, 1}));
    // The keys are rows, counted from 0 at the top. At stop 0 the first reel shows MYSTERY Q K and
    // the second Q MYSTERY MYSTERY; the last one, at stop 1, shows Q Q Q, and a reel without a
    // mystery is null.
    EXPECT_EQ(reply.at("reelWindowReplacementResults"),
              json::parse(R"([{"replacements": [{"0": "K"}, {"1": "K", "2": "K"}, null, null]}])"));
    // The line is read after the replacement and names the revealed symbol, not the mystery.
    EXPECT_EQ(reply.at("paylineResults").at(0).at("paylineSymbols"), (json::value{"K", "K", "K"}));
    // These stops show no mystery at all, and the member is then left out instead of being a list
    // of nulls.
    EXPECT_FALSE(ReplyTo(WithMystery("K"), AtStops({1, 3, 0, 1}))
                     .as_object()
                     .contains("reelWindowReplacementResults"));

    ExpectShownIsPaid(WithMystery("K"), 300);
    ExpectPartsAddUp(SlotMachine(WithMystery("K")), 10'000);
    EXPECT_THAT(RefusalOf(WithMystery("SCATTER")), testing::HasSubstr("ordinary symbols only"));
}

}  // namespace
}  // namespace Services
