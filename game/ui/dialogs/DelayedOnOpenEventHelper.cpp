/*
 * Waits in a routine for the given number of seconds, then fires the event once.
 */
#include "game/ui/dialogs/DelayedOnOpenEventHelper.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(DelayedOnOpenEventHelper, Engine::Component);

Engine::Routine DelayedOnOpenEventHelper::FireAfter(float delay) {
    co_await Engine::Seconds(delay);
    _delayedEvent();
}

}  // namespace Slots
