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

// Shows the multiplier of free spins that grows from one to the next. It is active while a bonus is played.
class SteppingMultiplierFeature : public Engine::Component, public IFreeSpinsMultiplierFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    bool IsActive() const override { return _isActive; }
    void Activate() override;
    void Deactivate() override;
    Engine::Event<> Activated, Deactivated;

    std::string DescribeMultiplier() const override;
    const std::shared_ptr<SpinModel::SteppingMultiplier>& Evaluation() const {
        return _evaluation;
    }  // or none
    void SetMessage(
        const SpinModel::MultiplierResult& message);  // of the free spin whose reels have begun to turn

private:
    std::shared_ptr<SpinModel::SteppingMultiplier> _evaluation;
    Engine::Ref<FreeSpinBonus> _multiplied;
    bool _isActive = false;
};

}  // namespace Slots
