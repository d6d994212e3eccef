#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Event.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

class RetrievalIdentifier;

// The steps after each spin, as content defines them: groups run one after another, and the events of a group
// run at the same time. An event finds its steps by the identifier under which the scene or a feature has
// registered them:
//
//     {"PostSpinTriggers": {"postSpinGroups": [
//         {"postSpinEvents": [{"retrievalIdentifier": "PayWins"}, {"retrievalIdentifier": "ShowWins"}]},
//         {"postSpinEvents": {"retrievalIdentifier": "CycleWins", "preventsFurtherExecution": false}}
//     ]}}
//
// A step is asked twice whether it is needed: when its group is prepared, which happens before the previous
// group starts, and again just before the step runs.
namespace PostSpinProcess {

// A set of steps that start together.
class PostSpinEvent : public Engine::Asset {
public:
    // Prepares the steps that are needed. Returns false if there are none; the event is then complete.
    bool SetupPostSpinEvent();
    void StartPostSpinEvent();
    void ResetEvent();  // later reports of its steps are ignored

    Engine::Event<> PostSpinProcessComplete;
    bool HasCompleted() const { return _hasCompleted; }

    const std::vector<std::shared_ptr<PostSpinEvent>>& DependentPostSpinEvents() const {
        return _dependentSpinEvents;
    }
    const std::shared_ptr<RetrievalIdentifier>& Identifier() const { return _retrievalIdentifier; }
    bool PreventsFurtherExecution() const { return _preventsFurtherExecution; }

private:
    using Processes = std::vector<Engine::Ref<IPostSpinProcess>>;

    void DependencyCompleted();
    void StartSteps();
    void ReducePostSpinProcessRunningCount(IPostSpinProcess* finishedPostSpinProcess);
    void Complete();

    std::shared_ptr<RetrievalIdentifier> _retrievalIdentifier;
    // If true, the event is complete when all its steps have reported; otherwise at once.
    bool _preventsFurtherExecution = true;
    // This event starts when these are complete.
    std::vector<std::shared_ptr<PostSpinEvent>> _dependentSpinEvents;

    // Steps that are prepared, and steps that have not reported yet.
    Processes _postSpinProcess, _runningPostSpinProcesses;
    bool _hasStarted = false, _hasCompleted = false;
    unsigned _run = 0;

    AUTHORED(PostSpinEvent, _retrievalIdentifier, _preventsFurtherExecution, _dependentSpinEvents)
};

// Events that run at the same time. The group is complete when all of them are.
class PostSpinGroup : public Engine::Asset {
public:
    void SetupGroupForExecution();
    void RunGroupEvents();
    void ResetGroup();

    Engine::Event<> PostSpinGroupHasCompleted;
    const std::vector<std::shared_ptr<PostSpinEvent>>& PostSpinEvents() const { return _postSpinEvents; }

private:
    void SpinEventCompleted();

    std::vector<std::shared_ptr<PostSpinEvent>> _postSpinEvents;
    // Events that do not depend on others.
    std::vector<std::shared_ptr<PostSpinEvent>> _setToRunPostSpinEvents;
    bool _hasCompleted = false;
    unsigned _run = 0;

    AUTHORED(PostSpinGroup, _postSpinEvents)
};

// The whole sequence of groups.
class PostSpinTriggers : public Engine::Asset {
public:
    void TriggerPostSpinProcess();      // aborts a run that is still in progress
    void EndPostSpinProcess();          // stops at once, because the next spin has begun
    Engine::Event<> PostSpinsFinished;  // the listeners are removed after each run

    std::int32_t CurrentPostSpinGroup() const { return _currentPostSpinGroup; }  // -1 if nothing runs
    const std::vector<std::shared_ptr<PostSpinGroup>>& PostSpinGroups() const { return _postSpinGroups; }

private:
    void StartNextPostSpinGroup();
    void ResetTrigger();

    std::vector<std::shared_ptr<PostSpinGroup>> _postSpinGroups;
    std::int32_t _currentPostSpinGroup = -1;

    AUTHORED(PostSpinTriggers, _postSpinGroups)
};

}  // namespace PostSpinProcess
}  // namespace Slots
