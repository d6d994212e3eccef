#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// Jackpots that are won by the symbol in a certain cell during free spins. After a win a jackpot starts again
// at a higher value. The record has to be in the base game, where the client looks for it, before that of the
// free spins.
class FareBoxes : public Rule {
public:
    static constexpr int kMostBoxes = 8;

    explicit FareBoxes(const RuleSetup& setup);
    static const FareBoxes* Of(const MathModel& model);  // null if the model has none

    void Trigger(SpinResult& spin, Play& play) const override;

    const MathModel& Spun() const { return _spun; }
    double WorthOf(int spins) const;  // in bets
    double HighestPrize() const override;

private:
    int MultiplierAfter(int wins) const;
    double ChanceOf(Symbol symbol) const;  // of landing in the cell

    const MathModel& _spun;
    std::vector<int> _multipliers;
    std::vector<Symbol> _boxes;
    Symbol _winsAll;
    Cell _cell;
};

}  // namespace Services
