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

// A reel feature of a machine: a component that listens to the machine, and activates and deactivates itself.
// One line beside the class registers it:
//
//     static const FeatureMappingAttribute<ExpandingWildsFeatureConfig, ExpandingWildsFeature> mapping;
class IFeature {
public:
    virtual ~IFeature() = default;

    virtual bool IsActive() const = 0;

    // Called once, after `OnCreated` and `OnEnabled`. Reels and bonuses exist by then.
    virtual void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                            std::shared_ptr<BaseMachineConfig> config) = 0;

    virtual void Activate() = 0;
    virtual void Deactivate() = 0;

    // ---- Within a bonus (after a paid spin, features take part as an `IPostSpinProcess`) ----

    // Asked after each spin of a bonus. The event shows what the feature has to show; null if that is
    // nothing.
    virtual std::shared_ptr<PostSpinEvent> MakeSpinEvent() { return nullptr; }
};

// A feature that adds a win of its own after the spin.
class IPostSpinPayoutFeature : public IFeature {
public:
    virtual bool IsTriggered() const = 0;
    virtual std::int64_t DefaultPayout() const = 0;  // what the spin pays without the feature
    virtual std::int64_t Payout() const = 0;
    virtual bool IsPlayingPresentation() const = 0;
    virtual bool IsProcessed() const = 0;  // true when the feature's win is known

    // Runs `payoutAction` as soon as the win is known.
    virtual void UpdateFeaturePayout(std::function<void()> payoutAction) = 0;
    // Runs `finishAction` when everything has been shown.
    virtual void PayoutComplete(std::function<void()> finishAction) = 0;
};

}  // namespace Slots
