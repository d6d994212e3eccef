/*
 * Turns a drawn pattern of cells wild when a spin uses one named reel set, and leaves other spins
 * as they are. The constructor reads the patterns from the setup into sets of cells, so that
 * OnWindow only has to draw twice and take out the cells that are wild already. ChangesPay names
 * the same reel set, and has to stay in step with the test in OnWindow.
 */
#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

// On a certain reel set, a pattern of cells turns wild. A pool is drawn, and then one of its patterns. Cells
// that were already wild are not sent as replacements.
class RandomWildsRule : public Rule {
public:
    explicit RandomWildsRule(const RuleSetup& setup)
        : _model(setup.model),
          _set(_model.ReelSetNamed(setup.Text("triggerReelSetName"))),
          _wild(_model.SymbolNamed("WILD")),
          _pools(setup["pools"], [this](const boost::json::object& pool) {
              return Patterns(pool.at("value"), [this](const auto& pattern) { return CellsOf(pattern); });
          }) {
        Require(!_model.betInterval, "covered symbols keep their names: it needs lines");
        for (int reel = 0; reel < _model.Reels(); ++reel)
            Require(_model.MostOnShow(_set, reel, _model.specials) == 0,
                    "its wilds would cover a scatter, or stand into a bonus");
    }

    void OnWindow(SpinResult& spin, Play& play) const override {
        // Compares addresses, so a copy of the reel set with equal strips would not count.
        if (spin.reelSet != &_set) return;
        CellSet cells = _pools.Draw(play.chance).Draw(play.chance);
        cells.Remove(spin.CellsWith(_model.wilds));
        spin.Replace(cells, _wild);
        play.Note(spin, "Squall", cells.Count());
    }

    bool ChangesPay(const ReelSet& set) const override { return &set == &_set; }

private:
    using Patterns = Weighted<CellSet>;

    // Entries go by reel, with null for a reel without wilds, and their keys are row numbers as
    // text. If the entry at index 1 has the keys "0" and "2", the cells are rows 0 and 2 of reel
    // 1.
    CellSet CellsOf(const boost::json::object& pattern) const {
        const auto& reels = pattern.at("replacements").as_array();
        Require(std::ssize(reels) == _model.Reels(), "a pattern has an entry for every reel");
        CellSet cells;
        for (int reel = 0; reel < _model.Reels(); ++reel) {
            if (reels[reel].is_null()) continue;
            for (const auto& [key, symbol] : reels[reel].as_object()) {
                const int row = std::stoi(key);
                Require(row >= 0 && row < _model.heights[reel] && symbol == "WILD",
                        "a pattern has wilds only, within the window");
                cells.Add({reel, row});
            }
        }
        return cells;
    }

    // Has to be declared first, because the initialisers of the members below read it.
    const MathModel& _model;
    const ReelSet& _set;
    Symbol _wild;
    Weighted<Patterns> _pools;
};
const RuleFor<RandomWildsRule> randomWildsRule("VezIzevodEvaluation");

}  // namespace
}  // namespace Services
