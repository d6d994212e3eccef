#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"

namespace Services {
namespace {

struct LockedCells : RuleRecord {
    CellSet cells;
};

// For free spins: a wild that lands stays to the end, and covers everything that lands there later, even
// scatters. The reply names only the wilds of earlier spins as replacements, because the client locks new
// ones by itself.
class WildsStayRule : public Rule {
public:
    explicit WildsStayRule(const MathModel& spun) : _wild(spun.SymbolNamed("WILD")) {}

    void OnWindow(SpinResult& spin, Play& play) const override {
        CellSet& locked = spin.run->state.Keep<LockedCells>().cells;
        spin.Replace(locked, _wild);
        const int before = locked.Count();
        locked = spin.CellsWith(SymbolSet::Of(_wild));
        play.Note(spin, "Locked", locked.Count());
        play.Note(spin, "LockedAtOnce", locked.Count() - before);
    }

private:
    Symbol _wild;
};

// Free spins in which wilds stay.
class LockingFreeSpinsRule : public SymbolBonus {
public:
    explicit LockingFreeSpinsRule(const RuleSetup& setup)
        : LockingFreeSpinsRule(setup, FreeSpinAwards(setup["freeSpinBonuses"])) {}

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        SpinRun& run = BeginFreeSpins(spin, _spun, _awards.For(count, TriggerType()), play);
        run.limit = _mostSpins;
        run.playsBonuses = false;
        run.Join(_wildsStay);
        run.Join(_addedSpins);
        play.Finish(run);
    }
    std::string_view Name() const override { return "FreeSpins"; }

private:
    LockingFreeSpinsRule(const RuleSetup& setup, const FreeSpinAwards& awards)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), awards.Fewest()),
          _awards(awards),
          _spun(setup.ModelIn("mathModelIdToSpin")),
          _mostSpins(setup.Number("maximumFreeSpins")),
          _wildsStay(_spun),
          _addedSpins(_spun, TriggerType(), awards.Fewest(), setup.Number("retriggerSpins")) {
        Require(_mostSpins >= awards.For(kMaxReels * kMaxRows).spins && _mostSpins <= SpinRun::kMostSpins,
                "its most spins are fewer than an award, or too many");
    }

    FreeSpinAwards _awards;
    const MathModel& _spun;
    int _mostSpins;
    WildsStayRule _wildsStay;
    AddedSpins _addedSpins;
};
const RuleFor<LockingFreeSpinsRule> lockingFreeSpinsRule("VovaZuvaEvaluation");

}  // namespace
}  // namespace Services
