/*
 * Covers whole reels with the wild that they show, before the window is paid, and notes how each
 * reel got there. The constructor refuses reel sets where this could hide a special symbol.
 * RequireStacks is a separate check for machines whose wilds form one tall symbol.
 */
#include "services/backend/spins/rules/ExpandingWilds.h"

#include <algorithm>
#include <numeric>

namespace Services {
namespace {

const RuleFor<ExpandingWilds> expandingWildsRule("ExpandingWildEvaluation");

std::vector<int> AllReelsOf(const MathModel& model) {
    std::vector<int> reels(model.Reels());
    std::iota(reels.begin(), reels.end(), 0);
    return reels;
}

}  // namespace

ExpandingWilds::ExpandingWilds(const MathModel& model) : ExpandingWilds(model, AllReelsOf(model)) {}

ExpandingWilds::ExpandingWilds(const MathModel& model, std::vector<int> reels) : _reels(std::move(reels)) {
    // OnWindow finds neighbouring reels by comparing each with the one before, which needs them in
    // rising order.
    std::ranges::sort(_reels);
    for (const ReelSet& set : model.reelSets)
        for (const int reel : _reels)
            Require(!model.CanShowTogether(set, reel, model.wilds, model.specials),
                    fmt::format("on reel {} of {} a wild would cover a special symbol", reel, set.name));
}

void ExpandingWilds::RequireStacks(const MathModel& model, const ReelSet& set) {
    for (int reel = 0; reel < model.Reels(); ++reel)
        for (int before = 0; before < std::ssize(set.strips[reel]); ++before) {
            // Runs are measured only from a stop just before them, so each is counted from its top
            // and in full. On a reel of height 3, runs of 2 or 4 wilds are refused.
            if (model.wilds.Has(set.At(reel, before, 0))) continue;
            int run = 0;
            while (model.wilds.Has(set.At(reel, before, run + 1))) ++run;
            Require(
                run == 0 || run == model.heights[reel],
                fmt::format("on reel {} of {} a stack of wilds is not as high as the reel", reel, set.name));
        }
}

void ExpandingWilds::OnWindow(SpinResult& spin, Play& play) const {
    const CellSet wilds = spin.CellsWith(spin.model->wilds);
    int expanded = 0, neighbours = 0, last = 0;
    for (const int reel : _reels) {
        const CellSet shown = wilds.OnReel(reel), whole = spin.model->WholeReel(reel);
        if (shown.IsEmpty()) continue;
        const int top = (*shown.begin()).row;
        spin.Cover(whole, spin.window[reel][top]);

        // Wild reels 1, 2 and 4 give 1, 2 and 1. The first wild reel gets 1 in either branch,
        // because the count starts at 0.
        neighbours = reel == last + 1 ? neighbours + 1 : 1;
        last = reel;
        play.Note(spin, "Expanded", ++expanded);
        play.Note(spin, "ExpandedNeighbours", neighbours);
        // A wild in the top row of a partly wild reel belongs to a stack that comes in from above,
        // so it moves down; otherwise it moves up.
        play.Note(spin, shown == whole ? "FullReel" : top == 0 ? "NudgeDown" : "NudgeUp");
    }
}

}  // namespace Services
