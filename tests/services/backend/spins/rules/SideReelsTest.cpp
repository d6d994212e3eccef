/*
 * Applies the result of the side reels to the window before the lines are read, and tests both of
 * its outcomes. A result names one symbol and either turns it wild, which changes the shown faces,
 * or gives its lines a multiplier, which is left in the favoured fields of the spin. The tests
 * work out the pay of one small window by hand for each outcome.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

void ShowSideReels(ReadSpin& spin) {
    const auto* strips = spin.model.Evaluation("SideReelTreasureEvaluation");
    spin.Expect(strips && spin.Has("sideReelTreasureResult"),
                "the side reels would stop on their first places");
    spin.Expect(!spin.Has("reelWindowReplacementResults"), "the wilds would land before they are revealed");
    if (!strips || !spin.Has("sideReelTreasureResult")) return;
    const auto& result = spin["sideReelTreasureResult"];
    const bool turnsWild = result.at("symbolBecomesWild").as_bool();
    // The reply tells a wild by a flag and a multiplier by a number, while the strip holds both
    // kinds in one list, so the outcome is first put into the form of a strip entry.
    const json::value bonus = turnsWild ? json::value("WILD") : result.at("multiplier");
    spin.Expect(std::ranges::count(List(*strips, "symbols"), result.at("symbol")) > 0 &&
                    std::ranges::count(List(*strips, "bonus"), bonus) > 0,
                "the side reels have nothing to stop on");

    const Face* named = spin.model.Symbol(result.at("symbol"));
    if (turnsWild) {
        // Faces are compared by pointer, so this relies on the model giving the same Face for a
        // name each time. The landed window keeps the original symbols.
        for (auto& rows : spin.shown.at) std::ranges::replace(rows, named, spin.model.Symbol("WILD"));
    } else {
        spin.favoured = named;
        spin.favouredMultiplier = int(Number(result, "multiplier"));
    }
}
const AddPart readSideReels({.member = "sideReelTreasureResult",
                             .evaluation = "SideReelTreasureEvaluation",
                             .show = ShowSideReels});

Models WithSideReels(const char* symbols, const char* bonus) {
    auto model = SmallModel(
        "Base", {"A K Q", "A WILD Q", "K K Q"},
        fmt::format(R"([{{"$type": "SideReelTreasureEvaluation", "symbols": [{}], "bonus": [{}]}}])", symbols,
                    bonus));
    // Without pay values of its own, a line of three wilds has to be paid as some other symbol.
    model["symbolDetails"].as_object()["WILD"].as_object().erase("symbolCountValues");
    return {model};
}

// The kings win on the middle line, and the queens on the lowest one.
TEST(SideReelsRule, MultipliesTheLinesOfOneSymbolOrTurnsItWild) {
    const auto payOf = [](const char* symbol, const char* bonus) {
        return ReplyTo(WithSideReels(symbol, bonus), AtStops({0, 0, 0})).at("totalPayout").as_int64();
    };
    // The aces make no line here, as the top row is A A K. Tripling them changes nothing: the
    // kings pay 5 and the queens 2.
    EXPECT_EQ(payOf(R"("A")", "3"), 5 + 2);
    // K WILD K pays 5 and is tripled to 15, and the queens' 2 stay as they are.
    EXPECT_EQ(payOf(R"("K")", "3"), 3 * 5 + 2);
    // The middle line is all wild, and pays like the aces on the top line. The queens win on the lowest line
    // and on one that crosses the middle.
    EXPECT_EQ(payOf(R"("K")", R"("WILD")"), 10 + 10 + 2 + 2);

    ExpectShownIsPaid(WithSideReels(R"("A", "K", "Q")", R"(2, "WILD", 5)"), 300);
    EXPECT_THAT(RefusalOf(WithSideReels(R"("SCATTER")", "2")), testing::HasSubstr("ordinary symbols only"));
    // The number is given as a text here, which is neither the wild nor a multiplier.
    EXPECT_THAT(RefusalOf(WithSideReels(R"("A")", R"("2")")), testing::HasSubstr("or a multiplier"));
}

}  // namespace
}  // namespace Services
