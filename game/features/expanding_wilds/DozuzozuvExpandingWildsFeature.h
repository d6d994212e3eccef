#pragma once

#include "game/features/expanding_wilds/TallWildsFeature.h"
#include "game/reels/BaseMachineConfig.h"

namespace Slots {

class DozuzozuvExpandingWildsFeatureConfig : public BaseMachineConfig {
public:
    std::int32_t TimeToWaitAfterWildIsRevealed = 1;  // seconds; only for a wild with an arrow
    bool ExpandIfPaylinesRequired = false;
    std::vector<std::string> TallWildPrefabName;  // by reel

    std::string GetTallWildPrefabName(std::uint32_t reelIndex) const {
        return TallWildNameOf(TallWildPrefabName, reelIndex);
    }
    AUTHORED(DozuzozuvExpandingWildsFeatureConfig, TimeToWaitAfterWildIsRevealed, ExpandIfPaylinesRequired,
             TallWildPrefabName)
};

// A stack of wilds that is at least partly visible moves to the middle of its reel and opens its door. Behind
// the door there may be an arrow, or the multiplier of the floor.
class DozuzozuvExpandingWildsFeature : public TallWildsFeature {
public:
    // Throws for a machine with a reel that makes no large symbols.
    void Initialize(SlotGame& slotGame, std::shared_ptr<SpinModel::MathModel> mathModel,
                    std::shared_ptr<BaseMachineConfig> config) override;

    bool ShouldExecute() const override;
    void Execute() override;
    std::shared_ptr<PostSpinEvent> MakeSpinEvent() override;

private:
    void FreeSpinStateEntered(FreeSpinStates state);
    void StartWildTallSequence(IReel& reel);
    void OnWildSymbolExpanded() const;
    void OnWildAnimationDone(Symbol& wild);
    Engine::Routine WaitAfterRevealingWild();
    void Complete();

    std::shared_ptr<DozuzozuvExpandingWildsFeatureConfig> Config;
};

void PlayElevatorSound(const char* suffix);

}  // namespace Slots
