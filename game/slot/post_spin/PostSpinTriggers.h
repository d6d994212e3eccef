#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Event.h"
#include "game/slot/post_spin/IPostSpinProcess.h"

namespace Slots {

class RetrievalIdentifier;

// What happens after each spin, as it is authored: groups that run one after another, and in each group
// events that run side by side. An event names its steps by the identifier under which the scene, or a
// feature, offers them:
//
//     {"PostSpinTriggers": {"postSpinGroups": [
//         {"postSpinEvents": [{"retrievalIdentifier": "PayWins"}, {"retrievalIdentifier": "ShowWins"}]},
//         {"postSpinEvents": {"retrievalIdentifier": "CycleWins", "preventsFurtherExecution": false}}
//     ]}}
//
// Whether a step has work is asked when its group is prepared, which is before the group ahead of it starts,
// and once more when it is its turn.
namespace PostSpinProcess {

// Steps that start together.
class PostSpinEvent : public Engine::Asset {
public:
    // Prepares the steps that have work. False: there are none, and the event is over.
    bool SetupPostSpinEvent();
    void StartPostSpinEvent();
    void ResetEvent();  // what its steps still report is ignored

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
    void ReducePostSpinProcessRunningCount(IPostSpinProcess* finishedPostSpinProcess);
    void Complete();

    std::shared_ptr<RetrievalIdentifier> _retrievalIdentifier;
    bool _preventsFurtherExecution = true;  // it is over when all its steps have reported; else at once
    std::vector<std::shared_ptr<PostSpinEvent>> _dependentSpinEvents;  // it starts when these are over

    Processes _postSpinProcess, _runningPostSpinProcesses;  // prepared, and still to report
    bool _hasStarted = false, _hasCompleted = false;
    unsigned _run = 0;

    AUTHORED(PostSpinEvent, _retrievalIdentifier, _preventsFurtherExecution, _dependentSpinEvents)
};

// Events that run side by side. It is over when all of them are.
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
    std::vector<std::shared_ptr<PostSpinEvent>> _setToRunPostSpinEvents;  // those that it starts itself
    bool _hasCompleted = false;
    unsigned _run = 0;

    AUTHORED(PostSpinGroup, _postSpinEvents)
};

// The whole order.
class PostSpinTriggers : public Engine::Asset {
public:
    void TriggerPostSpinProcess();      // also in the middle of a run, which is then given up
    void EndPostSpinProcess();          // now: what still plays belongs to a spin that is over
    Engine::Event<> PostSpinsFinished;  // for who waits for this run: they are forgotten with it

    std::int32_t CurrentPostSpinGroup() const { return _currentPostSpinGroup; }  // -1: none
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
