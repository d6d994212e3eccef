/*
 * Reacts to the application's low-memory signal, which it hears from its creation on.
 */
#include "game/core/device/LowMemoryObserver.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"
#include "engine/storage/Resources.h"

namespace Slots {

using Engine::Component;
DESCRIBED(LowMemoryObserver, Component);

void LowMemoryObserver::OnCreated() {
    Engine::TheApplication().MemoryIsLow.Add(this, &LowMemoryObserver::OnMemoryIsLow);
}

void LowMemoryObserver::OnMemoryIsLow() {
    ++ObservationCount;
    // The files stay listed; only what each one keeps is let go.
    for (Engine::ResourceFile* file : Engine::Resources::All("data")) file->kept = nullptr;
}

}  // namespace Slots
