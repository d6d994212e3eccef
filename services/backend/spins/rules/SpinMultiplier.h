#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// Multiplies all lines of a spin, by a number that is drawn, or that grows from one free spin to the next. In
// free spins, what scatters pay is multiplied, too.
class SpinMultiplier : public Rule {
public:
    explicit SpinMultiplier(const RuleSetup& setup) : SpinMultiplier(WeightedNumbers(setup["multipliers"])) {}
    explicit SpinMultiplier(Weighted<int> drawn);
    SpinMultiplier(int first, int step, int highest);
    // Made from "crazyMultipliers" or "steppingMultiplier" of a record, to join the free spins that it
    // awards.
    static std::optional<SpinMultiplier> OfFreeSpins(const RuleSetup& setup);

    void AfterLines(SpinResult& spin, Play& play) const override;
    double Mean(int number) const { return _drawn.Size() > 0 ? _drawn.Mean() : Stepped(number); }

private:
    int Stepped(int number) const { return std::min(_first + number * _step, _highest); }

    Weighted<int> _drawn;
    int _first = 1, _step = 0, _highest = 1;
};

}  // namespace Services
