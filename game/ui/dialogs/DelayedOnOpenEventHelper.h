#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// Calls what content has bound to it, with a delay after a dialog or page has opened.
class DelayedOnOpenEventHelper : public Engine::Component {
public:
    void FireDelayedEvent(float delay = 0) { StartRoutine(FireAfter(delay)); }

private:
    Engine::Routine FireAfter(float delay);

    Engine::Event<> _delayedEvent;

    AUTHORED(DelayedOnOpenEventHelper, _delayedEvent, FireDelayedEvent)
};

}  // namespace Slots
