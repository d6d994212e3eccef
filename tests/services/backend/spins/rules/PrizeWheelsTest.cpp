/*
 * Checks bonuses whose prize is a wedge on a wheel. The reader parts compare the wheel with the
 * bet, the wedge with the result that comes with it, and the prizes in bets with the model, and
 * book those prizes. The tests use one wheel with three kinds of prize and a second one for higher
 * bets; they fix the wedge or the jackpot to see that neither appears without the other, and that
 * free spins from the wheel can be won again.
 */
#include <gmock/gmock.h>

#include "services/backend/spins/measure/Parts.h"
#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// Both the bet and the product are in the reply, so both are compared: a multiplier of 20 at a bet
// of 5 has to show 100.
const AddPart readBetPrize({.member = "multipliedBetResult", .book = [](ReadSpin& spin) {
                                const auto& prize = spin["multipliedBetResult"];
                                const Coins shown = Number(prize, "multiplier") * spin.bet;
                                spin.Expect(Number(prize, "totalBetAmount") == spin.bet &&
                                                Number(prize, "totalPayout") == shown,
                                            "the prize is not its bets");
                                return shown;
                            }});

// The result after the wheel has to be the one on its wedge, and the wheel that of the bet.
void ShowHelm(ReadSpin& spin) {
    const auto& result = spin["weightedTieredBonusResult"];
    const auto& tiers = List(*spin.model.Evaluation("WeightedTieredBonusEvaluation"), "bonusTiers");
    const auto tier = std::size_t(Number(result, "tierIndex"));
    // The right tier is the last one whose minimum the bet reaches. The highest tier has no next
    // one to compare with, so its index is checked before the next is read.
    spin.Expect(Number(tiers.at(tier), "minimumTotalBet") <= spin.bet &&
                    (tier + 1 == tiers.size() || Number(tiers[tier + 1], "minimumTotalBet") > spin.bet),
                "the wheel of another bet");
    const auto& wedge = List(tiers[tier], "bonuses").at(Number(result, "rewardIndex")).as_object();
    // Each row gives the wedge's own member, the result it leads to, and the member there that
    // must be equal. A result whose member the wedge lacks must be absent, so a second prize
    // beside the right one is found as well. Inside the loop, `result` is a name from the row and
    // hides the one above.
    for (const auto [own, result, member] : {std::array{"spinCount", "freeSpinBonusResult", "spinsAwarded"},
                                             {"totalBetMultiplier", "multipliedBetResult", "multiplier"},
                                             {"key", "jackpotResult", "key"}})
        spin.Expect(wedge.contains(own) ? spin.Has(result) && spin[result].at(member) == wedge.at(own)
                                        : !spin.Has(result),
                    "the wheel stops on another prize");
}
const AddPart readHelm({.member = "weightedTieredBonusResult", .show = ShowHelm});
// ShowHelm starts from a wheel and looks for its prize; this goes the other way and finds a
// jackpot that came without a wheel.
const AddPart readHelmJackpot({.member = "jackpotResult", .show = [](ReadSpin& spin) {
                                   spin.Expect(spin.Has("weightedTieredBonusResult"),
                                               "a jackpot without its wheel");
                               }});

const AddPart readCompass({.member = "vedozOvAzazovResult", .book = [](ReadSpin& spin) {
                               const auto& result = spin["vedozOvAzazovResult"];
                               const auto& wedges =
                                   List(*spin.model.Evaluation("VedozOvAzazovEvaluation"), "payouts");
                               // The wedge holds a number of bets, and at throws if the index is
                               // past the list.
                               const Coins shown =
                                   Number(wedges.at(Number(result, "prizeIndex")), "payout") * spin.bet;
                               spin.Expect(Number(result, "totalPayout") == shown,
                                           "the wedge shows another prize");
                               return shown;
                           }});

