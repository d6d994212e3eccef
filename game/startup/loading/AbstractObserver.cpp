#include "game/startup/loading/AbstractObserver.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/startup/loading/AbstractSubject.h"

namespace Slots {

using Engine::Component;
DESCRIBED(AbstractObserver, Component);

void AbstractObserver::OnCreated() {
    Engine::TheScenes().KeepAcrossScenes(Host());
    OnRegister();
}

void AbstractObserver::OnRegister() { subject->RegisterObserver(*this); }
// Stops the routines at once, because the object exists for one more frame, and the loading scene may already
// be gone.
void AbstractObserver::OnUnregister() {
    StopRoutines();
    Engine::Destroy(&Host());
}
void AbstractObserver::OnFrame() { timer += Engine::Time().delta; }

}  // namespace Slots
