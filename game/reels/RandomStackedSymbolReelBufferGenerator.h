#pragma once

#include <memory>

#include "game/reels/ReelStripBufferGenerator.h"

namespace Slots {

namespace SpinModel {
struct WeightedIdentifier;
}

// Shows each run of a certain strip symbol as a stack of another symbol, which is chosen at random for every
// run.
class RandomStackedSymbolReelBufferGenerator : public ReelStripBufferGenerator {
public:
    using ReelStripBufferGenerator::ReelStripBufferGenerator;

    using Pool = std::vector<std::shared_ptr<SpinModel::WeightedIdentifier>>;
    void Initialize(Pool argWeightedIdentifiers, std::string argSymbolToReplace);

    std::string GetActualSymbolName(const std::string& symbolName) override;

private:
    std::string StackedName(const std::string& symbolName);

    Pool _stackSymbolPool;  // all are equally likely: the weights are ignored
    std::string _symbolToReplace;
    std::string _currentStackSymbol;  // empty if there is no current stack
};

}  // namespace Slots
