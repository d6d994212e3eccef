#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class ServerDataTable;

// A service on the device that keeps its data in a table, and answers a little later, as one far away would.
class BaseService : public Engine::Object {
public:
    // The answers wait on the component; without one there are none.
    void Prepare(Engine::Component* mbObjRef, ServerDataTable& configDT) { mbRef = mbObjRef, dt = &configDT; }

    bool StartRoutine(Engine::Routine routine) {  // false: there is nothing to run it on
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
