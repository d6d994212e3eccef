#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/reels/BaseMachineConfig.h"
#include "game/reels/IReelManager.h"
#include "game/slot/IFeature.h"

namespace Slots {

class IReelBufferGenerator;
namespace SpinModel {
struct StackedReelResult;
}

class StackedReelsFeaturesConfig : public BaseMachineConfig {};

// Fills some reels with a single symbol while it is active. The caller sets the symbol and the reels in
// `Message`, and then activates the feature.
class StackedReelsFeature : public Engine::Component, public IFeature {
public:
    std::shared_ptr<SpinModel::StackedReelResult> Message;
    // Both settings apply until the deactivation. With the first one the visible symbols change at the
    // activation, and not only with the next spin.
    bool RefreshReelWindowOnActivation = false;
    bool LockReelOnActivation = false;

    bool IsActive() const override { return _isActive; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void Activate() override;    // may be called again to add reels
    void Deactivate() override;  // restores all reels to their state before the first activation

private:
    struct ReelConfiguration {
        std::shared_ptr<IReelBufferGenerator> generator;
        std::uint32_t stripLocation;
    };
    void CacheReelConfiguration();

    Engine::Ref<SlotGame> _slotGame;
    std::vector<ReelConfiguration> CachedReelConfigurations;  // by reel
    ReelWindow _keptWindow;
    bool _isActive = false;
};

}  // namespace Slots
