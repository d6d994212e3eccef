#pragma once

#include <functional>
#include <memory>
#include <vector>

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
namespace PostSpinProcess {

// Some steps that start together.
class PostSpinEvent : public Engine::Asset {
public:
    // Looks for the steps that have work, and prepares them. False: there are none, and it has completed.
    bool SetupPostSpinEvent();
    void StartPostSpinEvent();
    void ResetEvent();

    Engine::Event<> PostSpinProcessComplete;
    bool HasCompleted() const { return _hasCompleted; }

    const std::vector<std::shared_ptr<PostSpinEvent>>& DependentPostSpinEvents() const {
        return _dependentSpinEvents;
    }
    const std::shared_ptr<RetrievalIdentifier>& Identifier() const { return _retrievalIdentifier; }
    bool PreventsFurtherExecution() const { return _preventsFurtherExecution; }

private:
    struct Step {
        Engine::Ref<IPostSpinProcess> process;
        bool isAwaited = false;
    };

    void Complete();
    void DependencyCompleted();
    void ReducePostSpinProcessRunningCount(IPostSpinProcess* finishedPostSpinProcess);

    // These have to be over before it starts: of its own group or an earlier one.
    std::vector<std::shared_ptr<PostSpinEvent>> _dependentSpinEvents;
    bool _preventsFurtherExecution = true;  // its group waits until all its steps have reported
    std::shared_ptr<RetrievalIdentifier> _retrievalIdentifier;

    std::vector<Step> _postSpinProcess;  // of the running spin
    bool _hasCompleted = false;
    bool _hasStarted = false;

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
    std::vector<std::shared_ptr<PostSpinEvent>> _setToRunPostSpinEvents;
    bool _hasCompleted = false;

    AUTHORED(PostSpinGroup, _postSpinEvents)
};

// The whole order. Each machine's scene runs a copy of its own.
class PostSpinTriggers : public Engine::Asset {
public:
    // Begins anew, also in the middle of a run: what that one still has to report is then ignored.
    void TriggerPostSpinProcess();
    Engine::Event<> PostSpinsFinished;  // once for each run that gets to its end

    std::int32_t CurrentPostSpinGroup() const { return _currentPostSpinGroup; }  // -1: none
    const std::vector<std::shared_ptr<PostSpinGroup>>& PostSpinGroups() const { return _postSpinGroups; }

private:
    void ResetTrigger();
    void StartNextPostSpinGroup();

    std::vector<std::shared_ptr<PostSpinGroup>> _postSpinGroups;
    std::int32_t _currentPostSpinGroup = -1;

    AUTHORED(PostSpinTriggers, _postSpinGroups)
};

}  // namespace PostSpinProcess
}  // namespace Slots
