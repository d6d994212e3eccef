#pragma once

#include "game/free_spins/FreeSpinBonus.h"

namespace Slots {

class DozuzozuvFreeSpinBonusConfig : public FreeSpinBonusConfig {};

// Free spins that pause for a ride (`ExpandingReelsBonus`) whenever one of them shows the arrow. Their total
// includes the win of that ride as soon as the spin starts, so what the bars are told leaves it out.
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
