#include "services/backend/spins/Rule.h"

namespace Services {
namespace {

// Symbols that are as high as the window and cover several reels. The strip of the first reel has runs of
// equal symbols, and stops only where one begins. Its neighbours repeat its strip and its stop.
class LargeSymbolsRule : public Rule {
public:
    explicit LargeSymbolsRule(const RuleSetup& setup)
        : _source(setup.ReelIn("sourceReelIndex")), _copies(setup.ReelsIn("destinationReelIndices")) {
        const int rows = setup.model.heights[_source];
        for (const ReelSet& set : setup.model.reelSets) {
            for (const int reel : _copies)
                Require(set.strips[reel] == set.strips[_source] && setup.model.heights[reel] == rows,
                        "the reels of a large symbol need the same strip and height");
            const auto shares = set.StopShares(_source);
            for (int stop = 0; stop < std::ssize(shares); ++stop)
                for (int row = 1; shares[stop] > 0 && row < rows; ++row)
                    Require(set.At(_source, stop, row) == set.At(_source, stop, 0),
                            set.name + " can stop within a large symbol");
        }
    }

    void OnWindow(SpinResult& spin, Play&) const override {
        for (const int reel : _copies) spin.Land(reel, spin.stops[_source]);
    }
    bool ChangesCount(SymbolSet) const override { return true; }

private:
    int _source;
    std::vector<int> _copies;
};
const RuleFor<LargeSymbolsRule> largeSymbolsRule("CopyReelWindowsEvaluation");

}  // namespace
}  // namespace Services
