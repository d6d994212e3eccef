#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

// Calls what content has bound to the opening and the closing of something, a while after it is told. What is
// due when the object is switched off does not come.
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
