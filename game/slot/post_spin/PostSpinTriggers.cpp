/*
 * Runs the sequence as a chain of reports: a step reports to its event, the event to its group,
 * and the group to the sequence, which then starts the next group. Setup and run are separate
 * passes. Setup collects the needed steps and links dependent events, so it has to come before
 * `RunGroupEvents`. A reset goes down the same levels, drops listeners and prepared steps, and
 * raises the run numbers of events and groups.
 */
#include "game/slot/post_spin/PostSpinTriggers.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "game/core/text/Format.h"
#include "game/slot/SlotsEngine.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

// Each call may lead back into this file: a step that reports at once can complete its event, its group and
// the whole run, and can even start the next spin. Loops compare `_run` to notice that their run is over.
namespace Slots::PostSpinProcess {

using Engine::Asset;
DESCRIBED(PostSpinEvent, Asset);
DESCRIBED(PostSpinGroup, Asset);
DESCRIBED(PostSpinTriggers, Asset);

// ---- Event ----

bool PostSpinEvent::SetupPostSpinEvent() {
    if (_retrievalIdentifier)
        for (auto* process : _retrievalIdentifier->RetrieveObjects<IPostSpinProcess>()) {
            if (!process->ShouldExecute()) continue;
            process->SetupForExecution();
            _postSpinProcess.emplace_back(process);
        }
    // Such an event completes during setup, before its group has subscribed to it.
    // `RunGroupEvents` therefore looks at `HasCompleted` instead of waiting for a report.
    if (_postSpinProcess.empty()) {
        Complete();
        return false;
    }
    for (const auto& dependency : _dependentSpinEvents)
        if (!dependency->HasCompleted())
            dependency->PostSpinProcessComplete.Add(this, &PostSpinEvent::DependencyCompleted);
    // Dependencies that are already complete will not report again, so the check has to be made
    // here once.
    if (!_dependentSpinEvents.empty()) DependencyCompleted();
    return true;
}

void PostSpinEvent::DependencyCompleted() {
    if (std::ranges::all_of(_dependentSpinEvents, &PostSpinEvent::HasCompleted)) StartPostSpinEvent();
}

void PostSpinEvent::StartPostSpinEvent() {
    // Only the first call in a run has an effect; `ResetEvent` makes the event ready to start
    // again.
    if (std::exchange(_hasStarted, true)) return;
    const auto machine = SlotsEngineGetCurrentGame();
    if (!machine) return StartSteps();
    // The callback may come after a reset, so it carries the run number. If the wait began in run
    // 4 and a reset has made it 5, the steps do not start.
    OverlayManager::Instance()->GoOnInView(*machine, Tied(this, [this, run = _run] {
        if (run == _run) StartSteps();
    }));
}

void PostSpinEvent::StartSteps() {
    // A step may have become unnecessary since it was prepared, for example because the player has switched
    // on auto-spin.
    Processes steps;
    for (IPostSpinProcess* process : _postSpinProcess)
        if (process && process->ShouldExecute()) steps.emplace_back(process);

    // All steps are subscribed before the first one executes. Otherwise a step that reports at
    // once would empty the list and complete the event while others had not begun.
    if (_preventsFurtherExecution)
        for (IPostSpinProcess* process : steps) {
            if (!process->ReportsCompletion()) {
                Engine::LogError(Format("The event of {0} waits for a step that never reports",
                                        _retrievalIdentifier->Name()));
                // The step stays in `steps` and is executed, but the event does not wait for it.
                continue;
            }
            process->ExecutionCompleted.Add(this, &PostSpinEvent::ReducePostSpinProcessRunningCount);
            _runningPostSpinProcesses.emplace_back(process);
        }
    // Noted before the loop, because steps that report inside `Execute` may have emptied the list
    // by its end. `Complete` has then been called already and must not be called a second time.
    const bool waits = !_runningPostSpinProcesses.empty();
    const unsigned run = _run;
    for (IPostSpinProcess* process : steps) {
        if (process) process->Execute();
        if (run != _run) return;
    }
    if (!waits) Complete();
}

void PostSpinEvent::ReducePostSpinProcessRunningCount(IPostSpinProcess* finishedPostSpinProcess) {
    finishedPostSpinProcess->ExecutionCompleted.RemoveListenersOf(this);
    // Steps that no longer exist are dropped too. If A, B and C are awaited and B is destroyed,
    // the report of A leaves only C, and that of C completes the event.
    std::erase_if(_runningPostSpinProcesses,
                  [&](const auto& process) { return !process || process == finishedPostSpinProcess; });
    if (_runningPostSpinProcesses.empty()) Complete();
}

void PostSpinEvent::Complete() {
    // Set before the listeners are called, because dependent events and the group test this flag
    // when they are told.
    _hasCompleted = true;
    PostSpinProcessComplete();
}

void PostSpinEvent::ResetEvent() {
    for (IPostSpinProcess* process : _runningPostSpinProcesses)
        if (process) process->ExecutionCompleted.RemoveListenersOf(this);
    _runningPostSpinProcesses.clear();
    _postSpinProcess.clear();
    PostSpinProcessComplete.RemoveAllListeners();
    _hasStarted = _hasCompleted = false;
    ++_run;
}

// ---- Group ----

void PostSpinGroup::SetupGroupForExecution() {
    for (const auto& event : _postSpinEvents)
        if (event->SetupPostSpinEvent() && event->DependentPostSpinEvents().empty())
            _setToRunPostSpinEvents.push_back(event);
}

void PostSpinGroup::RunGroupEvents() {
    for (const auto& event : _postSpinEvents)
        if (!event->HasCompleted())
            event->PostSpinProcessComplete.Add(this, &PostSpinGroup::SpinEventCompleted);

    const unsigned run = _run;
    // The loop uses a copy, because a reset during `StartPostSpinEvent` clears the list.
    for (const auto& event : std::vector(_setToRunPostSpinEvents)) {
        event->StartPostSpinEvent();
        if (run != _run) return;
    }
    SpinEventCompleted();  // needed if there was nothing to start
}

void PostSpinGroup::SpinEventCompleted() {
    // Called for the events that report and once more at the end of `RunGroupEvents`. The flag
    // lets only the first call that finds all events complete start the next group; a second one
    // would skip a group.
    if (_hasCompleted || !std::ranges::all_of(_postSpinEvents, &PostSpinEvent::HasCompleted)) return;
    _hasCompleted = true;
    PostSpinGroupHasCompleted();
}

void PostSpinGroup::ResetGroup() {
    for (const auto& event : _postSpinEvents) event->ResetEvent();
    PostSpinGroupHasCompleted.RemoveAllListeners();
    _setToRunPostSpinEvents.clear();
    _hasCompleted = false;
    ++_run;
}

// ---- Sequence ----

void PostSpinTriggers::TriggerPostSpinProcess() {
    ResetTrigger();
    if (_postSpinGroups.empty())
        return Engine::LogWarning(
            Format("There are no post-spin groups assigned to this trigger ({0})! No "
                   "post-spin events will be triggered.",
                   Name()));
    // Only the first group is prepared here. From then on, `StartNextPostSpinGroup` prepares one
    // group ahead.
    _postSpinGroups.front()->SetupGroupForExecution();
    StartNextPostSpinGroup();
}

void PostSpinTriggers::StartNextPostSpinGroup() {
    // The index starts at -1. With two groups, the calls give 0, 1 and 2, and 2 ends the run.
    const auto next = std::size_t(++_currentPostSpinGroup);
    if (next == _postSpinGroups.size()) return EndPostSpinProcess();
    // Has to happen before `RunGroupEvents`, which may complete this group at once and lead
    // straight into the next.
    if (next + 1 < _postSpinGroups.size()) _postSpinGroups[next + 1]->SetupGroupForExecution();
    _postSpinGroups[next]->PostSpinGroupHasCompleted.Add(this, &PostSpinTriggers::StartNextPostSpinGroup);
    _postSpinGroups[next]->RunGroupEvents();
}

void PostSpinTriggers::EndPostSpinProcess() {
    if (_currentPostSpinGroup < 0) return;
    // Comes before the listeners are called, because it would otherwise wipe out a run that one of
    // them starts.
    ResetTrigger();
    // Moved out first, because a listener may start the next run.
    auto finished = std::exchange(PostSpinsFinished, {});
    finished();
}

void PostSpinTriggers::ResetTrigger() {
    for (const auto& group : _postSpinGroups) group->ResetGroup();
    _currentPostSpinGroup = -1;
}

}  // namespace Slots::PostSpinProcess
