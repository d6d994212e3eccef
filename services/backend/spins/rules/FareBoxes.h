#pragma once

#include "services/backend/spins/Rule.h"

namespace Services {

// Jackpots that the symbol in one cell wins, each of which refills to more. Its record lies in the base game,
// where the client looks for it, before that of the bonus whose free spins it joins.
class FareBoxes : public Rule {
public:
    static constexpr int kMostBoxes = 8;

    explicit FareBoxes(const RuleSetup& setup);
    static const FareBoxes* Of(const MathModel& model);  // or none

    void Trigger(SpinResult& spin, Play& play) const override;

    const MathModel& Spun() const { return _spun; }
    double WorthOf(int spins) const;  // in bets
    double HighestPrize() const override;

private:
    int MultiplierAfter(int wins) const;
    double ChanceOf(Symbol symbol) const;  // to land in the cell

    const MathModel& _spun;
    std::vector<int> _multipliers;
    std::vector<Symbol> _boxes;
    Symbol _winsAll;
    Cell _cell;
};

}  // namespace Services
