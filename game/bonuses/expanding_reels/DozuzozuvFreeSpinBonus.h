#pragma once

#include "game/free_spins/FreeSpinBonus.h"

namespace Slots {

class DozuzozuvFreeSpinBonusConfig : public FreeSpinBonusConfig {};

// Free spins that make way for a ride whenever one of them shows the arrow. What the ride wins is in their
// total from the start of that spin, but the bars must not know yet.
class DozuzozuvFreeSpinBonus : public FreeSpinBonus {
public:
    void Resume() override;
    void ForceNextSpin() override;
    FreeSpinBonusState GetFreeSpinBonusState() const override;

protected:
    ReelsResultType GetReelsResultPayoutType() const override;
    void EvaluatingFinished() override;
    void EndDialogDisplayed() override;
    void OnFreeSpinsEndDialogClosed() override;

private:
    bool _pausedForDozuzozuvRespin = false;
};

}  // namespace Slots
