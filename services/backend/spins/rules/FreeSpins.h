#pragma once

#include <functional>

#include "services/backend/spins/Rule.h"

// What all bonuses share that the client plays as free spins, whatever has won them.
namespace Services {

struct FreeSpinAward {
    int count = 0;  // of the trigger symbols, or of the cascades
    int spins = 0;
    int multiplier = 1;
    std::string_view symbolType{};  // empty where no symbols have won it
    std::optional<int> bonusIndex{};
};

// The awards of a record's list, by the count that wins each.
class FreeSpinAwards {
public:
    explicit FreeSpinAwards(const boost::json::value& list, const char* count = "symbolCount");

    int Fewest() const { return _awards.front().count; }
    // The one with the highest count reached; that of the fewest must be.
    FreeSpinAward For(int count, std::string_view symbolType = {}) const;

private:
    std::vector<FreeSpinAward> _awards;
};

// The model that a record's free spins are played with. Throws if the client could not present them.
const MathModel& FreeSpinModel(const RuleSetup& setup, std::string_view member = "mathModelIdToSpin");

// A run that is written as the spin's "freeSpinBonusResult". Let rules join it, then finish it.
SpinRun& BeginFreeSpins(SpinResult& spin, const MathModel& model, const FreeSpinAward& award, Play& play);
// Adds spins to the run of that free spin, as far as its limit allows.
void Retrigger(SpinResult& freeSpin, const FreeSpinAward& award, Play& play);

// The chance that each spin of a run is played, with the retriggers of its model. None if that has another
// bonus, or cannot tell.
std::optional<std::vector<double>> ChancesToReach(const MathModel& model, int spins);
// What so many free spins win in all, each times the mean multiplier of its number.
std::optional<double> FreeSpinsWorth(const MathModel& model, int spins,
                                     const std::function<double(int number)>& multiplier = {});

}  // namespace Services
