#pragma once

#include <cstdint>

#include "game/free_spins/FreeSpinsInPlay.h"
#include "game/free_spins/IFreeSpinsMultiplierFeature.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/slot/SlotGame.h"

namespace Slots {

class CrazyMultiplierFeatureConfig : public BaseMachineConfig {};

// The spin service multiplies the win of each free spin by a random number. This feature shows that number,
// from the moment when the reels know their stops until they start again.
class CrazyMultiplierFeature : public Engine::Component, public IFreeSpinsMultiplierFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    bool IsActive() const override { return _isActive; }
    void Activate() override;
    void Deactivate() override;
    Engine::Event<> Activated, Deactivated;

    std::string DescribeMultiplier() const override;
    std::uint32_t HighestMultiplier() const override { return _highestMultiplier; }  // at least 1
    std::shared_ptr<SpinModel::MultiplierResult> Message;  // of the current spin; may be null

private:
    void FreeSpinStateEntered(FreeSpinStates state);
    void BuildMessage();

    bool _isActive = false;
    std::uint32_t _highestMultiplier = 1;
    FreeSpinsInPlay _freeSpins;
};

}  // namespace Slots
