#pragma once

#include <set>

#include "engine/scene/Component.h"
#include "game/reels/IReelManager.h"

namespace Slots {

class CascadingReel;
class CascadingReelWindowConfig;

// The positions of one reel and of its cells, from top to bottom.
struct CascadingReelWindowReelDesc {
    Engine::Ref<Engine::SceneObject> ReelPlaceholder;
    std::vector<Engine::Ref<Engine::SceneObject>> SymbolPlaceholderPositionList;
};
BOOST_DESCRIBE_STRUCT(CascadingReelWindowReelDesc, (), (ReelPlaceholder, SymbolPlaceholderPositionList))

// Reels that do not scroll. In a spin, all symbols fall out of the window, and others fall into it. Each
// following step of a cascade destroys the winning symbols, and then moves the others down. This manager
// starts the reels and waits for them, but raises no events for single reels.
class CascadingReelManager : public Engine::Component, public IReelManager {
public:
    using Cells = std::vector<std::vector<int>>;  // the rows of each reel

    // ---- For `CascadingReelGenerator` ----
    void Initialize(IReelManagerOwner& owner, std::shared_ptr<SpinModel::WeightedReelSet> reelSet,
                    std::shared_ptr<CascadingReelWindowConfig> config,
                    const std::vector<CascadingReel*>& reels);
    void Initialize(IReelManagerOwner&, std::shared_ptr<SpinModel::WeightedReelSet>,
                    std::shared_ptr<Slots::ReelConfig>, std::shared_ptr<Slots::ReelWindowConfig>) override {}
    Engine::SceneObject& GetReelPlaceholder(std::size_t idxReel) const;
    Engine::SceneObject& GetSymbolPlaceholder(std::size_t idxReel, std::size_t idxRow) const;
    void AddReel(IReel* child) override { _children.emplace_back(child); }
    void RemoveChild(IReel* child) override;

    Engine::SceneObject& Host() const override { return Component::Host(); }
    const std::vector<Engine::Ref<IReel>>& Children() const override { return _children; }
    const std::shared_ptr<Slots::ReelConfig>& ReelConfig() const override { return _reelConfig; }
    void SetReelConfig(std::shared_ptr<Slots::ReelConfig> config) override {
        _reelConfig = std::move(config);
    }

    // ---- A spin: all reels start at the same time ----
    void SpinReels(float, float) override;
    bool Spinning() const override { return _spinning; }
    bool ReadyToStop() const { return _readyToStop; }
    void AllowedToFinish(const std::vector<std::int32_t>& reelStops, float) override {
        _reelStops = reelStops;
    }
    void StopReels() override;

    // ---- A cascade: the next step may only start after the previous one has ended ----
    void CascadeDestroy(Cells symbolsToRemove) {
        StartRoutine(SeqCascadeDestroy(std::move(symbolsToRemove)));
    }
    void CascadeShift() { StartRoutine(SeqCascadeShift()); }
    bool IsCascading() const { return _isCascading; }

    // ---- Symbols ----
    const std::shared_ptr<SpinModel::WeightedReelSet>& CurrentReelSet() const override {
        return _currentReelSet;
    }
    void ApplyReelSet(std::shared_ptr<SpinModel::WeightedReelSet> reelSetData,
                      bool applyRandomLocation) override;
    void ApplyReelWindow(const ReelWindow& reelWindow,
                         const std::vector<std::uint32_t>& argReelstripLocations) override;
    void PlaceBigSymbol(std::int32_t reelIdx, Symbol* symbol);  // covers as many reels as the symbol is wide
    void ResetSymbolPresentation() override;
    bool AllReelsMatch() const override { return false; }

    // ---- For reels and cells ----
    Symbol* GetSymbolInstance(const std::string& nameSymbol) const;
    void ReleaseSymbolInstance(Symbol* instSymbol) const;
    float FallSpeedMultiplier() const;
    void PlaySymbolFallAudio();
    void OnChildAnimationBegun(const CascadingReel& reel) { animatingChildren.insert(&reel); }
    void OnChildAnimationCompleted(const CascadingReel& reel);
    bool IsChildrenAnimationInProgess() const { return !animatingChildren.empty(); }

protected:
    virtual void OnChildrenAnimationCompleted() {}

private:
    Engine::Routine SeqSpin();
    Engine::Routine SeqCascadeDestroy(Cells symbolsToRemove);
    Engine::Routine SeqCascadeShift();
    Engine::Routine AllAtRest();
    float AutoSpinWait(double secondsSinceStart) const;
    void ResetSymbalFallAudio() const;
    std::string FallSound() const;
    CascadingReel& Reel(std::size_t index) const;

    std::vector<CascadingReelWindowReelDesc> ReelPlaceholderList;
    AUTHORED(CascadingReelManager, ReelPlaceholderList)

    IReelManagerOwner* _owner = nullptr;
    std::vector<Engine::Ref<IReel>> _children;
    std::shared_ptr<CascadingReelWindowConfig> reelWindowConfig;
    std::shared_ptr<Slots::ReelConfig> _reelConfig;
    std::shared_ptr<SpinModel::WeightedReelSet> _currentReelSet;
    std::optional<std::vector<std::int32_t>> _reelStops;
    bool _spinning = false, _readyToStop = false, _isCascading = false;
    double _nextFallSound = 0;
    std::set<const CascadingReel*> animatingChildren;
};

}  // namespace Slots
