#include <algorithm>

#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/rules/FreeSpins.h"
#include "services/backend/spins/rules/SymbolBonus.h"
#include "services/backend/spins/rules/WildMultipliers.h"

namespace Services {
namespace {

// The client adds the win of a respin when it plays it, so the free spin before it names only its own lines.
struct RespinRecord : RuleRecord {
    const SpinResult* respin = nullptr;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["totalPayout"] = spin.totalPayout - respin->totalPayout;
        reply["respinResult"] = SpinReply(*respin);
    }
};

// For respins: the reels that have won the respin keep their stops, and their wilds the multipliers.
class RespinHoldRule : public Rule {
public:
    explicit RespinHoldRule(std::vector<int> reels) : _reels(std::move(reels)) {}
    const std::vector<int>& Reels() const { return _reels; }

    void BeforeStops(SpinResult& spin, Play&) const override {
        const SpinResult& first = *spin.run->starter;
        for (const int reel : _reels) {
            spin.Hold(reel, first.stops[reel]);
            for (const Cell cell : first.multiplied.OnReel(reel))
                spin.Multiply(cell, first.MultiplierAt(cell));
        }
    }

private:
    std::vector<int> _reels;
};

// For free spins: scatters add spins. If there are none, wilds on all listed reels win a respin. Both at once
// are not possible, because the client would play the same entry twice.
class RespinOrRetriggerRule : public Rule {
public:
    RespinOrRetriggerRule(const RuleSetup& setup, const MathModel& spun)
        : _multipliers(spun.wilds, WeightedNumbers(setup["weightedWildMultipliers"])),
          _hold(setup.ReelsIn("respinTriggerReelIndexes")),
          _respinSet(spun.ReelSetNamed(setup.Text("respinReelSetName"))),
          _respinTriggers(spun.SymbolsOfType(setup.Text("respinTriggerSymbolType"))),
          _scatterType(setup.Text("triggerSymbolType")),
          _scatters(spun.SymbolsOfType(_scatterType)),
          _retriggers(setup["freeSpinRetriggers"]) {
        Require(_hold.Reels().size() == 2, "the client has a glow for each of two held reels");
        Require(_retriggers.Fewest() > 0, "a retrigger needs a symbol to start it");
        const auto multipliers = WeightedNumbers(setup["weightedWildMultipliers"]);
        for (const int multiplier : multipliers.Values())
            Require(multiplier == 2 || multiplier == 3, "wilds have badges for 2 and 3 only");
        for (int reel = 0; reel < spun.Reels(); ++reel)
            Require(spun.MostOnShow(_respinSet, reel, _scatters) == 0, "a respin has no scatters");
        for (const ReelSet& set : spun.reelSets)
            for (const int reel : _hold.Reels())
                Require(set.strips[reel] == _respinSet.strips[reel], "a held reel has one strip in all sets");
    }
    const WildMultipliers& Multipliers() const { return _multipliers; }

    void Trigger(SpinResult& spin, Play&) const override {
        const int scatters = spin.CellsWith(_scatters).Count();
        if (scatters >= _retriggers.Fewest()) return spin.WinBonus(*this, scatters);
        const CellSet wilds = spin.CellsWith(_respinTriggers);
        if (std::ranges::none_of(_hold.Reels(), [&](int reel) { return wilds.OnReel(reel).IsEmpty(); }))
            spin.WinBonus(*this, kRespin);
    }

    void PlayBonus(SpinResult& spin, int scatters, Play& play) const override {
        if (scatters != kRespin) return Retrigger(spin, _retriggers.For(scatters, _scatterType), play);
        play.Note(spin, "RespinNoLines", spin.wins.empty());
        play.Note(spin, "RespinLast", spin.run->SpinsLeft() == 0);
        SpinRun& run = play.BeginRun(spin, "Respin", *spin.model, 1);
        run.reelSet = &_respinSet;
        run.multiplier = spin.run->multiplier;
        run.playsBonuses = false;
        run.Join(_hold);
        run.Join(_multipliers);
        spin.records.Keep<RespinRecord>().respin = &play.SpinOnce(run);
    }

private:
    static constexpr int kRespin = 0;  // other kinds are the number of scatters

    WildMultipliers _multipliers;
    RespinHoldRule _hold;
    const ReelSet& _respinSet;
    SymbolSet _respinTriggers;
    std::string _scatterType;
    SymbolSet _scatters;
    FreeSpinAwards _retriggers;
};

// Free spins in which every wild multiplies, and two of them may bring a respin.
class RespinFreeSpinsRule : public SymbolBonus {
public:
    explicit RespinFreeSpinsRule(const RuleSetup& setup)
        : RespinFreeSpinsRule(setup, FreeSpinAwards(setup["freeSpinBonuses"])) {}

    void PlayBonus(SpinResult& spin, int count, Play& play) const override {
        SpinRun& run = BeginFreeSpins(spin, _spun, _awards.For(count, TriggerType()), play);
        run.playsBonuses = false;
        run.Join(_respins.Multipliers());
        run.Join(_respins);
        play.Finish(run);
    }
    std::string_view Name() const override { return "FreeSpins"; }

private:
    RespinFreeSpinsRule(const RuleSetup& setup, const FreeSpinAwards& awards)
        : SymbolBonus(setup, setup.Text("triggerSymbolType"), awards.Fewest()),
          _awards(awards),
          _spun(setup.ModelIn("mathModelIdToSpin")),
          _respins(setup, _spun) {}

    FreeSpinAwards _awards;
    const MathModel& _spun;
    RespinOrRetriggerRule _respins;
};
const RuleFor<RespinFreeSpinsRule> respinFreeSpinsRule("FireAndIceEvaluation");

}  // namespace
}  // namespace Services
