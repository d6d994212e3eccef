/*
 * Flashes the frame and lets the caller wait for the end. `PlayAwardAnimation` sets a trigger and
 * a flag, and the listener from `OnEnabled` clears the flag when the animator leaves the flashing
 * state.
 */
#include "game/features/symbol_jackpots/SymbolTriggeredJackpotReelOverlay.h"

#include "engine/object/Described.h"
#include "game/core/events/AnimatorStates.h"

namespace Slots {

using Engine::Component;
DESCRIBED(SymbolTriggeredJackpotReelOverlay, Component);

void SymbolTriggeredJackpotReelOverlay::CheckContent() { RequireStateExit(*_animator, "Active"); }

void SymbolTriggeredJackpotReelOverlay::OnEnabled() {
    HearStateExits(*_animator, this, [this](const Engine::StateInfo& state) {
        // Leaving "Active" is how a flash begins, so only the exit from another state ends the
        // wait.
        if (!state.IsName("Base Layer.Active")) isAnimating = false;
    });
    _animator->SetTrigger("Active");
}
void SymbolTriggeredJackpotReelOverlay::OnDisabled() {
    if (_animator) StopHearingStates(*_animator, this);
    // No state exit is heard after this, so a routine that still waits needs the flag cleared
    // here.
    isAnimating = false;
}

// Returns at once if the animator has no trigger for this symbol.
Engine::Routine SymbolTriggeredJackpotReelOverlay::PlayAwardAnimation(std::string symbolName) {
    if (!Host().IsActiveInHierarchy() || !_animator->HasParameter(symbolName)) co_return;
    _animator->SetTrigger(symbolName);
    isAnimating = true;
    while (isAnimating) co_await Engine::NextFrame();
}

}  // namespace Slots
