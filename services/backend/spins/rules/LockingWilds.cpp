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
    WildsStayRule(const MathModel& spun, std::string triggerType, int fewest, int retriggerSpins)
        : _wild(spun.SymbolNamed("WILD")),
          _triggerType(std::move(triggerType)),
          _triggers(spun.SymbolsOfType(_triggerType)),
          _fewest(fewest),
          _retriggerSpins(retriggerSpins) {}

    void OnWindow(SpinResult& spin, Play& play) const override {
        CellSet& locked = spin.run->state.Keep<LockedCells>().cells;
        spin.Replace(locked, _wild);
        const int before = locked.Count();
        locked = spin.CellsWith(SymbolSet::Of(_wild));
        play.Note(spin, "Locked", locked.Count());
        play.Note(spin, "LockedAtOnce", locked.Count() - before);
    }
    void Trigger(SpinResult& spin, Play&) const override {
        if (const int count = spin.CellsWith(_triggers).Count(); count >= _fewest)
            spin.WinBonus(*this, count);
    }
    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        Retrigger(spin, {.count = count, .spins = _retriggerSpins, .symbolType = _triggerType}, play);
    }

private:
    Symbol _wild;
    std::string _triggerType;
    SymbolSet _triggers;
    int _fewest, _retriggerSpins;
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
        play.Finish(run);
    }
    std::string_view Name() const override { return "FreeSpins"; }

private:
    LockingFreeSpinsRule(const RuleSetup& setup, const FreeSpinAwards& awards)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), awards.Fewest()),
          _awards(awards),
          _spun(FreeSpinModel(setup)),
          _mostSpins(setup.Number("maximumFreeSpins")),
          _wildsStay(_spun, TriggerType(), awards.Fewest(), setup.Number("retriggerSpins")) {
        Require(_mostSpins >= awards.For(kMaxReels * kMaxRows).spins && _mostSpins <= SpinRun::kMostSpins,
                "its most spins are fewer than an award, or too many");
    }

    FreeSpinAwards _awards;
    const MathModel& _spun;
    int _mostSpins;
    WildsStayRule _wildsStay;
};
const RuleFor<LockingFreeSpinsRule> lockingFreeSpinsRule("VovaZuvaEvaluation");

}  // namespace
}  // namespace Services
