/*
 * Checks a bonus in which several boats spin at once and collected marks set further boats afloat.
 * BookFleet follows the rounds in order and carries the freed boats and the collected marks from
 * one to the next, as both decide what the next round must show. Every boat's result goes through
 * the ordinary reader. The tests give the marks of one game by hand and also try random games and
 * bad thresholds.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

Coins BookFleet(ReadSpin& spin) {
    const auto& record = *spin.model.Evaluation("ZandrelEvaluation");
    int scatters = 0;
    for (const auto& rows : spin.shown.at)
        for (const Face* face : rows)
            scatters += face && record.at("triggerSymbolType").as_string() == face->type;
    // This runs also when the reply has no bonus, so that three scatters without one are noticed.
    spin.Expect(spin.Has("zandrelBonusResult") == (scatters >= 3),
                "three scatters start the fleet, and nothing else");
    if (!spin.Has("zandrelBonusResult")) return 0;

    const auto& result = spin["zandrelBonusResult"];
    const auto& thresholds = List(result, "collectionSymbolsToActivateMachines");
    const ReadRun run;
    std::size_t freed = 0;
    Coins booked = 0, collected = 0;
    for (const auto& round : List(result, "zandrelBonusSpins")) {
        const auto boats = Number(record, "startingActiveMachines") + Coins(freed);
        spin.Expect(std::ssize(List(round, "spinResults")) == boats, "one result for each boat afloat");
        Coins lines = 0;
        for (const auto& boat : List(round, "spinResults")) {
            // Passing a run marks the boat's result as part of a bonus. The returned win is not
            // used, because the round is compared with its line wins alone.
            spin.reader.Book(boat, spin.bet, &run);
            lines += Sum(List(boat, "paylineResults"), "compoundPayout");
            const auto& wild = List(boat.at("stackedReelResult"), "stackedReels");
            // The wild reels stand at the right end. With five reels and three boats there are two
            // of them, starting at reel 5 - 3 + 1 = 3. The list must not be empty when its first
            // entry is read, which holds from two boats upwards.
            spin.Expect(std::ssize(wild) == boats - 1 && wild[0].as_int64() == spin.model.reels - boats + 1,
                        "a mark could land on a reel that stands still");
        }
        spin.Expect(lines == Number(round, "totalPayout"), "only lines are booked");
        booked += lines;

        collected += Number(round, "observedCollectionSymbols");
        // Thresholds count the marks of the whole bonus, not of one round. After the last boat is
        // freed the index stays on the last threshold, so no further mark may be collected and
        // frees stays false.
        const Coins next = thresholds[std::min(freed, thresholds.size() - 1)].as_int64();
        const bool frees = freed < thresholds.size() && collected == next;
        spin.Expect(collected <= next && collected == Number(round, "cumulativeCollectionSymbols"),
                    "the panels would not count down to 0");
        spin.Expect(round.at("machineActivated") == frees, "a boat is freed by its last mark");
        // The new boat counts from the next round on, because boats was computed before this line.
        freed += frees;
    }
    spin.Expect(Number(result, "totalPayout") == booked, "the last dialog shows another total");
    return booked;
}
const AddPart readFleet({.member = "zandrelBonusResult",
                         .evaluation = "ZandrelEvaluation",
                         .book = BookFleet});

Models SmallFleet(const std::string& thresholds) {
    return {SmallModel("Base", std::vector<std::string>(5, "SCATTER A K Q Q K A"),
                       R"([{"$type": "ZandrelEvaluation", "mathModelIdToSpin": "Small.Boat.1",
        "triggerSymbolType": "scatter", "startingActiveMachines": 2, "requiredObservedWatermarks": )" +
                           thresholds + R"(, "zandrelBonuses": [{"symbolCount": 3, "spinsAwarded": 4}],
        "zandrelWatermarkPool": [{"values": [3]}, {"values": [0, 1, 2]}]}])"),
            SmallModel("Boat", std::vector<std::string>(5, "A K Q Q"))};
}

TEST(FleetRule, CutsItsMarksOffAtEachBoatAndKnowsItsWorth) {
    // Stop 0 shows a scatter and stop 1 does not, so exactly three land.
    GivenSpin given = AtStops({0, 0, 0, 1, 1});
    given.forced["zandrelWatermarkPoolIndex"] = 0;
    const auto reply = ReplyTo(SmallFleet("[2, 6]"), given);
    std::vector<std::pair<Coins, std::size_t>> marksAndBoats;
    for (const auto& round : List(reply.at("zandrelBonusResult"), "zandrelBonusSpins"))
        marksAndBoats.emplace_back(Number(round, "observedCollectionSymbols"),
                                   List(round, "spinResults").size());
    // Every round draws 3 marks. The first is cut to 2 and frees the third boat, the second brings
    // the sum to 5, the third is cut to 1 and frees the fourth boat at 6. Nothing is left to
    // collect in the last round.
    EXPECT_EQ(marksAndBoats, (decltype(marksAndBoats){{2, 2}, {3, 3}, {1, 3}, {0, 4}}));

    ExpectShownIsPaid(SmallFleet("[2, 6]"), 200);
    EXPECT_EQ(ExpectPartsAddUp(SlotMachine(SmallFleet("[2, 6]")), 10'000).error, 0);
    // Thresholds must rise, as the marks are summed up. Three of them would lead to 2 + 3 = 5
    // boats, which is refused too.
    EXPECT_THAT(RefusalOf(SmallFleet("[2, 2]")), testing::HasSubstr("more marks"));
    EXPECT_THAT(RefusalOf(SmallFleet("[2, 4, 6]")), testing::HasSubstr("too many machines"));
}

}  // namespace
}  // namespace Services
