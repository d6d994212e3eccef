#include "services/backend/spins/rules/ExpandingWilds.h"

namespace Services {
namespace {

struct HeldWildReels : RuleRecord {
    std::array<std::optional<int>, kMaxReels> stops{};
};

// For free spins: a reel that shows a wild turns all wild and stays so to the end. Its stop is repeated in
// the replies, because the client no longer spins it.
class HeldWildsRule : public Rule {
public:
    explicit HeldWildsRule(const RuleSetup& setup) : _expanding(setup.model) {
        Require(!setup.IsBaseGame(), "a paid spin would never let its reel go");
        Require(setup.model.reelSets.size() == 1, "a held reel keeps its strip");
        ExpandingWilds::RequireStacks(setup.model, setup.model.reelSets[0]);
    }

    void BeforeStops(SpinResult& spin, Play&) const override {
        if (spin.run) spin.heldStops = spin.run->state.Keep<HeldWildReels>().stops;
    }

    void OnWindow(SpinResult& spin, Play& play) const override {
        _expanding.OnWindow(spin, play);
        if (!spin.run) return;
        auto& held = spin.run->state.Keep<HeldWildReels>();
        for (const Cell cell : spin.CellsWith(spin.model->wilds))
            held.stops[cell.reel] = spin.stops[cell.reel];
    }

private:
    ExpandingWilds _expanding;
};
const RuleFor<HeldWildsRule> heldWildsRule("ExpandingStackingWildBonusEvaluation");

}  // namespace
}  // namespace Services
