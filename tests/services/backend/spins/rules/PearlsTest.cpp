/*
 * Checks wilds that open on one reel and multiply the ways through it. ShowPearls works out from
 * the shown cells whether a result is due, opens its pearls one by one and puts their product on
 * the reel, with ReachesPearls telling whether a way gets that far. In a run, the pearls may also
 * turn cells into wilds. The tests pay ways with two pearls, with none, and with a way that breaks
 * off.
 */
#include <gmock/gmock.h>

#include <span>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// Whether a way from a symbol of the first reel leads to this reel.
bool ReachesPearls(const ReadSpin& spin, int pearlReel) {
    const auto rowsOf = [&](int reel) { return std::span(spin.shown.at[reel], spin.model.heights[reel]); };
    return std::ranges::any_of(rowsOf(0), [&](const Face* first) {
        // Each reel in between needs the symbol itself or a wild. The pearl reel is left out,
        // since the caller counts its wilds separately.
        for (int reel = 1; reel < pearlReel; ++reel)
            if (std::ranges::none_of(rowsOf(reel), [&](auto* face) { return face == first || face->isWild; }))
                return false;
        // Only an ordinary symbol can begin such a way, so other faces on the first reel do not
        // count.
        return first->isOrdinary;
    });
}

// The product on the panel multiplies each way that reaches the reel, in whichever cell.
void ShowPearls(ReadSpin& spin) {
    const int reel = int(Number(*spin.model.Evaluation("PearlBonusEvaluation"), "triggerReelIndex"));
    // Counts anew at each call, because opening a pearl can add a wild between the first check and
    // the last.
    const auto wilds = [&] { return std::ranges::count(spin.shown.at[reel], spin.model.Symbol("WILD")); };
    spin.Expect(spin.Has("pearlBonusResult") == (wilds() > 0 && ReachesPearls(spin, reel)),
                "oysters open just when a way runs through one");
    if (!spin.Has("pearlBonusResult")) return;

    const auto& result = spin["pearlBonusResult"];
    int product = 1, opened = 0;
    const auto open = [&](const json::value& position, std::int64_t pearl, bool mayTurn) {
        // A reference into the picture, so that a turned cell is seen by the later checks.
        const Face*& face = spin.shown.at[Number(position, "x")][Number(position, "y")];
        if (mayTurn) face = spin.model.Symbol("WILD");
        spin.Expect(face->isWild && Number(position, "x") == reel, "a pearl without an oyster");
        product *= int(pearl);
        ++opened;
    };
    // In a run this position is opened as well, but it has to be wild already, whereas the listed
    // ones are turned.
    if (const auto* covered = result.as_object().if_contains("coveredMultipliedSymbolPosition");
        covered && spin.run)
        open(*covered, Number(result, "coveredSymbolMultiplier"), false);
    for (const auto& entry : List(result, "reelWindowMultipliers"))
        open(entry.at("position"), Number(entry, "value"), spin.run != nullptr);
    // Comparing the count with the wilds finds a wild left closed, and also a position that is
    // listed twice.
    spin.Expect(opened == wilds() && product == Number(result, "totalMultiplier"), "each oyster opens once");
    // A way uses one cell of the reel, so with the product in each cell it is multiplied once, by
    // all pearls together.
    std::fill_n(spin.cellMultipliers[reel], spin.model.heights[reel], product);
}
const AddPart readPearls(
    {.member = "pearlBonusResult", .evaluation = "PearlBonusEvaluation", .order = 10, .show = ShowPearls});

json::object WithPearls(const std::string& kind, const std::vector<std::string>& strips) {
    json::object model = SmallModel(kind, strips);
    // Replaces whatever evaluations SmallModel has set, so these models pay by ways.
    model["evaluations"] = json::parse(R"([{"$type": "AllWaysEvaluation", "betInterval": 5},
        {"$type": "PearlBonusEvaluation", "triggerReelIndex": 3, "multipliedSymbolName": "WILD",
         "multiplierWeights": [{"value": 3}]}])");
    if (kind == "FreeSpins")
        model["earlyEvaluations"] = json::parse(
            R"([{"$type": "PearlBonusEarlyEvaluation", "replacementReelIndex": 3, "replacementSymbolName": "WILD"}])");
    return model;
}

TEST(PearlsRule, MultiplyAllWaysThatReachTheirReel) {
    const Models models{WithPearls("Base", {"A Q Q", "A K K", "A K K K K K", "WILD WILD A K K K", "K"})};
    // A goes through one cell on each of the first three reels and three on the fourth, two of
    // them wild. That makes 3 ways of 20, times 3 for each of the two pearls: 540.
    EXPECT_EQ(ReplyTo(models, AtStops({0, 0, 0, 0, 0})).at("totalPayout"), 3 * 20 * 3 * 3);
    EXPECT_EQ(ReplyTo(models, AtStops({0, 0, 0, 2, 0})).at("totalPayout"), 20) << "no oyster";
    // At stop 1 the third reel shows K K K, so the A breaks off there, and the wilds on the fourth
    // reel stay closed.
    EXPECT_FALSE(ReplyTo(models, AtStops({0, 0, 1, 0, 0})).as_object().contains("pearlBonusResult"))
        << "no way";
    ExpectShownIsPaid(models, 300);
}

TEST(PearlsRule, NeverCoverAScatter) {
    // In free spins the fourth reel gets wilds put on it, and this strip has a scatter that could
    // lie beneath one.
    EXPECT_THAT(RefusalOf(WithFreeSpins(WithPearls("FreeSpins", {"A", "A", "A", "WILD SCATTER K K", "K"}))),
                testing::HasSubstr("would cover"));
}

}  // namespace
}  // namespace Services
