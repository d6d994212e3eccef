#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// A reel that shows a wild is all wild, whether the wild grows or its stack is nudged into view. The reply
// says nothing of it: the client sees the wild.
class ExpandingWilds : public Rule {
public:
    explicit ExpandingWilds(const RuleSetup& setup) : ExpandingWilds(setup.model, setup.ReelsIn("reels")) {}
    ExpandingWilds(const MathModel& model, std::vector<int> reels);
    explicit ExpandingWilds(const MathModel& model);  // on all reels

    // For a client that shows wilds as one tall symbol: each run of them is just as high as its reel.
    static void RequireStacks(const MathModel& model, const ReelSet& set);

    void OnWindow(SpinResult& spin, Play& play) const override;

private:
    std::vector<int> _reels;  // from the left
};

}  // namespace Services
