#pragma once

#include <optional>

#include "game/features/expanding_wilds/TallWildsFeature.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class ExpandingWildsFeatureConfig : public BaseMachineConfig {
public:
    // If false, the feature is only active in free spins.
    bool ActivateOnInitialize() const { return _activateOnInitialize; }
    // If true, only wilds that are part of a win grow.
    bool ExpandIfPaylinesRequired() const { return _expandIfPaylinesRequired; }
    bool SupportsMegaWild() const { return _supportsMegaWild; }
    std::string MegaWildTemplateName() const {
        return _megaWildTemplateName.empty() ? "WILD_MEGA" : _megaWildTemplateName;
    }
    const std::vector<std::string>& TallWildTemplateName() const { return _tallWildTemplateName; }
    std::string GetTallWildTemplateName(std::uint32_t reelIndex) const {
        return TallWildNameOf(_tallWildTemplateName, reelIndex);
    }

private:
    bool _activateOnInitialize = false, _expandIfPaylinesRequired = false, _supportsMegaWild = false;
    std::string _megaWildTemplateName;
    std::vector<std::string> _tallWildTemplateName;
    AUTHORED(ExpandingWildsFeatureConfig, _activateOnInitialize, _expandIfPaylinesRequired, _supportsMegaWild,
             _megaWildTemplateName, _tallWildTemplateName)
};

// A wild that lands grows over its reel, and three of them side by side become a single one. In free spins a
// reel with stacked wilds is locked until the free spins end. As a step after a spin, the feature is finished
// when all wilds have grown.
class ExpandingWildsFeature : public TallWildsFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void Deactivate() override;

    bool ShouldExecute() const override { return IsExpanding() || HasUncoveredReels(Message); }
    void Execute() override;

    ExpandingWildsMessage Message;  // for the current spin

    // Adds the reels whose wilds are needed for one winning line. Rows and reels are in the order in which
    // the line is read.
    void GetExpandingWildReels(const std::vector<std::optional<int>>& paylineWindowPositions,
                               std::uint32_t paylineSymbolCount,
                               const std::vector<Engine::Ref<IReel>>& reelList, bool isLeftToRightEval);

private:
    void HandleReelsStarted() override;
    void HandleBonusEnded() override;
    void HandleReelsStopped();
    void DetermineExpandingWilds();
    void DetermineExpandingWildsUsingPaylines();
    Engine::Routine WaitForOverlay();

    void StartExpandingWildsSequence();
    void StartWildReelExpansionCombination();
    void StartWildTallSequence(IReel& reel);
    void OnWildExpanded(Symbol& wild);

    std::shared_ptr<ExpandingWildsFeatureConfig> Config;
    Engine::RoutineHandle _waitingRoutine;
};

}  // namespace Slots
