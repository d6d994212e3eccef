/*
 * Reads the bonus of advancing wheels and tests the rule behind it. For each wheel in turn, the
 * registered part matches the awarded prizes with the model's slots, sums payouts and multipliers
 * separately, and returns their product for the reader to add to the spin. The tests use models
 * that differ in the track of the last wheel.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// Adds up like the client's score counter. Each payout uses up a slot of its wheel.
Coins BookAdvancingWheels(ReadSpin& spin) {
    const auto& result = spin["advancingWheelBonusResult"];
    const auto& wheels = List(*spin.model.Evaluation("AdvancingWheelBonusEvaluation"), "wheelDetails");
    const auto& tiers = List(result, "awardedPrizes");
    Coins score = 0, multiplier = 0;
    for (std::size_t tier = 0; tier < tiers.size(); ++tier) {
        // This is a copy, because payouts erase their slots from it. A name that stands on the
        // wheel twice can therefore be paid twice, but not three times.
        json::array slots = List(wheels.at(tier), "wheelDefinition");
        for (const auto& prize : tiers[tier].as_array()) {
            const auto slot = std::ranges::find(slots, prize.at("prizeName"));
            spin.Expect(slot != slots.end(), "no slot is left for a prize");
            if (prize.at("prizeType") == "multiplier") multiplier += Number(prize, "value");
            // Prizes other than payouts leave their slots in place. The second condition keeps the
            // end iterator away from `erase` when no slot was found.
            if (prize.at("prizeType") != "payout" || slot == slots.end()) continue;
            score += Number(prize, "value");
            slots.erase(slot);
        }
        spin.Expect(tiers[tier].as_array().back().at("prizeName") ==
                        (tier + 1 < tiers.size() ? "ADVANCE" : "COLLECT"),
                    "a wheel is left without its way out");
    }
    // Without a multiplier prize the sum is 0, and the payouts count once.
    multiplier = std::max<Coins>(multiplier, 1);
    spin.Expect(Number(result, "totalMultiplier") == multiplier &&
                    Number(result, "totalPayout") == score * multiplier,
                "the end dialog shows another total");
    return score * multiplier;
}
const AddPart readAdvancingWheels({.member = "advancingWheelBonusResult", .book = BookAdvancingWheels});

Models WithWheels(std::string_view lastTrack) {
    constexpr std::string_view kWheel =
        R"("wheelDefinition": ["SMALL", "BIG", "MULTIPLIER", "ADVANCE", "COLLECT"],
        "prizePool": {"small": {"weightedPrizes": [{"payout": 10}, {"weight": 0, "payout": 20}]},
                      "big": {"weightedPrizes": [{"payout": 50}, {"payout": 90}]},
                      "multiplier": {"weightedPrizes": [{"value": 3}]}})";
    return {
        SmallModel("Base", std::vector<std::string>(3, "SCATTER A K Q"),
                   fmt::format(R"([{{"$type": "AdvancingWheelBonusEvaluation", "triggerSymbolType": "scatter",
        "triggerSymbolCount": 3, "wheelDetails": [
            {{{0}, "weightedTrackTiers": [{{"weight": 9, "value": [{{"value": ["BIG", "COLLECT"]}}]}},
                {{"value": [{{"weight": 9, "value": ["BIG", "ADVANCE"]}}, {{"value": ["SMALL", "MULTIPLIER", "ADVANCE"]}}]}}]}},
            {{{0}, "weightedTrackTiers": [{{"value": [{{"value": {1}}}]}}]}}]}}])",
                               kWheel, lastTrack))};
}

TEST(AdvancingWheelsRule, MultipliesAllPayoutsByTheSumOfTheMultipliers) {
    const Models models = WithWheels(R"(["MULTIPLIER", "SMALL", "COLLECT"])");
    GivenSpin given = AtStops({0, 0, 0});
    // Picks the second track of the second tier on the first wheel: SMALL, MULTIPLIER, ADVANCE.
    // With the track of the last wheel this makes 10 + 10 coins and a multiplier of 3 + 3, so 120
    // in all.
    given.forced["advancingWheelConfigurations"] =
        json::parse(R"([{"tierIndex": 1, "sequenceIndex": 1}, {}])");
    EXPECT_EQ(ReplyTo(models, given).at("advancingWheelBonusResult").at("totalPayout"), (10 + 10) * (3 + 3));
    // The first wheel has two tiers, with the indexes 0 and 1, so index 2 must throw.
    given.forced["advancingWheelConfigurations"] = json::parse(R"([{"tierIndex": 2}])");
    EXPECT_ANY_THROW(ReplyTo(models, given));

    ExpectShownIsPaid(models, 300);
    EXPECT_EQ(ExpectPartsAddUp(SlotMachine(models), 20'000).error, 0);
}

TEST(AdvancingWheelsRule, RefusesWhatTheWheelsCouldNotShow) {
    // In turn: no prize at all, no COLLECT at the end, ADVANCE with no wheel left, COLLECT twice,
    // BIG twice on a wheel with one such slot, and a name that the wheel does not have.
    for (const char* track : {"[]", R"(["SMALL"])", R"(["ADVANCE"])", R"(["COLLECT", "COLLECT"])",
                              R"(["BIG", "BIG", "COLLECT"])", R"(["HUGE", "COLLECT"])"})
        EXPECT_NE(RefusalOf(WithWheels(track)), "") << track;
}

}  // namespace
}  // namespace Services
