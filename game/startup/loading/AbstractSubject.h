#pragma once

#include <map>
#include <string>

#include "game/startup/loading/AbstractObserver.h"

namespace Slots {

class IObservable {
public:
    virtual ~IObservable() = default;

    virtual void RegisterObserver(AbstractObserver& observer) = 0;
    virtual void NotifyAllObservers() = 0;
};

// Keeps the steps of the loading sequence that have not ended yet, by the names of their objects.
class AbstractSubject : public Engine::Component, public IObservable {
public:
    void RegisterObserver(AbstractObserver& observer) override;  // throws if the name is taken
    void Unregister(AbstractObserver& observer);
    void UnregisterAll();  // notifies all steps, but leaves them in the list

    bool Expects(ObserverState::States state) const;  // returns true if a registered step has this state

protected:
    std::map<std::string, Engine::Ref<AbstractObserver>> observers;
};

}  // namespace Slots
