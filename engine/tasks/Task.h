#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/object/Routine.h"

namespace Engine {

enum class TaskStatus { kPending, kSucceeded, kFaulted, kCancelled };

// What went wrong in a task: its causes, in order. A cause may be such a list itself.
class AggregateError : public std::exception {
public:
    using Errors = std::vector<std::exception_ptr>;
    explicit AggregateError(Errors causes);

    const Errors& Causes() const { return _content->causes; }
    AggregateError Flattened() const;  // with the innermost causes, in one list
    const char* what() const noexcept override { return _content->text.c_str(); }

private:
    struct Content {
        Errors causes;
        std::string text;
    };
    std::shared_ptr<const Content> _content;
};
std::string TextOf(const std::exception_ptr& error);

// Thrown when the result of a cancelled task is asked for.
class TaskCancelled : public std::runtime_error {
public:
    TaskCancelled() : std::runtime_error("the task was cancelled") {}
};

enum class RunOn { kCompletingThread, kWorker };

// What all copies of a task and its completion source share.
class TaskState {
public:
    using Continuation = std::function<void(const std::shared_ptr<TaskState>&)>;

    virtual ~TaskState() = default;
    TaskStatus Status() const { return _status.load(std::memory_order_acquire); }
    const AggregateError::Errors& Causes() const { return _causes; }

    // The right to settle the task, which only the first who asks gets.
    std::unique_lock<std::mutex> Claim();
    static void Settle(const std::shared_ptr<TaskState>& state, std::unique_lock<std::mutex> claim,
                       TaskStatus status, AggregateError::Errors causes = {});
    static void Continue(const std::shared_ptr<TaskState>& state, Continuation continuation, RunOn where);

private:
    static void Run(const std::shared_ptr<TaskState>& state, Continuation continuation, RunOn where);

    std::mutex _mutex;
    std::atomic<TaskStatus> _status = TaskStatus::kPending;
    AggregateError::Errors _causes;
    std::vector<std::pair<Continuation, RunOn>> _continuations;
};

template <class T>
struct TaskValue : TaskState {
    std::optional<T> value;
};

template <class T = void>
class Task;

// Work that is still going on, or has ended: it has succeeded, has failed with its causes, or was cancelled.
// Copies stand for the same work. A task made by its default constructor stands for none, and throws if it is
// asked anything.
template <>
class Task<void> {
public:
    Task() = default;
    explicit Task(std::shared_ptr<TaskState> state) : _state(std::move(state)) {}
    static Task Completed();

    explicit operator bool() const { return bool(_state); }
    TaskStatus Status() const { return State()->Status(); }
    bool IsCompleted() const { return Status() != TaskStatus::kPending; }
    AggregateError Error() const { return AggregateError(State()->Causes()); }  // of a task that has failed

    // Called once the task has completed; at once if it already has. By default it runs on the thread that
    // completes the task.
    void ContinueWith(std::function<void(const Task&)> next, RunOn where = RunOn::kCompletingThread) const;

    // For workers: the main thread never waits, it awaits the task in a routine.
    void Wait() const;
    void Result() const;  // waits, and throws an `AggregateError` or `TaskCancelled`

    void ThrowFirstCause() const;

protected:
    const std::shared_ptr<TaskState>& State() const;  // throws if the task stands for no work

private:
    std::shared_ptr<TaskState> _state;
};

template <class T>
class Task : public Task<void> {
public:
    Task() = default;
    explicit Task(std::shared_ptr<TaskValue<T>> state) : Task<void>(std::move(state)) {}
    static Task Completed(T value);

    void ContinueWith(std::function<void(const Task&)> next, RunOn where = RunOn::kCompletingThread) const {
        TaskState::Continue(
            State(),
            [next = std::move(next)](const std::shared_ptr<TaskState>& state) {
                next(Task(std::static_pointer_cast<TaskValue<T>>(state)));
            },
            where);
    }

    const T& Result() const {
        Task<void>::Result();
        return *static_cast<const TaskValue<T>&>(*State()).value;
    }
};

// Completes a task from outside. Only the first call counts; each call answers whether it was the first.
template <class T = void>
class CompletionSource {
    using State = std::conditional_t<std::is_void_v<T>, TaskState, TaskValue<T>>;

public:
    Engine::Task<T> Task() const { return Engine::Task<T>(_state); }

    bool Succeed() const
        requires std::is_void_v<T>
    {
        return Settle(TaskStatus::kSucceeded);
    }
    template <class Value>
        requires(!std::is_void_v<T> && std::is_convertible_v<Value, T>)
    bool Succeed(Value&& value) const {
        auto claim = _state->Claim();
        if (!claim) return false;
        _state->value.emplace(std::forward<Value>(value));
        TaskState::Settle(_state, std::move(claim), TaskStatus::kSucceeded);
        return true;
    }

    bool Fail(AggregateError::Errors causes) const { return Settle(TaskStatus::kFaulted, std::move(causes)); }
    bool Fail(std::exception_ptr cause) const { return Fail(AggregateError::Errors{std::move(cause)}); }
    template <class Error>
        requires std::is_base_of_v<std::exception, Error>
    bool Fail(const Error& error) const {
        return Fail(std::make_exception_ptr(error));
    }
    bool Cancel() const { return Settle(TaskStatus::kCancelled); }

private:
    bool Settle(TaskStatus status, AggregateError::Errors causes = {}) const {
        auto claim = _state->Claim();
        if (!claim) return false;
        TaskState::Settle(_state, std::move(claim), status, std::move(causes));
        return true;
    }

    std::shared_ptr<State> _state = std::make_shared<State>();
};

template <class T>
Task<T> Task<T>::Completed(T value) {
    const CompletionSource<T> source;
    source.Succeed(std::move(value));
    return source.Task();
}

// Completes after the last of the tasks. It fails with the causes of all that have failed, in the order of
// the list; if none has, but one was cancelled, it is cancelled.
Task<> WhenAll(std::vector<Task<>> tasks);

// `const HttpReply reply = co_await task;` in a routine goes on in a frame after the task has completed, and
// throws its first cause if it has failed.
template <class T>
struct TaskAwaiter {
    Task<T> task;

    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle handle) {
        handle.promise().run->WaitFor({Wait::kCondition, 0, [task = task] { return task.IsCompleted(); }});
    }
    T await_resume() {
        task.ThrowFirstCause();
        return task.Result();
    }
};
template <class T>
TaskAwaiter<T> operator co_await(Task<T> task) {
    return {std::move(task)};
}

}  // namespace Engine
