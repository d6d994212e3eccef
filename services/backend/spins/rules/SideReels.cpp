/*
 * Draws a symbol and an effect for each spin, and applies the effect in one of two stages.
 * OnWindow makes both draws and keeps them in a record of the spin. If the effect is wild, it
 * covers the cells of the symbol at once, so that the lines are formed with the wilds. A
 * multiplier waits for AfterLines, which reads the same record and raises the wins that show the
 * symbol.
 */
#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

struct SideReelsRecord : RuleRecord {
    Symbol symbol = 0;
    int multiplier = 0;  // 0 if the symbol becomes wild

    void Write(const SpinResult& spin, boost::json::object& reply) const override {
        auto& result = reply["sideReelTreasureResult"].emplace_object();
        result["symbol"] = spin.model->symbols[symbol].name;
        result["symbolBecomesWild"] = multiplier == 0;
        if (multiplier > 0) result["multiplier"] = multiplier;
    }
};

// Two small reels stop before the others. One names a symbol, and the other turns it wild or multiplies its
// lines. The client changes the symbols by itself.
class SideReelsRule : public Rule {
public:
    explicit SideReelsRule(const RuleSetup& setup) : _wild(setup.model.SymbolNamed("WILD")) {
        const MathModel& model = setup.model;
        Require(model.symbols[_wild].pays.empty(), "the line of a wild that pays would belong to no symbol");
        for (const auto& name : setup["symbols"].as_array()) {
            _symbols.push_back(model.SymbolNamed(name.as_string()));
            Require(model.ordinary.Has(_symbols.back()), "it names ordinary symbols only");
        }
        for (const auto& entry : setup["bonus"].as_array()) {
            Require(entry == "WILD" || (entry.is_int64() && entry.get_int64() > 0),
                    "a bonus is \"WILD\" or a multiplier");
            // WILD is kept as 0, which no multiplier can be, as the check above demands more than
            // 0.
            _multipliers.push_back(entry.is_string() ? 0 : entry.to_number<int>());
        }
        Require(!_symbols.empty() && !_multipliers.empty(), "an empty side reel");
    }

    void OnWindow(SpinResult& spin, Play& play) const override {
        auto& record = spin.records.Keep<SideReelsRecord>();
        // The draw is by place in the list, so a symbol listed twice is drawn twice as often.
        record.symbol = _symbols[play.chance.Below(int(_symbols.size()))];
        record.multiplier = _multipliers[play.chance.Below(int(_multipliers.size()))];
        if (record.multiplier > 0) return;
        const CellSet cells = spin.CellsWith(SymbolSet::Of(record.symbol));
        spin.Cover(cells, _wild);
        play.Note(spin, cells.IsEmpty() ? "SideNotShown" : "SideWild", std::max(cells.Count(), 1));
    }

    void AfterLines(SpinResult& spin, Play& play) const override {
        // Relies on OnWindow, which keeps the record before any of its returns.
        const auto& record = *spin.records.Find<SideReelsRecord>();
        if (record.multiplier == 0) return;
        // A win is multiplied once, however many of its cells show the symbol: with three such
        // cells and a multiplier of 3, a payout of 50 becomes 150, not 1350.
        for (auto& win : spin.wins)
            for (const auto [reel, row] : win.cells) {
                if (spin.window[reel][row] != record.symbol) continue;
                win.compoundPayout *= record.multiplier;
                play.Note(spin, "SideMultiplier", record.multiplier);
                break;
            }
    }

private:
    Symbol _wild;
    std::vector<Symbol> _symbols;
    std::vector<int> _multipliers;
};
const RuleFor<SideReelsRule> sideReelsRule("SideReelTreasureEvaluation");

}  // namespace
}  // namespace Services
