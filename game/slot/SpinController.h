#pragma once

#include <memory>

namespace Slots {

class SlotGame;
namespace SpinModel {
struct SpinResult;
}

// Answers the spin press, and gives each part of a spin's result to those who show it.
class SpinController {
public:
    explicit SpinController(SlotGame& slotGame) : _slotGame(slotGame) {}

    void SpinReels();  // while the reels spin: stops them, unless they keep the player in suspense
    void StopReels();

    // Of a base spin, or of one within a bonus: queues the bonuses that it has won, arms the features that
    // play in bonuses, and hands the symbols that it replaces to the reels.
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