// The jackpot wedge has weight 0 by default, so the wheel does not draw it by itself. From a bet
// of 100 on, a wheel with a single wedge takes over.
Models WithHelm(int jackpotWeight = 0) {
    const std::string reel = "SCATTER A K Q A K Q";
    return {SmallModel("Base", {reel, reel, reel, "A K", "Q"},
                       fmt::format(R"([{{
        "$type": "WeightedTieredBonusEvaluation", "triggerSymbolType": "scatter", "symbolCount": 3, "bonusTiers": [
            {{"minimumTotalBet": 0, "bonuses": [
                {{"$type": "WeightedMultipliedBetBonus", "weight": 1, "totalBetMultiplier": 20}},
                {{"$type": "WeightedFreeSpinBonusWithRetrigger", "weight": 1, "spinCount": 8, "mathModelIdToSpin": "Small.FreeSpins.1",
                  "retriggerSymbolCount": 3, "retriggerSpinCount": 5}},
                {{"$type": "WeightedJackpotBonus", "weight": {}, "key": "Major"}}]}},
            {{"minimumTotalBet": 100, "bonuses": [{{"$type": "WeightedMultipliedBetBonus", "weight": 1, "totalBetMultiplier": 50}}]}}]}}])",
                                   jackpotWeight)),
            SmallModel("FreeSpins", {"SCATTER A K", "A K", "SCATTER A K", "A Q", "SCATTER K K K"})};
}

TEST(HelmRule, ShowsAJackpotExactlyWhenItIsWon) {
    // Nothing but the jackpot and the seed is given, and the jackpot alone has to bring the wheel
    // to wedge 2, whatever else the seed draws.
    for (std::uint64_t seed = 1; seed <= 20; ++seed) {
        GivenSpin given;
        given.jackpot = "Major";
        given.seed = seed;
        EXPECT_EQ(ReplyTo(WithHelm(), given).at("weightedTieredBonusResult").at("rewardIndex"), 2);
    }

    GivenSpin forced = AtStops({0, 0, 0, 0, 0});
    // Here the wedge is forced without a jackpot that was won, and the spin has to throw instead
    // of showing it.
    forced.forced["weightedTieredBonusIndex"] = 2;
    EXPECT_THROW(ReplyTo(WithHelm(), forced), std::runtime_error) << "the game would book what nobody pays";
    // A weight of 1 would let the wheel land on the jackpot by chance, so such a model is refused.
    EXPECT_THAT(RefusalOf(WithHelm(1)), testing::HasSubstr("not drawn by the wheel"));
}

TEST(HelmRule, SpinsTheWheelOfTheBet) {
    const SlotMachine machine(WithHelm());
    // The bet from which the machine's odds change is the second tier's minimum.
    EXPECT_THAT(BetStepsOf(machine), testing::ElementsAre(100));
    Chance chance(1);
    SpinResult spin;
    // 95 and 100 lie on either side of the border, and the minimum itself belongs to the higher
    // tier.
    for (const auto& [bet, tier] : std::map<Coins, int>{{5, 0}, {95, 0}, {100, 1}, {1000, 1}}) {
        machine.Spin(bet, AtStops({0, 0, 0, 0, 0}), chance, spin);
        EXPECT_EQ(SpinReply(spin).at("weightedTieredBonusResult").at("tierIndex"), tier) << bet;
    }
    ExpectShownIsPaid(WithHelm(), 500);
}

TEST(HelmRule, ItsFreeSpinsCanBeWonAgain) {
    // The first free spin shows scatters on reels 0, 2 and 4 and wins 5 more. In the second, the
    // last reel stops at K K K, and two scatters are not enough.
    GivenSpin given = AtStops({0, 0, 0, 0, 0}, {{0, 0, 0, 0, 0}, {1, 0, 1, 0, 1}});
    given.forced["weightedTieredBonusIndex"] = 1;
    const auto reply = ReplyTo(WithHelm(), given);
    const auto& spins = reply.at("freeSpinBonusResult").at("spinResults").as_array();
    EXPECT_EQ(spins[0].at("freeSpinBonusResult").at("spinsAwarded"), 5);
    // 8 spins and the 5 won again make 13. The spins after the first two are not fixed and may win
    // more, so this is a lower bound.
    EXPECT_GE(spins.size(), 13u);
}

}  // namespace
}  // namespace Services
