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

// While it is active, some reels show nothing but one symbol. Whoever uses it says which, and activates it.
class StackedReelsFeature : public Engine::Component, public IFeature {
public:
    std::shared_ptr<SpinModel::StackedReelResult> Message;
    // Both hold until it is deactivated.
    bool RefreshReelWindowOnActivation = false;  // they show it at once, and not only when they spin
    bool LockReelOnActivation = false;

    bool IsActive() const override { return _isActive; }
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void Activate() override;    // once more, it adds reels
    void Deactivate() override;  // all are as they were before the first activation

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
