/*
 * Finds one number for the whole spin once its lines are known, multiplies the lines by it, and
 * keeps a record for the reply. The number comes from the weighted table if that has entries, and
 * otherwise from the spin's number, so each constructor fills only its own half of the fields.
 * OfFreeSpins picks between the two from the setup, or gives nothing.
 */
#include "services/backend/spins/rules/SpinMultiplier.h"

#include <algorithm>

namespace Services {
namespace {

struct SpinMultiplierRecord : RuleRecord {
    int multiplier = 1;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["multiplierResult"] = {{"multiplier", multiplier}, {"payout", spin.LinesPayout()}};
    }
};

const RuleFor<SpinMultiplier> spinMultiplierRule("WeightedSimpleMultiplierEvaluation");

}  // namespace

SpinMultiplier::SpinMultiplier(Weighted<int> drawn) : _drawn(std::move(drawn)) {
    Require(std::ranges::min(_drawn.Values()) >= 1, "a multiplier below 1");
}

SpinMultiplier::SpinMultiplier(int first, int step, int highest)
    : _first(first), _step(step), _highest(highest) {
    Require(first >= 1 && step >= 0 && highest >= first,
            "a stepping multiplier starts at 1 or more, and never falls");
}

std::optional<SpinMultiplier> SpinMultiplier::OfFreeSpins(const RuleSetup& setup) {
    // An empty list counts as no drawn multiplier, so it may stand beside a stepping one.
    const bool isDrawn = setup.Has("crazyMultipliers") && !setup["crazyMultipliers"].as_array().empty();
    Require(!isDrawn || !setup.Has("steppingMultiplier"), "free spins show one multiplier only");
    if (isDrawn) return SpinMultiplier(WeightedNumbers(setup["crazyMultipliers"], "multiplier"));
    if (!setup.Has("steppingMultiplier")) return std::nullopt;
    const RuleSetup steps{setup["steppingMultiplier"].as_object(), setup.model, setup.machine};
    return SpinMultiplier(steps.Number("startAt"), steps.Number("stepBy"), steps.Number("maximum"));
}

void SpinMultiplier::AfterLines(SpinResult& spin, Play& play) const {
    // A paid spin has a multiplier in its reply only if it wins. Each free spin needs one, or the client
    // would go on showing the last one.
    const bool wins = spin.LinesPayout() > 0;
    if (!wins && !spin.run) return;
    const bool isDrawn = _drawn.Size() > 0;
    // With first 1, step 2 and highest 5, the spins numbered 0, 1, 2 and 3 get 1, 3, 5 and 5.
    const int multiplier =
        isDrawn ? _drawn[play.DrawIndex(_drawn, "simpleWeightedMultiplierIndex")] : Stepped(spin.number);
    if (multiplier == 1 && !spin.run) return;

    spin.MultiplyLines(multiplier);
    if (spin.run && spin.scatter) spin.scatter->payout *= multiplier;
    spin.records.Keep<SpinMultiplierRecord>().multiplier = multiplier;
    if (wins && multiplier > 1) play.Note(spin, "Multiplier", multiplier);
    // This is noted on each spin at the highest step, not just on the first to reach it.
    if (!isDrawn && _step > 0 && multiplier == _highest) play.Note(spin, "LastStep");
}

}  // namespace Services
