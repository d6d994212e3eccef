#pragma once

#include <cstdint>
#include <memory>

#include "engine/object/Event.h"
#include "game/slot/IPausable.h"

namespace Slots {

class BaseMachineConfig;
class SlotGame;
namespace SpinModel {
struct MathModel;
struct SpinResult;
}  // namespace SpinModel

// A bonus game of a machine: a component that is built with the machine, and started whenever a spin has won
// it.
//
// Two lines beside the class register it, so that the machine does not have to include any bonus:
//
//     static const FeatureMappingAttribute<PickemBonusConfig, PickemBonus> mapping;
//     static const ClaimsBonus<PickemBonus> claim(BonusStep::Pickem, &SpinResult::PickemResult,
//                                                 &PickemBonus::SetMessage);
class IBonus : public IPausable {
public:
    Engine::Event<std::uint64_t> Ended;  // raised once for each start, with the bonus's total win in coins

    virtual std::int32_t Priority() const = 0;  // if a spin wins several bonuses, the highest plays first

    // Called once, while the bonus's scene object is still inactive.
    virtual void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                            std::shared_ptr<BaseMachineConfig> config) = 0;

    virtual void BonusStart() = 0;
    virtual void BonusEnd() = 0;  // called by the bonus's own last screen; raises `Ended`

    // Asked about every result, of base and bonus spins. Most bonuses return false, because their claim (see
    // ResultClaims.h) queues them.
    virtual bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) = 0;
};

}  // namespace Slots
