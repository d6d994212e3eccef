#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readBetPrize({.member = "multipliedBetResult", .book = [](ReadSpin& spin) {
                                const auto& prize = spin["multipliedBetResult"];
                                const Coins shown = Number(prize, "multiplier") * spin.bet;
                                spin.Expect(Number(prize, "totalBetAmount") == spin.bet &&
                                                Number(prize, "totalPayout") == shown,
                                            "the prize is not its bets");
                                return shown;
                            }});

// The result after the wheel has to be the one on its wedge.
void ShowHelm(ReadSpin& spin) {
    const auto& wedges =
        List(spin.model.Evaluation("WeightedTieredBonusEvaluation")->at("bonusTiers").at(0), "bonuses");
    const auto& wedge = wedges.at(Number(spin["weightedTieredBonusResult"], "rewardIndex")).as_object();
    for (const auto [own, result, member] : {std::array{"spinCount", "freeSpinBonusResult", "spinsAwarded"},
                                             {"totalBetMultiplier", "multipliedBetResult", "multiplier"},
                                             {"key", "jackpotResult", "key"}})
        spin.Expect(wedge.contains(own) ? spin.Has(result) && spin[result].at(member) == wedge.at(own)
                                        : !spin.Has(result),
                    "the wheel stops on another prize");
}
const AddPart readHelm({.member = "weightedTieredBonusResult", .show = ShowHelm});
const AddPart readHelmJackpot({.member = "jackpotResult", .show = [](ReadSpin& spin) {
                                   spin.Expect(spin.Has("weightedTieredBonusResult"),
                                               "a jackpot without its wheel");
                               }});

const AddPart readCompass({.member = "vedozOvAzazovResult", .book = [](ReadSpin& spin) {
                               const auto& result = spin["vedozOvAzazovResult"];
                               const auto& wedges =
                                   List(*spin.model.Evaluation("VedozOvAzazovEvaluation"), "payouts");
                               const Coins shown =
                                   Number(wedges.at(Number(result, "prizeIndex")), "payout") * spin.bet;
                               spin.Expect(Number(result, "totalPayout") == shown,
                                           "the wedge shows another prize");
                               return shown;
                           }});

Models WithHelm(int jackpotWeight = 0) {
    const std::string reel = "SCATTER A K Q A K Q";
    return {SmallModel("Base", {reel, reel, reel, "A K", "Q"},
                       fmt::format(R"([{{
        "$type": "WeightedTieredBonusEvaluation", "triggerSymbolType": "scatter", "symbolCount": 3, "bonusTiers": [{{"bonuses": [
            {{"$type": "WeightedMultipliedBetBonus", "weight": 1, "totalBetMultiplier": 20}},
            {{"$type": "WeightedFreeSpinBonusWithRetrigger", "weight": 1, "spinCount": 8, "mathModelIdToSpin": "Small.FreeSpins.1"}},
            {{"$type": "WeightedJackpotBonus", "weight": {}, "key": "Major"}}]}}]}}])",
                                   jackpotWeight)),
            SmallModel("FreeSpins", {"A K", "A K", "A K", "A Q", "K"})};
}

TEST(HelmRule, ShowsAJackpotExactlyWhenItIsWon) {
    ExpectShownIsPaid(WithHelm(), 500);
    for (std::uint64_t seed = 1; seed <= 20; ++seed) {
        GivenSpin given;
        given.jackpot = "Major";
        given.seed = seed;
        EXPECT_EQ(ReplyTo(WithHelm(), given).at("weightedTieredBonusResult").at("rewardIndex"), 2);
    }

    GivenSpin forced = AtStops({0, 0, 0, 0, 0});
    forced.forced["weightedTieredBonusIndex"] = 2;
    EXPECT_THROW(ReplyTo(WithHelm(), forced), std::runtime_error) << "the game would book what nobody pays";
    EXPECT_THAT(RefusalOf(WithHelm(1)), testing::HasSubstr("not drawn by the wheel"));
}

}  // namespace
}  // namespace Services
