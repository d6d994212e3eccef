/*
 * Books the respin that a free spin can carry, checks that the outer reels stay as they were, and
 * tests when a respin follows. BookRespin is called for the free spin and hands the nested reply
 * back to the same reader, with a run whose one part compares the two windows. The model has a
 * separate reel set for the respin, which the record refers to by name.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client locks the outer reels, and books the respin together with the spin that has won it.
Coins BookRespin(ReadSpin& first) {
    first.Expect(first.run && !first.Has("freeSpinBonusResult"),
                 "a respin follows a free spin without retrigger");
    const auto expectHeld = [&first](ReadSpin& respin) {
        respin.Expect(!respin.Has("respinResult") && !respin.Has("freeSpinBonusResult"),
                      "nothing follows a respin");
        for (const int reel : {0, first.model.reels - 1})
            for (int row = 0; row < first.model.heights[reel]; ++row)
                respin.Expect(respin.shown.at[reel][row] == first.shown.at[reel][row] &&
                                  respin.cellMultipliers[reel][row] == first.cellMultipliers[reel][row],
                              "a locked reel has changed");
    };
    // The respin starts from the free spin's multiplier. Order 20 puts the comparison behind parts
    // of order 10, which fill in the cell multipliers.
    const ReadRun run{first.multiplier, {{.order = 20, .show = expectHeld}}};
    // The respin's coins are not part of the free spin's own totalPayout, so they are noted in
    // besideTotal as well as returned.
    return first.besideTotal = first.reader.Book(first["respinResult"], first.bet, &run);
}
const AddPart readRespin({.member = "respinResult", .book = BookRespin});

Models WithRespins(const char* lastRespinStrip = "WILD K K K") {
    json::object spins =
        SmallModel("FreeSpins", {"WILD Q Q Q", "K K K SCATTER", "K K K SCATTER", "A", "WILD K K K"});
    json::object respin =
        SmallModel("", {"WILD Q Q Q", "A", "A", "A", lastRespinStrip})["reelSets"].at(0).as_object();
    respin["name"] = "Respin";
    // A weighted draw passes over a set of weight 0; the record reaches it by its name.
    respin["weight"] = 0;
    spins["reelSets"].as_array().push_back(respin);
    return WithFreeSpins(spins, R"({"$type": "FireAndIceEvaluation", "respinReelSetName": "Respin",
        "respinTriggerReelIndexes": [0, 4], "respinTriggerSymbolType": "wild",
        "freeSpinRetriggers": [{"symbolCount": 2, "spinsAwarded": 1}],
        "weightedWildMultipliers": [{"value": 2}, {"value": 3}]})");
}

TEST(RespinRule, FollowsWildsOnBothOuterReelsUnlessTheSpinRetriggers) {
    // The first free spin has a wild on both outer reels. In the second, stop 1 moves the wild out
    // of the last reel's window. The third has both wilds again, but stop 1 on the second and
    // third reels brings in two scatters, and the retrigger takes the place of the respin.
    const auto reply =
        ReplyTo(WithRespins(), AtStops({0, 0, 0, 0, 0}, {{0, 0, 0, 0, 0}, {0, 0, 0, 0, 1}, {0, 1, 1, 0, 0}}));
    const auto& spins = List(reply.at("freeSpinBonusResult"), "spinResults");
    const auto& respin = spins[0].at("respinResult");
    EXPECT_EQ(respin.at("reelSetName"), "Respin");
    EXPECT_GT(Number(respin, "totalPayout"), 0);
    EXPECT_EQ(Number(spins[0], "totalPayout"), Sum(List(spins[0], "paylineResults"), "compoundPayout"));
    EXPECT_FALSE(spins[1].as_object().contains("respinResult"));
    EXPECT_FALSE(spins[2].as_object().contains("respinResult"));
    EXPECT_EQ(spins[2].at("freeSpinBonusResult").at("spinsAwarded"), 1);

    ExpectShownIsPaid(WithRespins(), 200);
    // This is the same loop turned by one place, yet it is refused: a locked reel at stop 0 would
    // show K WILD K where the free spin showed WILD K K.
    EXPECT_THAT(RefusalOf(WithRespins("K WILD K K")), testing::HasSubstr("one strip in all sets"));
}

}  // namespace
}  // namespace Services
