#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class ServerDataTable;

// The base of services that run on the device: they keep their data in a table, and answer a little later, as
// a service on the network would.
class BaseService : public Engine::Object {
public:
    // The routines that answer run on this component. Without a component no answer comes.
    void Prepare(Engine::Component* mbObjRef, ServerDataTable& configDT) { mbRef = mbObjRef, dt = &configDT; }

    bool StartRoutine(Engine::Routine routine) {  // false if there is no component to run it on
        if (!mbRef) return false;
        mbRef->StartRoutine(std::move(routine));
        return true;
    }

protected:
    ServerDataTable* dt = nullptr;

private:
    Engine::Ref<Engine::Component> mbRef;
};

}  // namespace Slots
