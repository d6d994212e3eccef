/*
 * Keeps the register of loading steps and answers questions about their states; notifying them is
 * left to subclasses.
 */
#include "game/startup/loading/AbstractSubject.h"

#include "engine/object/Described.h"
#include "game/core/Errors.h"
#include "game/startup/loading/LoadingStep.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AbstractSubject, Component);

void AbstractSubject::RegisterObserver(AbstractObserver& observer) {
    const std::string& name = observer.Host().Name();
    if (!observers.emplace(name, &observer).second)
        throw ArgumentError("two loading steps are called \"" + name + "\"");
}

void AbstractSubject::Unregister(AbstractObserver& observer) {
    // Erased first, since `OnUnregister` destroys the object whose name is the key.
    observers.erase(observer.Host().Name());
    observer.OnUnregister();
}

void AbstractSubject::UnregisterAll() {
    for (const auto& [name, observer] : observers)
        if (observer) observer->OnUnregister();
}

bool AbstractSubject::Expects(ObserverState::States state) const {
    return std::ranges::any_of(observers, [state](const auto& registered) {
        // An observer that is not a `LoadingStep` has no state, and the cast then gives null,
        // which counts as no match.
        const auto* step = dynamic_cast<const LoadingStep*>(registered.second.Get());
        return step && step->State() == state;
    });
}

}  // namespace Slots
