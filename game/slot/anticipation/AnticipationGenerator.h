#pragma once

#include <memory>

namespace Slots {

class SlotGame;
namespace SpinModel {
struct WeightedReelSet;
}

// Creates the anticipation controllers that a machine's configuration asks for. A machine without an
// anticipation manager gets none.
class AnticipationGenerator {
public:
    AnticipationGenerator(SlotGame& slotGame, std::shared_ptr<SpinModel::WeightedReelSet> reelSet)
        : _slotGame(slotGame), _reelSet(std::move(reelSet)) {}

    void Generate();

private:
    SlotGame& _slotGame;
    std::shared_ptr<SpinModel::WeightedReelSet> _reelSet;
};

}  // namespace Slots
