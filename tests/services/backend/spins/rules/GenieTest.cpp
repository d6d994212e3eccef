/*
 * Checks two features of the genie: a ladder of prizes in bets, and wilds blown over whole reels.
 * The ladder's reader looks the prize up in the model by the index in the reply. The wilds' reader
 * checks when they may appear and passes their multiplier on to the spin. The tests use one fixed
 * pattern, so the first reel alone decides whether the wilds win.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

const AddPart readLadder({.member = "geniePickemResult", .book = [](ReadSpin& spin) {
                              const auto& result = spin["geniePickemResult"];
                              const auto& steps =
                                  List(*spin.model.Evaluation("GenieGatewayEvaluation"), "pickemPrizes");
                              // The prize comes from the model and not from the reply, so a wrong
                              // multiplier or total in the reply is noticed.
                              const Coins bets = steps.at(Number(result, "prizeIndex")).as_int64();
                              spin.Expect(Number(result, "multiplier") == bets &&
                                              Number(result, "totalPayout") == bets * spin.bet,
                                          "the ladder stops on another prize");
                              return bets * spin.bet;
                          }});

// The client shows the genie only with a win, and in free spins only with a multiplier.
void ShowGenieWilds(ReadSpin& spin) {
    // A reply without a multiplier counts as 1, which keeps the check and the product below valid
    // for plain spins.
    const Coins multiplier =
        spin.Has("paylineMultiplierResult") ? spin["paylineMultiplierResult"].as_int64() : 1;
    const bool comes = spin.Has("reelWindowReplacementResults");
    spin.Expect(!comes || !List(spin.reply, "paylineResults").empty(), "wilds without a win are not shown");
    // On a paid spin the right side is false, so a multiplier of 2 or more is an error there. In a
    // free spin wilds and multiplier must come together or not at all.
    spin.Expect((multiplier >= 2) == (comes && spin.run), "wilds or multiplier of a free spin are not shown");
    // It is multiplied onto what the spin already has, so a multiplier of the free spins is kept.
    spin.multiplier *= multiplier;
}
const AddPart readGenieWilds({.member = "paylineMultiplierResult",
                              .evaluation = "WeightedReelWindowReplacementEvaluation",
                              .show = ShowGenieWilds});

Models WithGenieWilds(const char* firstReel,
                      const char* pattern = R"([null, {"0": "WILD", "1": "WILD", "2": "WILD"}])") {
    // The pattern's index is the reel and its keys are the rows, so the default covers reel 1 and
    // leaves reel 0 alone.
    return {SmallModel("Base", {firstReel, "Q", "K", "Q", "Q"},
                       fmt::format(R"([{{
        "$type": "WeightedReelWindowReplacementEvaluation", "triggerChance": {{"chance": 1, "outOf": 1}},
        "replacementPool": [{{"weight": 1, "replacements": {}}}]}}])",
                                   pattern))};
}

TEST(GenieWildsRule, BlowsOnlyWhatThenWins) {
    const auto blows = [](const char* firstReel) {
        return ReplyTo(WithGenieWilds(firstReel), {}).as_object().contains("reelWindowReplacementResults");
    };
    // K WILD K wins once the wilds have come, but A WILD K does not. The trigger chance is 1 in 1,
    // so the missing wilds in the second case are due to the missing win.
    EXPECT_TRUE(blows("K"));
    EXPECT_FALSE(blows("A"));
    EXPECT_THAT(RefusalOf(WithGenieWilds("K SCATTER K K")), testing::HasSubstr("without scatters"));
    // One wild in the middle row does not cover its reel.
    EXPECT_THAT(RefusalOf(WithGenieWilds("K", R"([null, {"1": "WILD"}])")),
                testing::HasSubstr("whole inner reels"));
}

}  // namespace
}  // namespace Services
