/*
 * Follows the count of watermarks through a series of free spins, and tests that each tier turns
 * its symbol and adds its spins at the right moment. JoinWatermarks is called with the spin that
 * starts the series and adds a part to its run; that part keeps the running total from one free
 * spin to the next. For each spin it derives the expected map and extra spins from the record,
 * compares them with the reply, and then turns the shown symbols.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client turns the symbols in the reply's map. They have to be those that its tracker shows as reached.
void JoinWatermarks(ReadSpin& starter, ReadRun& run) {
    const auto* record = starter.model.Evaluation("VuzezezoDaVavEvaluation");
    // The total lives in the lambda and starts at zero for each series, so the part has to see the
    // free spins in their order, once each.
    const auto show = [record, total = Coins()](ReadSpin& spin) mutable {
        const Coins before =
            std::exchange(total, total + Number(spin["vuzezezoDaVavResult"], "watermarkCount"));
        spin.Expect(Number(spin["vuzezezoDaVavResult"], "totalWatermarkCount") == total,
                    "marks are miscounted");
        json::object reached;
        Coins added = 0;
        for (const auto& tier : List(*record, "watermarkBonuses")) {
            const Coins required = Number(tier, "requiredObservedWatermarks");
            // Stopping here relies on the record listing its tiers by rising requirement.
            if (required > total) break;
            reached[tier.at("symbolToTransform").as_string()] = record->at("transformSymbol");
            // The map holds each tier reached so far, but a tier's spins count only on the spin
            // that crosses it. If the total goes from 1 to 3, the tiers at 2 and 3 add 1 + 2 = 3
            // spins together.
            if (required > before) added += Number(tier, "additionalFreeSpins");
        }
        const json::object map =
            spin.Has("weightedSubstitutionResult")
                ? spin["weightedSubstitutionResult"].at("symbolReplacementMap").as_object()
                : json::object();
        spin.Expect(map == reached, "the map differs from the tiers that are reached");
        spin.Expect(
            added ==
                (spin.Has("freeSpinBonusResult") ? Number(spin["freeSpinBonusResult"], "spinsAwarded") : 0),
            "a tier adds its spins, and nothing else does");
        // Cells without a face are passed over. Each face is looked up once, so a symbol that has
        // just been turned is not turned again.
        for (auto& rows : spin.shown.at)
            for (const Face*& face : rows)
                if (const auto* turned = face ? map.if_contains(face->name) : nullptr)
                    face = spin.model.Symbol(*turned);
    };
    run.parts.push_back({.order = 1, .show = show});
}
const AddPart readWatermarks({.evaluation = "VuzezezoDaVavEvaluation", .joinFreeSpins = JoinWatermarks});
// These two parts just name their members, whose contents are read in JoinWatermarks.
const AddPart knowWatermarks({.member = "vuzezezoDaVavResult"});
const AddPart knowTurnedSymbols({.member = "weightedSubstitutionResult"});

Models WithWatermarks(std::string_view pool) {
    return WithFreeSpins(SmallModel("FreeSpins", {"Q Q Q K A", "K K K Q A", "A A A Q K", "K Q", "Q A"}),
                         fmt::format(R"({{"$type": "VuzezezoDaVavEvaluation", "triggerSymbolCount": 3,
        "freeSpinsAwarded": 3, "transformSymbol": "A", "watermarkPool": {}, "watermarkBonuses": [
            {{"requiredObservedWatermarks": 2, "additionalFreeSpins": 1, "symbolToTransform": "Q"}},
            {{"requiredObservedWatermarks": 3, "additionalFreeSpins": 2, "symbolToTransform": "K"}}]}})",
                                     pool));
}

TEST(WatermarksRule, ATierTurnsItsSymbolOnTheSpinThatReachesIt) {
    const Models models = WithWatermarks(R"([{"values": [0, 0, 1, 3]}, {"weight": 0, "values": [1]}])");
    const std::vector<int> stops = {0, 0, 0, 0, 0};
    GivenSpin given = AtStops(stops, {stops, stops, stops});
    // The second pool has weight 0, so it is reached by the forced index. It gives one mark a
    // spin, and the total runs 1, 2, 3.
    given.forced["vuzezezoDaVavWatermarkPoolIndex"] = 1;
    const auto spins = List(ReplyTo(models, given).at("freeSpinBonusResult"), "spinResults");
    // Three spins are awarded at the start, the second mark adds one and the third adds two.
    ASSERT_EQ(spins.size(), 6u);
    // With two marks the queens have become aces, but the second reel still shows kings, which
    // breaks the lines.
    EXPECT_EQ(Number(spins[1], "totalPayout"), 0) << "kings still stand between";
    EXPECT_EQ(Number(spins[2], "totalPayout"), 5 * 50) << "five aces on every line";
    // The forced pool would give another mark, but the highest tier is reached and the count stays
    // at 3.
    EXPECT_EQ(spins[5].at("vuzezezoDaVavResult"),
              json::parse(R"({"watermarkCount": 0, "totalWatermarkCount": 3})"));

    ExpectShownIsPaid(models, 300);
    EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models), 10'000).error, 0);
    EXPECT_THAT(RefusalOf(WithWatermarks(R"([{"values": [4]}])")), testing::HasSubstr("up to three"));
}

}  // namespace
}  // namespace Services
