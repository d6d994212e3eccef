#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// Raises the events that content has bound to the opening or closing of something, after a delay. If the
// object is deactivated during the delay, the event is not raised.
class TransitionEventHelper : public Engine::Component {
public:
    void FireOpenEvent(float delay = 0) {
        StartRoutine(FireAfter(delay, &TransitionEventHelper::_openEvent));
    }
    void FireCloseEvent(float delay = 0) {
        StartRoutine(FireAfter(delay, &TransitionEventHelper::_closeEvent));
    }

private:
    Engine::Routine FireAfter(float delay, Engine::Event<> TransitionEventHelper::* event);

    Engine::Event<> _openEvent, _closeEvent;

    AUTHORED(TransitionEventHelper, _openEvent, _closeEvent, FireOpenEvent, FireCloseEvent)
};

}  // namespace Slots
