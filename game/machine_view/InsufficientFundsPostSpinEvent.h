#pragma once

#include "engine/scene/Component.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

// A step after a spin for a player who can't pay for the next one. It only counts and reports this; the
// prompt appears when the spin button is pressed.
class InsufficientFundsPostSpinEvent : public Engine::Component, public IPostSpinProcess {
public:
    bool ShouldExecute() const override;
    void Execute() override;

    // Tells the analytics, which offer a video if nothing else keeps the player afloat.
    static void Report();

private:
    Engine::Routine ReportSoon();
};

}  // namespace Slots
