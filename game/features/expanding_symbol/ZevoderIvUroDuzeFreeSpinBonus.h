#pragma once

#include "game/free_spins/FreeSpinBonus.h"

namespace Slots {

class ZevoderIvUroDuzeFreeSpinBonusConfig : public FreeSpinBonusConfig {};

// Free spins that all pass through `RewardFeature`, where a symbol grows. A player in a hurry skips only
// their lines, and the win is counted once, when the feature has added its own.
class ZevoderIvUroDuzeFreeSpinBonus : public FreeSpinBonus {
public:
    void ForceNextSpin() override;
    void ForceBonusEnd() override { ForceNextSpin(); }
    FreeSpinBonusState GetFreeSpinBonusState() const override;
    void SetFeaturePayout(std::uint64_t /*amount*/) {}  // the total of each spin has it already

protected:
    void EnterEvaluating() override;
    void OnBigWinComplete() override { GoOn(FreeSpinStates::BigWin, LinesOrFeature()); }
    void EnterRetriggering() override { ChangeState(FreeSpinStates::RewardFeature); }
    void EnterRewardPaylines() override;
    void HandlePaylineCycleComplete() override;

private:
    FreeSpinStates LinesOrFeature() const;
};

}  // namespace Slots
