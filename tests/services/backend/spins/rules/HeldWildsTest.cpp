/*
 * Reads free spins as a client would that holds a reel once a wild has shown on it, and checks the
 * game's replies against that reading. The reader part joins a run of free spins and carries its
 * locks from one spin to the next. The tests fix the stops to see when a lock begins, and try
 * strips that the rule has to refuse.
 */
#include <gmock/gmock.h>

#include "tests/services/backend/spins/Soundness.h"

namespace Services {
namespace {

using namespace Reading;

// The client locks the reel, and doesn't spin it any more, whatever its stop is.
const AddPart readHeldWilds({.member = "freeSpinBonusResult", .joinFreeSpins = [](ReadSpin&, ReadRun& run) {
                                 // Maps a reel to the stop it was locked at. The pointer lets the
                                 // map live on from spin to spin, and each run that is joined
                                 // begins with an empty one.
                                 const auto locked = std::make_shared<std::map<int, json::value>>();
                                 run.parts.push_back(
                                     {.order = 2, .show = [locked](ReadSpin& spin) {
                                          if (!spin.model.Evaluation("ExpandingStackingWildBonusEvaluation"))
                                              return;
                                          const auto& stops = List(spin.reply, "initialReelStops");
                                          // This comes before the spin's own wilds are added,
                                          // because a reel is held only from the spin after its
                                          // wild shows.
                                          for (const auto& [reel, stop] : *locked)
                                              spin.Expect(stops[reel] == stop, "a locked reel has moved");
                                          for (int reel = 0; reel < spin.model.reels; ++reel)
                                              for (int row = 0; row < spin.model.heights[reel]; ++row) {
                                                  if (!spin.shown.at[reel][row]->isWild) continue;
                                                  spin.FillReel(reel, spin.shown.at[reel][row]);
                                                  // After FillReel the lower rows are wild too and
                                                  // come here again; emplace then leaves the first
                                                  // entry as it is.
                                                  locked->emplace(reel, stops[reel]);
                                              }
                                      }});
                             }});

Models WithHeldWilds(const char* first) {
    return WithFreeSpins(SmallModel("FreeSpins", {first, "A", "A", "K", "Q"},
                                    R"([{"$type": "ExpandingStackingWildBonusEvaluation"}])"));
}

TEST(HeldWildsRule, KeepsAReelFromTheSpinInWhichItsWildShows) {
    const Models models = WithHeldWilds("K K K WILD WILD WILD K K");
    // Stop 0 shows K K K and pays nothing. Stop 1 shows K K WILD, which fills the reel, so WILD A
    // A pays 50. Stop 7 would show K K K again, but the reel is held by then. The other strips
    // have one symbol, so later stops cannot change the pay.
    const auto reply =
        ReplyTo(models, AtStops({0, 0, 0, 0, 0}, {{0, 0, 0, 0, 0}, {1, 0, 0, 0, 0}, {7, 0, 0, 0, 0}}));
    std::vector<std::int64_t> pays;
    for (const auto& spin : reply.at("freeSpinBonusResult").at("spinResults").as_array())
        pays.push_back(spin.at("totalPayout").as_int64());
    EXPECT_THAT(pays, testing::ElementsAre(0, 50, 50, 50, 50));
    ExpectShownIsPaid(models, 500);
}

TEST(HeldWildsRule, NeedsStacksAsHighAsTheReel) {
    // The stacks are one, four and two wilds high, the last one joined across the strip's end. The
    // reel shows three rows, so a higher stack is refused as well as a lower one.
    for (const char* strip : {"K WILD K K", "K WILD WILD WILD WILD", "WILD K K WILD"})
        EXPECT_THAT(RefusalOf(WithHeldWilds(strip)), testing::HasSubstr("not as high")) << strip;
    EXPECT_EQ(RefusalOf(WithHeldWilds("WILD K K K WILD WILD")), "") << "a strip is a ring";
}

}  // namespace
}  // namespace Services
