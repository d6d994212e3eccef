#pragma once

#include "game/slot/paylines/PaylineControllerBase.h"

namespace Slots {

// Shows lines in the same way as a machine without a controller. Cascading machines use it for the lines of
// each step.
class PaylineControllerLines : public PaylineControllerBase {
public:
    void Initialize(SlotGame* argSlotGame, float argDefaultCycleTime) override;
    void SetupPaylines(const PaylineResultList& argPaylineResults) override;
    Engine::Routine ShowAllPaylines(PaylineResultList argPaylineResults) override;
    Engine::Routine ShowPaylineWins(bool argLoop) override;
    Engine::Routine ShowAllPaylineWins(bool argLoop) override;
    void Skip() override;
    void Reset() override;

    void Pause() override {}
    void Resume() override {}
    bool IsPaused() const override { return false; }
};

}  // namespace Slots
