#pragma once

#include "game/reels/BaseManager.h"
#include "game/reels/IReelManager.h"

namespace Slots {

// The manager of reels that scroll, both of generated ones and of those in a scene.
class ScrollingReelManager : public BaseManager<IReel>, public IReelManager {
public:
    void Initialize() override { BaseManager::Initialize(); }
    void Initialize(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                    std::shared_ptr<Slots::ReelConfig> reelConfig,
                    std::shared_ptr<Slots::ReelWindowConfig> reelWindowConfig) override;
    void AddReel(IReel* child) override { AddChild(child); }
    void AddChild(IReel* child) override;
    void RemoveChild(IReel* child) override;
    const std::vector<Engine::Ref<IReel>>& Children() const override { return BaseManager::Children(); }
    Engine::SceneObject& Host() const override { return Component::Host(); }

    void SpinReels(float startDelay, float staggerDelay) override;
    bool Spinning() const override { return _spinning; }
    void AllowedToFinish(const std::vector<std::int32_t>& reelStops, float serverCallTime) override;
    void StopReels() override;

    const std::shared_ptr<SpinModel::WeightedReelSet>& CurrentReelSet() const override {
        return _currentReelSet;
    }
    void ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSetData,
                      bool applyRandomLocation) override;
    void ResetSymbolPresentation() override;
    bool AllReelsMatch() const override;

    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const override { return _reelConfig; }
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) override {
        _reelConfig = std::move(config);
    }

    // The reels stop moving when the object is disabled, so the spin would never end.
    void OnDisabled() override { _spinning = false; }

protected:
    IReelManagerOwner* _owner = nullptr;

private:
    Engine::Routine Spin(float startDelay);
    void FinishSpin();
    Engine::Routine StopEarly();     // in auto-spin all reels land together
    float AutoSpinStopTime() const;  // seconds from the result to the stop

    std::shared_ptr<Slots::ReelConfig> _reelConfig;
    std::shared_ptr<SpinModel::WeightedReelSet> _initialReelSet, _currentReelSet;
    Engine::RoutineHandle _earlyStop;
    float _staggerDelay = 0;
    bool _spinning = false;
};

}  // namespace Slots
