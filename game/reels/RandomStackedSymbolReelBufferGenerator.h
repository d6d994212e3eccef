#pragma once

#include <memory>

#include "game/reels/ReelStripBufferGenerator.h"

namespace Slots {

namespace SpinModel {
struct WeightedIdentifier;
}

// Shows a run of one strip symbol as a stack of another one, which is drawn for each run.
class RandomStackedSymbolReelBufferGenerator : public ReelStripBufferGenerator {
public:
    using ReelStripBufferGenerator::ReelStripBufferGenerator;

    using Pool = std::vector<std::shared_ptr<SpinModel::WeightedIdentifier>>;
    void Initialize(Pool argWeightedIdentifiers, std::string argSymbolToReplace);

    std::string GetActualSymbolName(const std::string& symbolName) override;

private:
    std::string StackedName(const std::string& symbolName);

    Pool _stackSymbolPool;  // their weights don't count
    std::string _symbolToReplace;
    std::string _currentStackSymbol;  // empty: no stack has begun
};

}  // namespace Slots
