/*
 * Holds the shared state behind tasks and what is built on it. Whoever claims a pending state
 * settles it once: causes first, then the status, then the continuations. Continue takes the same
 * mutex, so a continuation is either stored before the task completes or run right away. Wait and
 * WhenAll are themselves made of continuations: one ends a worker's pause, the other counts down
 * to the last task.
 */
#include "engine/tasks/Task.h"

#include "engine/object/Log.h"
#include "engine/tasks/MainThread.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {

// ---- Errors ----

std::string TextOf(const std::exception_ptr& error) {
    try {
        std::rethrow_exception(error);
    } catch (const std::exception& known) {
        return known.what();
    } catch (...) {
        return "an unknown error";
    }
}

AggregateError::AggregateError(Errors causes) {
    std::string text;
    for (const std::exception_ptr& cause : causes) text += (text.empty() ? "" : ", ") + TextOf(cause);
    // Copies of the exception share this constant content, so copying one while it is thrown
    // allocates nothing. The text must be finished before the causes are moved.
    _content = std::make_shared<const Content>(std::move(causes), std::move(text));
}

// Rethrowing is the way to learn the type of a cause. The list A, (B, (C)) becomes A, B, C.
AggregateError AggregateError::Flattened() const {
    Errors all;
    for (const std::exception_ptr& cause : Causes()) try {
            std::rethrow_exception(cause);
        } catch (const AggregateError& nested) {
            const AggregateError flat = nested.Flattened();
            all.insert(all.end(), flat.Causes().begin(), flat.Causes().end());
        } catch (...) {
            all.push_back(cause);
        }
    return AggregateError(std::move(all));
}

// ---- Completing ----

std::unique_lock<std::mutex> TaskState::Claim() {
    // The claim is the held mutex itself. If the task has already completed, the mutex is released
    // and the empty lock tests as false.
    std::unique_lock claim(_mutex);
    if (_status != TaskStatus::kPending) claim = {};
    return claim;
}

void TaskState::Settle(const std::shared_ptr<TaskState>& state, std::unique_lock<std::mutex> claim,
                       TaskStatus status, AggregateError::Errors causes) {
    // The causes must be in place before the status is stored. The release here pairs with the
    // acquire in Status, so a thread that sees the task completed can read the causes, or the
    // value, without the lock.
    state->_causes = std::move(causes);
    state->_status.store(status, std::memory_order_release);
    // Continuations run after unlocking, because one that calls Continue on the same task would
    // otherwise deadlock.
    auto continuations = std::exchange(state->_continuations, {});
    claim.unlock();
    for (auto& [continuation, where] : continuations) Run(state, std::move(continuation), where);
}

void TaskState::Continue(const std::shared_ptr<TaskState>& state, Continuation continuation, RunOn where) {
    // The lock is held while the continuation is stored, so Settle cannot slip in between and miss
    // it.
    if (auto claim = state->Claim())
        state->_continuations.emplace_back(std::move(continuation), where);
    else
        Run(state, std::move(continuation), where);
}

void TaskState::Run(const std::shared_ptr<TaskState>& state, Continuation continuation, RunOn where) {
    if (where == RunOn::kWorker)
        return WorkerPool::Post([state, continuation = std::move(continuation)] { continuation(state); });
    // An exception must not reach the code that completes the task, nor keep the remaining
    // continuations from running.
    try {
        continuation(state);
    } catch (...) {
        LogCurrentException("the continuation of a task");
    }
}

// ---- Tasks ----

Task<> Task<>::Completed() {
    const CompletionSource<> source;
    source.Succeed();
    return source.Task();
}

const std::shared_ptr<TaskState>& Task<>::State() const {
    if (!_state) throw std::logic_error("a missing task was used");
    return _state;
}

void Task<>::ContinueWith(std::function<void(const Task&)> next, RunOn where) const {
    // The task is made again from the state passed in. Capturing it instead would let the state
    // own itself through its stored continuation.
    TaskState::Continue(
        State(), [next = std::move(next)](const std::shared_ptr<TaskState>& state) { next(Task(state)); },
        where);
}

void Task<>::Wait() const {
    // A completed task passes before the check, so the main thread may also ask for its result.
    if (IsCompleted()) return;
    MainThread::Forbid("waiting for a task");
    // Shared, because the wait can end before the task does, and the continuation still holds the
    // pause then.
    const auto pause = std::make_shared<WorkerPool::Pause>();
    ContinueWith([pause](const Task&) { pause->End(); });
    pause->Last();
    if (!IsCompleted()) throw TaskCancelled();  // the game is closing
}

void Task<>::Result() const {
    Wait();
    if (Status() == TaskStatus::kFaulted) throw Error();
    if (Status() == TaskStatus::kCancelled) throw TaskCancelled();
}

// Throws the original exception, not an AggregateError. It does not wait, so the task must have
// completed; without causes, as after a cancellation, it does nothing.
void Task<>::ThrowFirstCause() const {
    if (!State()->Causes().empty()) std::rethrow_exception(State()->Causes().front());
}

Task<> WhenAll(std::vector<Task<>> tasks) {
    struct Gathering {
        std::vector<Task<>> tasks;
        std::atomic<std::size_t> open;
        CompletionSource<> source;

        void Finish() {
            AggregateError::Errors causes;
            bool wasCancelled = false;
            for (const Task<>& task : tasks) {
                if (task.Status() == TaskStatus::kFaulted) {
                    // The named copy keeps the list alive while it is read, and both iterators
                    // must come from the same list.
                    const AggregateError error = task.Error();
                    causes.insert(causes.end(), error.Causes().begin(), error.Causes().end());
                }
                wasCancelled |= task.Status() == TaskStatus::kCancelled;
            }
            if (!causes.empty())
                source.Fail(std::move(causes));
            else if (wasCancelled)
                source.Cancel();
            else
                source.Succeed();
        }
    };
    // With no tasks no continuation would ever run, and the result would stay pending.
    if (tasks.empty()) return Task<>::Completed();

    const auto gathering = std::make_shared<Gathering>();
    gathering->tasks = std::move(tasks);
    // The full count must be set before the first ContinueWith, which calls back at once for a
    // completed task. Three tasks count 3, 2, 1, 0.
    gathering->open = gathering->tasks.size();
    for (const Task<>& task : gathering->tasks)
        task.ContinueWith([gathering](const Task<>&) {
            // The atomic countdown lets exactly one continuation see 0, even if tasks complete on
            // several threads together.
            if (--gathering->open == 0) gathering->Finish();
        });
    return gathering->source.Task();
}

}  // namespace Engine
