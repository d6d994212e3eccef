/*
 * Waits for the given delay in a routine and then raises the event member that the caller chose.
 */
#include "game/effects/TransitionEventHelper.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(TransitionEventHelper, Engine::Component);

Engine::Routine TransitionEventHelper::FireAfter(float delay,
                                                 Engine::Event<> TransitionEventHelper::* event) {
    co_await Engine::Seconds(delay);
    (this->*event)();
}

}  // namespace Slots
