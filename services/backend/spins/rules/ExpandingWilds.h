#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// Turns each reel that shows a wild all wild. The client does the same when it sees the wild, by letting it
// grow or by moving its stack into view, so the reply does not have to say it.
class ExpandingWilds : public Rule {
public:
    explicit ExpandingWilds(const RuleSetup& setup) : ExpandingWilds(setup.model, setup.ReelsIn("reels")) {}
    ExpandingWilds(const MathModel& model, std::vector<int> reels);
    explicit ExpandingWilds(const MathModel& model);  // for all reels

    // For machines that show wilds as one tall symbol. Throws unless each run of wilds on the strips is as
    // high as its reel.
    static void RequireStacks(const MathModel& model, const ReelSet& set);

    void OnWindow(SpinResult& spin, Play& play) const override;

private:
    std::vector<int> _reels;  // from the left
};

}  // namespace Services
