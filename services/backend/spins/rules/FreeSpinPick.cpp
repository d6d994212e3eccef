/*
 * Plays free spins whose award is drawn by weight and does not depend on the number of trigger
 * symbols. PlayBonus draws an entry, begins the run with it, lets the stepped multiplier join if
 * the setup has one, and finishes the run. Worth goes through the same entries with the same
 * weights, so a change to the draw must be made there too.
 */
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SpinMultiplier.h"
#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

// Free spins whose award is drawn. The player picks among covered awards, but finds the drawn one with any
// pick.
class FreeSpinPickRule : public SymbolBonus {
public:
    explicit FreeSpinPickRule(const RuleSetup& setup)
        : SymbolBonus(setup, setup.Text("symbolType"), setup.Number("triggerCount")),
          _awards(setup["freeSpinPickBonuses"],
                  [](const boost::json::object& entry) {
                      // Here a missing multiplier reads as 0, not 1, so the check below refuses an
                      // entry that leaves out either number.
                      return FreeSpinAward{.spins = MemberOr(entry, "spinsAwarded", 0),
                                           .multiplier = MemberOr(entry, "multiplier", 0)};
                  }),
          _spun(setup.ModelIn("mathModelIdToSpin")),
          _steps(SpinMultiplier::OfFreeSpins(setup)) {
        Require(setup.IsBaseGame(), "free spins retrigger without a pick");
        Require(_awards.Size() >= 3, "each of three choices shows an award of its own");
        for (const FreeSpinAward& award : _awards.Values()) {
            Require(award.spins > 0 && award.spins <= SpinRun::kMostSpins && award.multiplier > 0,
                    "an award needs its spins and its multiplier");
            // Worth takes either the steps or the multiplier of the award, not their product, so
            // next to steps the latter must be 1.
            Require(!_steps || award.multiplier == 1, "free spins show one multiplier only");
        }
    }

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        const int index = _awards.DrawIndex(play.chance);
        // The count is that of the symbols that won the bonus. The index goes into the reply as
        // "bonusIndex" and names the drawn entry.
        const FreeSpinAward award{count, _awards[index].spins, _awards[index].multiplier, TriggerType(),
                                  index};
        SpinRun& run = BeginFreeSpins(spin, _spun, award, play);
        // Has to join before Finish, which plays the spins.
        if (_steps) run.Join(*_steps);
        play.Finish(run);
    }

    std::string_view Name() const override { return "FreeSpins"; }
    std::optional<double> Worth(int) const override {
        double sum = 0;
        for (int index = 0; index < _awards.Size(); ++index) {
            // The chance to reach a spin depends on how many were awarded, so each entry is
            // calculated by itself and then weighted by its share.
            const auto worth = FreeSpinsWorth(_spun, _awards[index].spins, [&](int number) {
                return _steps ? _steps->Mean(number) : _awards[index].multiplier;
            });
            if (!worth) return std::nullopt;
            sum += _awards.Share(index) * *worth;
        }
        return sum;
    }

private:
    Weighted<FreeSpinAward> _awards;
    const MathModel& _spun;
    std::optional<SpinMultiplier> _steps;
};
const RuleFor<FreeSpinPickRule> freeSpinPickRule("FreeSpinPickEvaluation");

}  // namespace
}  // namespace Services
