/*
 * Plays one animation of a symbol from a first to a last state, then sets a flag that can be
 * polled and calls an optional callback.
 */
#include "game/reels/cascading/CascadingSymbolPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(CascadingSymbolPresentation, PaylineSymbolPresentation);

Engine::Routine CascadingSymbolPresentation::Play(const char* first, const char* last) {
    _isAnimationComplete = false;
    _animator->Play(first, 0);
    // Waits a frame before the first test, as the animator may still report its former state.
    do co_await Engine::NextFrame();
    while (!_animator->CurrentState().IsName(last));
    _isAnimationComplete = true;
    if (OnAnimationComplete) OnAnimationComplete(this);
}

// Looks the animator up itself, because `_animator` may not be filled before OnEnabled.
void CascadingSymbolPresentation::CheckContent() {
    const auto* animator = Get<Engine::Animator>();
    for (const char* state : {"Destroy", "Destroyed", "Show", "Idle"})
        if (!animator || !animator->HasState(state))
            throw std::runtime_error(std::string("its animator needs the state ") + state);
}

}  // namespace Slots
