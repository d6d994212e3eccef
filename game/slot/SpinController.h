#pragma once

#include <memory>

namespace Slots {

class SlotGame;
namespace SpinModel {
struct SpinResult;
}

// Reacts to the spin button, and passes each part of a spin's result to the components that show it.
class SpinController {
public:
    explicit SpinController(SlotGame& slotGame) : _slotGame(slotGame) {}

    void SpinReels();  // if they spin already, stops them, except during anticipation
    void StopReels();

    // Takes the result of a base spin or of a spin within a bonus. Queues the bonuses that it has won,
    // prepares the features that play within bonuses, and tells the reels which symbols to replace.
    void InterpretSpinResult(const std::shared_ptr<SpinModel::SpinResult>& spinResult);
    void ReceivedMessage(const std::shared_ptr<SpinModel::SpinResult>& spinResult) {
        InterpretSpinResult(spinResult);
    }

    void ActivateBonuses(const std::shared_ptr<SpinModel::SpinResult>& spinResult);
    void ActivateFeatures(const SpinModel::SpinResult& spinResult);
    void ApplySpinAdjustements(const SpinModel::SpinResult& spinResult);

private:
    SlotGame& _slotGame;
};

}  // namespace Slots
