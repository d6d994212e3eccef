#pragma once

#include "engine/object/Event.h"

namespace Slots {

// Something that happens after a spin: wins are shown and paid, a bonus begins, the spin button comes back.
// It is a component that content puts into the order of steps; see PostSpinTriggers.h.
class IPostSpinProcess {
public:
    virtual ~IPostSpinProcess() = default;

    Engine::Event<IPostSpinProcess*> ExecutionCompleted;  // with itself; also from inside `Execute`

    virtual bool ShouldExecute() const = 0;  // has it work after this spin? Asked several times
    virtual void SetupForExecution() {}      // some time before `Execute`
    virtual void Execute() = 0;

    // False for a step that never raises `ExecutionCompleted`. Nobody may then wait for it.
    virtual bool ReportsCompletion() const { return true; }
};

}  // namespace Slots
