/*
 * Multiplies single wilds or the whole window, and reports the result in one of three records. The
 * wild rules share Draw, which works on the window before lines are paid, while the window rule
 * waits for the lines and multiplies what they paid. The records for wilds hold no numbers: they
 * read the spin's multiplied cells when the reply is written, so multipliers that were there
 * before the draw are listed as well.
 */
#include "services/backend/spins/rules/WildMultipliers.h"

#include <algorithm>

#include "services/backend/spins/SpinReply.h"
#include "services/backend/spins/Worth.h"

namespace Services {
namespace {

// Both members are in every reply, even if they are empty. The client would otherwise go on showing the last
// ones.
struct MultiplierMapRecord : RuleRecord {
    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        auto& map =
            reply["symbolTypeWeightedMultiplierResult"].emplace_object()["multiplierMap"].emplace_array();
        for (const Cell cell : spin.multiplied)
            map.push_back({{"position", PositionReply(cell)}, {"value", spin.MultiplierAt(cell)}});
    }
};

struct ReelMultipliersRecord : RuleRecord {
    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        boost::json::array multipliers;
        // Starts at 1, so a window without multiplied cells reports 1 beside an empty list. The
        // total is the highest multiplier, not a sum or product: 2 and 5 give 5.
        int highest = 1;
        for (const Cell cell : spin.multiplied) {
            multipliers.push_back(spin.MultiplierAt(cell));
            highest = std::max(highest, spin.MultiplierAt(cell));
        }
        reply["weightedWindowMultiplierResult"] = {{"multipliers", std::move(multipliers)},
                                                   {"totalMultiplier", highest},
                                                   {"multipliedTotalPayout", spin.LinesPayout()}};
    }
};

// Looks at the most wilds that can be in sight on a reel at once, for each reel of each set. Wilds
// may share a reel if no window shows two of them.
void RequireWildsApart(const MathModel& model, SymbolSet wilds) {
    for (const ReelSet& set : model.reelSets)
        for (int reel = 0; reel < model.Reels(); ++reel)
            Require(model.MostOnShow(set, reel, wilds) <= 1,
                    "the client shows one multiplier a reel: keep the wilds apart");
}

// Wild multipliers that the reply lists from the left, without their cells.
class ReelMultipliersRule : public WildMultipliers {
public:
    explicit ReelMultipliersRule(const RuleSetup& setup)
        : WildMultipliers(SymbolSet::Of(setup.SymbolIn("symbolName")),
                          WeightedNumbers(setup["multiplierPools"])) {
        const Symbol wild = setup.SymbolIn("symbolName");
        Require(setup.model.symbols[wild].multiplier == 1,
                "the wild has a multiplier that its badge would not show");
        // The base constructor used here checks only the multipliers, so the distance between
        // wilds has to be checked separately.
        RequireWildsApart(setup.model, SymbolSet::Of(wild));
    }

    // Replaces the base method to keep a different record, so the reply gets the plain list and
    // not the map of cells. The notes after the lines are still inherited.
    void OnWindow(SpinResult& spin, Play& play) const override {
        Draw(spin, play);
        spin.records.Keep<ReelMultipliersRecord>();
    }
};

struct WindowMultiplierRecord : RuleRecord {
    int multiplier = 1;

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        reply["weightedWindowMultiplierResult"] = {{"multipliers", {multiplier}},
                                                   {"totalMultiplier", multiplier},
                                                   {"multipliedTotalPayout", spin.LinesPayout()}};
    }
};

// A multiplier for the whole window, which is drawn only if it wins.
class WindowMultiplierRule : public Rule {
public:
    explicit WindowMultiplierRule(const RuleSetup& setup)
        : _model(setup.model), _multipliers(WeightedNumbers(setup["multiplierPools"])) {
        Require(std::ranges::min(_multipliers.Values()) >= 1, "a multiplier below 1");
    }

    void AfterLines(SpinResult& spin, Play& play) const override {
        // A spin without a win takes no draw. A drawn 1 is treated the same way from here on: no
        // record and no note.
        const int multiplier = spin.LinesPayout() > 0 ? _multipliers.Draw(play.chance) : 1;
        if (multiplier == 1) return;
        spin.MultiplyLines(multiplier);
        spin.records.Keep<WindowMultiplierRecord>().multiplier = multiplier;
        play.Note(spin, "WindowMultiplier", multiplier);
    }
    std::optional<double> ChangedLinesWorth(const ReelSet& set) const override {
        // The draw doesn't depend on what was won, so the averages can be multiplied. Skipping it
        // on losing spins changes nothing, as they add 0. If 1 and 3 are equally likely, the lines
        // are worth twice as much.
        return LinesWorth(_model, set) * _multipliers.Mean();
    }

private:
    const MathModel& _model;
    Weighted<int> _multipliers;
};

const RuleFor<WildMultipliers> wildMultipliersRule("SymbolTypeWeightedMultiplierEvaluation");
// This rule and the next share an evaluation name. They differ in the symbol's name, which this
// one needs and the other never reads.
const RuleFor<ReelMultipliersRule> reelMultipliersRule("WeightedWindowMultiplierEvaluation", "symbolName");
const RuleFor<WindowMultiplierRule> windowMultiplierRule("WeightedWindowMultiplierEvaluation", "symbolName",
                                                         false);

}  // namespace

WildMultipliers::WildMultipliers(const RuleSetup& setup)
    : WildMultipliers(setup.TypeIn("symbolType"), WeightedNumbers(setup["weightedMultipliers"])) {
    RequireWildsApart(setup.model, _wilds);
}

WildMultipliers::WildMultipliers(SymbolSet wilds, Weighted<int> multipliers)
    : _wilds(wilds), _multipliers(std::move(multipliers)) {
    // Checked here because both public constructors and the derived rule pass through this one.
    Require(std::ranges::min(_multipliers.Values()) >= 1, "a multiplier below 1");
}

void WildMultipliers::OnWindow(SpinResult& spin, Play& play) const {
    Draw(spin, play);
    spin.records.Keep<MultiplierMapRecord>();
}

void WildMultipliers::Draw(SpinResult& spin, Play& play) const {
    CellSet cells = spin.CellsWith(_wilds);
    // Without this, a wild that already has a multiplier would be multiplied a second time.
    cells.Remove(spin.multiplied);
    for (const Cell cell : cells) spin.Multiply(cell, _multipliers.Draw(play.chance));
}

// Notes the largest number of multiplied wilds in a win.
void WildMultipliers::AfterLines(SpinResult& spin, Play& play) const {
    // The counting below serves the notes alone, so it is skipped when nobody takes them.
    if (!play.TakesNotes()) return;
    for (const PaylineWin& win : spin.wins) {
        int count = 0;
        // The comparison adds 0 or 1, so a wild that drew a 1 isn't counted.
        for (const Cell cell : win.cells) count += spin.MultiplierAt(cell) > 1;
        play.Note(spin, "MultipliedWild", count);
    }
}

}  // namespace Services
