/*
 * Connects the application's low-memory event to a counter, which rises by one with each event.
 */
#include "game/startup/lifecycle/LowMemoryObserver.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LowMemoryObserver, Component);

void LowMemoryObserver::OnCreated() {
    Engine::TheApplication().MemoryIsLow.Add(this, &LowMemoryObserver::OnMemoryIsLow);
}

}  // namespace Slots
