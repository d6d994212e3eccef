#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

// The step after a spin that notices that the player can't pay for the next one. It only counts and reports
// that; the press that fails brings the prompt.
class InsufficientFundsPostSpinEvent : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;

private:
    Engine::Routine CompleteAfter(float seconds);
};

}  // namespace Slots
