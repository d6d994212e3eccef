#pragma once

#include "game/free_spins/FreeSpinStartAnimation.h"

namespace Slots {

class SymbolCoverPresentation;

// Covers the symbols of the base game step by step, from the upper right corner to the lower left one.
class ReelWindowSwapStartAnimation : public FreeSpinStartAnimation {
public:
    void Animate() override { StartRoutine(InternalAnimate()); }

protected:
    virtual void Cover(SymbolCoverPresentation& symbol);

private:
    Engine::Routine InternalAnimate();

    float _animationEndDelay = 0;  // seconds after each step
    AUTHORED(ReelWindowSwapStartAnimation, _animationEndDelay)
};

}  // namespace Slots
