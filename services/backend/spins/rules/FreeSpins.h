#pragma once

#include <functional>

#include "services/backend/spins/Rule.h"

// The common part of all bonuses that the client plays as free spins, whatever has won them.
namespace Services {

struct FreeSpinAward {
    int count = 0;  // of the trigger symbols, or of the cascades
    int spins = 0;
    int multiplier = 1;
    std::string_view symbolType{};  // empty if the award was not won by symbols
    std::optional<int> bonusIndex{};
};

// The awards listed in a record, each with the count that wins it.
class FreeSpinAwards {
public:
    explicit FreeSpinAwards(const boost::json::value& list, const char* count = "symbolCount");

    int Fewest() const { return _awards.front().count; }
    // The award for the highest count that is reached. At least the lowest must be.
    FreeSpinAward For(int count, std::string_view symbolType = {}) const;

private:
    std::vector<FreeSpinAward> _awards;
};

// Begins the run that the reply has as "freeSpinBonusResult". Let rules join it, then finish it.
SpinRun& BeginFreeSpins(SpinResult& spin, const MathModel& model, const FreeSpinAward& award, Play& play);
// Adds spins to the run of this free spin, as far as its limit allows.
void Retrigger(SpinResult& freeSpin, const FreeSpinAward& award, Play& play);

// For free spins whose own model awards none: so many symbols of a type add a fixed number of spins.
class AddedSpins : public Rule {
public:
    AddedSpins(const MathModel& spun, std::string symbolType, int fewest, int added);
    void Trigger(SpinResult& spin, Play& play) const override;
    void PlayBonus(SpinResult& spin, int count, Play& play) const override;

private:
    std::string _type;
    SymbolSet _symbols;
    int _fewest, _added;
};

// For each spin of a run the chance that it is played, with the retriggers of the model. No value if the
// model has another bonus, or if this cannot be calculated.
std::optional<std::vector<double>> ChancesToReach(const MathModel& model, int spins);
// The mean win of so many free spins together. `multiplier` answers the mean multiplier of each spin by
// its number.
std::optional<double> FreeSpinsWorth(const MathModel& model, int spins,
                                     const std::function<double(int number)>& multiplier = {});

}  // namespace Services
