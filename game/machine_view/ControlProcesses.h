#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

// Clears the win panel after a spin without a win.
class ResetWinPanelProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;
    bool ReportsCompletion() const override { return false; }
};

// Lets the player spin again.
class ShowSpinButtonProcess : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override { return true; }
    void Execute() override;
};

}  // namespace Slots
