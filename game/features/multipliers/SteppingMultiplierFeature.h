#pragma once

#include <memory>

#include "engine/object/Event.h"
#include "engine/scene/Component.h"
#include "game/free_spins/IFreeSpinsMultiplierFeature.h"

namespace Slots {

class FreeSpinBonus;
namespace SpinModel {
struct MultiplierResult;
struct SteppingMultiplier;
}  // namespace SpinModel

// Shows a multiplier that grows from one free spin to the next. The feature is active while a bonus is
// played.
class SteppingMultiplierFeature : public Engine::Component, public IFreeSpinsMultiplierFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    bool IsActive() const override { return _isActive; }
    void Activate() override;
    void Deactivate() override;
    Engine::Event<> Activated, Deactivated;

    std::string DescribeMultiplier() const override;
    // May be null.
    const std::shared_ptr<SpinModel::SteppingMultiplier>& Evaluation() const { return _evaluation; }
    // Sets the multiplier of a free spin when its reels have started.
    void SetMessage(const SpinModel::MultiplierResult& message);

private:
    std::shared_ptr<SpinModel::SteppingMultiplier> _evaluation;
    Engine::Ref<FreeSpinBonus> _multiplied;
    bool _isActive = false;
};

}  // namespace Slots
