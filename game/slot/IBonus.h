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

// A bonus game of one machine: a component, built with the machine and started whenever a spin has won it.
//
// Two lines beside the class make it known; the machine includes configurations, never bonuses:
//
//     static const FeatureMappingAttribute<PickemBonusConfig, PickemBonus> mapping;
//     static const ClaimsBonus<PickemBonus> claim(BonusStep::Pickem, &SpinResult::PickemResult,
//                                                 &PickemBonus::SetMessage);
class IBonus : public IPausable {
public:
    Engine::Event<std::uint64_t> Ended;  // once for each start, with its total win in coins

    virtual std::int32_t Priority() const = 0;  // of those that a spin has won, the highest plays first

    // Once, while its object is still switched off.
    virtual void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                            std::shared_ptr<BaseMachineConfig> config) = 0;

    virtual void BonusStart() = 0;
    virtual void BonusEnd() = 0;  // called by its own last screen; it then raises `Ended`

    // Asked about every result, of base and bonus spins. Most answer false, and are queued by their claim.
    virtual bool ShouldActivate(const std::shared_ptr<SpinModel::SpinResult>& argSpinResult) = 0;
};

}  // namespace Slots
