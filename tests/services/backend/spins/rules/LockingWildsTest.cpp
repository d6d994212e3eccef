/*
 * Checks free spins in which a wild stays on its cell and covers what lands there later. The
 * reader part keeps a picture of locked cells for the length of a run and compares it with what
 * the reply shows. The tests then look at which replacements are listed, what a covered scatter is
 * worth, and where retriggers stop.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client locks each wild that lands. The next reply has to replace exactly the cells that are locked.
void JoinLockingWilds(ReadSpin&, ReadRun& run) {
    // The picture belongs to the lambda, which is mutable so that the locks last from one spin to
    // the next. It has to see the spins in their order.
    run.parts.push_back({.order = 1, .show = [locked = Picture()](ReadSpin& spin) mutable {
                             for (int reel = 0; reel < spin.model.reels; ++reel)
                                 for (int row = 0; row < spin.model.heights[reel]; ++row) {
                                     // An empty lock means that the cell shows what landed. This
                                     // is a reference, so setting it changes the picture.
                                     const Face*& lock = locked.at[reel][row];
                                     const Face* landed = spin.landed.at[reel][row];
                                     if (landed->name == "WILD") lock = landed;
                                     // Faces are compared by pointer. A wild that lands in this
                                     // spin is its own lock, and agrees with the reply without a
                                     // replacement.
                                     spin.Expect(spin.shown.at[reel][row] == (lock ? lock : landed),
                                                 "the locks differ from the replacements");
                                 }
                         }});
}
const AddPart readLockingWilds({.evaluation = "VovaZuvaEvaluation", .joinFreeSpins = JoinLockingWilds});

Models WithLockingWilds(const std::vector<std::string>& strips) {
    return WithFreeSpins(SmallModel("FreeSpins", strips),
                         R"({"$type": "VovaZuvaEvaluation", "maximumFreeSpins": 8, "retriggerSpins": 2})");
}

TEST(LockingWildsRule, HoldsAWildOverWhateverLandsThere) {
    const Models models =
        WithLockingWilds({"A A A SCATTER K K", "WILD Q Q SCATTER K K", "Q Q Q SCATTER K K", "K", "Q"});
    const std::vector<int> wild = {0, 0, 0, 0, 0}, scatters = {3, 3, 3, 0, 0};
    // The first spin shows three scatters and wins 2 spins. In the second the wild lands by
    // itself, so nothing is replaced. In the third it covers the second reel's scatter, and the
    // two that are left win nothing.
    const auto reply = ReplyTo(models, AtStops({0, 0, 0, 0, 0}, {scatters, wild, scatters}));
    const auto& spins = List(reply.at("freeSpinBonusResult"), "spinResults");
    EXPECT_EQ(spins[0].at("freeSpinBonusResult").at("spinsAwarded"), 2);
    EXPECT_FALSE(spins[1].as_object().contains("reelWindowReplacementResults"));
    EXPECT_EQ(spins[2].at("reelWindowReplacementResults"),
              json::parse(R"([{"replacements": [null, {"0": "WILD"}, null, null, null]}])"));
    EXPECT_FALSE(spins[2].as_object().contains("freeSpinBonusResult")) << "a covered scatter does not count";
    ExpectShownIsPaid(models, 300);
}

TEST(LockingWildsRule, RetriggersUpToItsMostSpins) {
    // The strips are as long as the window, so the first three reels show a scatter at any stop.
    // Each spin would win 2 more, and only the maximum of 8 ends the run.
    const Models models = WithLockingWilds({"SCATTER A A", "SCATTER K K", "SCATTER Q Q", "K", "Q"});
    EXPECT_EQ(List(ReplyTo(models, AtStops({0, 0, 0, 0, 0})).at("freeSpinBonusResult"), "spinResults").size(),
              8u);
}

}  // namespace
}  // namespace Services
