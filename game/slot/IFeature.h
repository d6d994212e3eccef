#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace Slots {

class BaseMachineConfig;
class PostSpinEvent;
class SlotGame;
namespace SpinModel {
struct MathModel;
}

// A reel feature of one machine: a component that listens to the machine and switches itself on and off. One
// line beside the class makes it known:
//
//     static const FeatureMappingAttribute<ExpandingWildsFeatureConfig, ExpandingWildsFeature> mapping;
class IFeature {
public:
    virtual ~IFeature() = default;

    virtual bool IsActive() const = 0;

    // Once, after its first hooks: its object is switched on. Reels and bonuses are there already.
    virtual void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                            std::shared_ptr<BaseMachineConfig> config) = 0;

    virtual void Activate() = 0;
    virtual void Deactivate() = 0;

    // ---- Within a bonus. After a paid spin it takes part as an `IPostSpinProcess` ----

    // Asked after each spin of a bonus: what it has to show, in the view's queue of events. Or none.
    virtual std::shared_ptr<PostSpinEvent> MakeSpinEvent() { return nullptr; }
    // True: the queue does not let the bonus go on. The feature does, when it has shown what it has.
    virtual bool HoldsBonus() const { return false; }
};

// A feature that adds a win of its own after the spin.
class IPostSpinPayoutFeature : public IFeature {
public:
    virtual bool IsTriggered() const = 0;
    virtual std::int64_t DefaultPayout() const = 0;  // what the spin pays without it
    virtual std::int64_t Payout() const = 0;
    virtual bool IsPlayingPresentation() const = 0;
    bool HoldsBonus() const override { return IsPlayingPresentation(); }
    virtual bool IsProcessed() const = 0;  // its win is known

    virtual void UpdateFeaturePayout(std::function<void()> payoutAction) = 0;  // called once it is known
    virtual void PayoutComplete(std::function<void()> finishAction) = 0;       // called once all is shown
};

}  // namespace Slots
