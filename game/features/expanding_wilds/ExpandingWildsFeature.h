#pragma once

#include <optional>

#include "game/features/expanding_wilds/TallWildsFeature.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class ExpandingWildsFeatureConfig : public BaseMachineConfig {
public:
    bool ActivateOnInitialize() const { return _activateOnInitialize; }  // else only in free spins
    bool ExpandIfPaylinesRequired() const {
        return _expandIfPaylinesRequired;
    }  // only wilds that help to win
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

// A wild that lands grows over its reel, and three side by side become one. A reel that brings its wilds as
// stacks is then locked for the rest of the free spins. As a step after a spin it is over when all have
// grown.
class ExpandingWildsFeature : public TallWildsFeature {
public:
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;
    void Deactivate() override;

    bool ShouldExecute() const override { return IsExpanding() || HasUncoveredReels(Message); }
    void Execute() override;

    ExpandingWildsMessage Message;  // of the spin in play

    // Adds the reels whose wilds one winning line needs. Rows and reels come in the order of its reading.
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
