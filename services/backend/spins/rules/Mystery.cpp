#include "services/backend/spins/Rule.h"
#include "services/backend/spins/Worth.h"

namespace Services {
namespace {

// A mystery symbol on the strips, which turns into an ordinary symbol that is drawn for each spin. All its
// cells are sent as replacements, or the client would reveal a symbol of its own choice.
class MysteryRule : public Rule {
public:
    explicit MysteryRule(const RuleSetup& setup)
        : _model(setup.model),
          _mystery(SymbolSet::Of(setup.SymbolIn("replaceSymbolName"))),
          _pool(setup["weightedReplacementPool"], [&](const boost::json::object& entry) {
              return _model.SymbolNamed(entry.at("value").as_string());
          }) {
        for (const Symbol symbol : _pool.Values())
            Require(_model.ordinary.Has(symbol) && !_mystery.Has(symbol),
                    "it turns into ordinary symbols only");
    }

    void OnWindow(SpinResult& spin, Play& play) const override {
        const CellSet cells = spin.CellsWith(_mystery);
        if (cells.IsEmpty()) return;
        spin.Replace(cells, _pool.Draw(play.chance));
        play.Note(spin, "Mystery", cells.Count());
    }

    bool ChangesPay(const ReelSet& set) const override {
        for (int reel = 0; reel < _model.Reels(); ++reel)
            if (_model.MostOnShow(set, reel, _mystery) > 0) return true;
        return false;
    }
    std::optional<double> ChangedLinesWorth(const ReelSet& set) const override {
        const Symbol mystery = Symbol(std::countr_zero(_mystery.bits));
        return _pool.Mean([&](Symbol symbol) { return LinesWorth(_model, set.With(mystery, symbol)); });
    }

private:
    const MathModel& _model;
    SymbolSet _mystery;
    Weighted<Symbol> _pool;
};
const RuleFor<MysteryRule> mysteryRule("MysterySymbolEvaluation");

}  // namespace
}  // namespace Services
