/*
 * Checks a prize that scatters award at once, drawn from a table that belongs to their number.
 * BookGimme counts the scatters on the window itself and compares presence, count and prize with
 * the reply. The test pins the largest prize and the largest bet.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

Coins BookGimme(ReadSpin& spin) {
    const auto& record = *spin.model.Evaluation("GimmeEvaluation");
    int shown = 0;
    for (const auto& rows : spin.shown.at)
        for (const Face* face : rows)
            shown += face && record.at("triggerSymbolType").as_string() == face->type;
    // The part has to run without a result as well, or a prize left out by mistake would pass.
    spin.Expect(spin.Has("gimmeResult") == (shown >= 3), "three scatters start the gimme, and nothing else");
    if (!spin.Has("gimmeResult")) return 0;

    const Coins payout = Number(spin["gimmeResult"], "payout");
    spin.Expect(Number(spin["gimmeResult"], "triggerSymbolCount") == shown, "wrong number of scatters");
    // The reply does not tell which entry was drawn, so any entry of the right table will do.
    // Tables hold bets, the reply holds coins.
    spin.Expect(
        std::ranges::any_of(List(record.at("weightTables"), std::to_string(shown)),
                            [&](const auto& prize) { return Number(prize, "payout") * spin.bet == payout; }),
        "the prize is not of the table for these scatters");
    return payout;
}
const AddPart readGimme({.member = "gimmeResult", .evaluation = "GimmeEvaluation", .book = BookGimme});

TEST(GimmeRule, PaysInBetsFromTheTableOfItsScatters) {
    // Four reels with one scatter on each strip show four at most, so tables for 3 and 4 are
    // enough.
    const Models models = {
        SmallModel("Base", std::vector<std::string>(4, "SCATTER A K Q Q"),
                   R"([{"$type": "GimmeEvaluation", "triggerSymbolType": "scatter", "weightTables": {
        "3": [{"payout": 3}, {"weight": 3, "payout": 20}], "4": [{"payout": 1000}]}}])")};
    // All four scatters land, and 1000 times the bet of 5 makes 5000.
    EXPECT_EQ(ReplyTo(models, AtStops({0, 0, 0, 0})).at("gimmeResult").at("payout"), 5'000);
    ExpectShownIsPaid(models, 300);

    const SlotMachine machine(models);
    EXPECT_EQ(ExpectPartsAddUp(machine, 10'000).error, 0);
    // The top prize of 1000 bets comes to 2,000,000,000 here, just below the signed 32-bit limit
    // of 2,147,483,647. The next bet would give 3,000,000,000.
    EXPECT_TRUE(machine.Takes(2'000'000));
    EXPECT_FALSE(machine.Takes(3'000'000)) << "its scene counts in 32 bits";
}

}  // namespace
}  // namespace Services
