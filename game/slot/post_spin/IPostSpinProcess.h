#pragma once

#include "engine/object/Event.h"

namespace Slots {

// A step after a spin: wins are shown and paid, a bonus begins, or the spin button becomes active again.
// Steps are components, and content defines their order; see PostSpinTriggers.h.
class IPostSpinProcess {
public:
    virtual ~IPostSpinProcess() = default;

    Engine::Event<IPostSpinProcess*> ExecutionCompleted;  // passes this step; may be raised inside `Execute`

    virtual bool ShouldExecute() const = 0;  // true if this spin needs the step; called several times
    virtual void SetupForExecution() {}      // called some time before `Execute`
    virtual void Execute() = 0;

    // False for a step that never raises `ExecutionCompleted`. No other step may wait for it.
    virtual bool ReportsCompletion() const { return true; }
};

}  // namespace Slots
