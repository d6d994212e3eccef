#include <algorithm>

#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

struct FullReelWildsRecord : RuleRecord {
    CellSet standing;  // wild reels that no win has touched yet
    CellSet latest;    // wild reels of the step before
};

// A reel whose symbols all vanish in a cascade becomes wild, unless it was wild in the step before. It stays
// until a win uses it, and then goes as a whole. The client does the same by itself, so the reply does not
// have to say it.
class FullReelWildsRule : public Rule {
public:
    explicit FullReelWildsRule(const RuleSetup& setup) : _wild(setup.model.SymbolNamed("WILD")) {
        Require(std::ranges::count(setup.model.heights, 3) == setup.model.Reels(),
                "full-reel wilds need three rows");
    }

    void OnCleared(SpinResult& spin, Clearing& clearing, Play& play) const override {
        auto& wilds = spin.records.Keep<FullReelWildsRecord>();
        CellSet placed;
        for (int reel = 0; reel < spin.model->Reels(); ++reel) {
            if (clearing.gone.OnReel(reel).IsEmpty()) continue;
            const CellSet whole = spin.model->WholeReel(reel);
            const bool isLatest = wilds.latest.Has({reel, 0});
            if (wilds.standing.Has({reel, 0})) {
                clearing.gone.Add(whole);
                wilds.standing.Remove(whole);
                play.Note(spin, "WildWinsLater", !isLatest);
            }
            if (!isLatest && clearing.gone.OnReel(reel) == whole) placed.Add(whole);
        }
        for (const Cell cell : placed) clearing.window[cell.reel][cell.row] = _wild;
        clearing.gone.Remove(placed);
        wilds.standing.Add(placed);
        wilds.latest = placed;

        play.Note(spin, "ReelWild", placed.Count() / 3);
        play.Note(spin, "WideWild", placed.Has({1, 0}) ? placed.Has({0, 0}) + placed.Has({2, 0}) : 0);
    }

    void AfterLines(SpinResult& spin, Play& play) const override {
        const auto* wilds = spin.records.Find<FullReelWildsRecord>();
        play.Note(spin, "WildStands", wilds && !wilds->standing.IsEmpty());
    }

private:
    Symbol _wild;
};
const RuleFor<FullReelWildsRule> fullReelWildsRule("CascadingPaylineEvaluation", "stackWildsOnClearedReels");

}  // namespace
}  // namespace Services
