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
// It would work for one more frame, though the loading scene may have gone.
void AbstractObserver::OnUnregister() {
    StopRoutines();
    Engine::Destroy(&Host());
}
void AbstractObserver::OnFrame() { timer += Engine::Time().delta; }

}  // namespace Slots
