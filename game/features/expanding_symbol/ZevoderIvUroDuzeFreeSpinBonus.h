#pragma once

#include "game/free_spins/FreeSpinBonus.h"

namespace Slots {

class ZevoderIvUroDuzeFreeSpinBonusConfig : public FreeSpinBonusConfig {};

// Free spins that all pass through `RewardFeature`, where a symbol may grow. Skipping ends only the display
// of their lines. A spin's win is counted once, together with that of the feature, and a big one is
// celebrated when both are known.
class ZevoderIvUroDuzeFreeSpinBonus : public FreeSpinBonus {
public:
    void ForceNextSpin() override;
    void ForceBonusEnd() override { ForceNextSpin(); }
    FreeSpinBonusState GetFreeSpinBonusState() const override;
    void SetFeaturePayout(std::uint64_t /*amount*/) {}  // the total of each spin already includes it

protected:
    void EnterRetriggering() override { ChangeState(LinesOrNext()); }
    FreeSpinStates LinesOrNext() const override;
    void EnterRewardPaylines() override;
    void HandlePaylineCycleComplete() override;
    void EnterRewardFeature() override;
    void OnBigWinComplete() override { GoOn(FreeSpinStates::BigWin, FreeSpinStates::EvaluatingFinished); }
};

}  // namespace Slots
