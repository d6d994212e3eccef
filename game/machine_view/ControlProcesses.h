#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

// After a spin without a win, what the last one has won leaves the win panel.
class ResetWinPanelProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
    bool ReportsCompletion() const override { return false; }
};

// The player can spin again.
class ShowSpinButtonProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return true; }
    void Execute() override;
};

}  // namespace Slots
