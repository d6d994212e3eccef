#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/core/Errors.h"

namespace Slots {

using Engine::AggregateError;
using Engine::Task;

// Chains of steps that may fail:
//
//     ThenCatchWith(ThenTryWith(GetToken(), [](const Token& token) { return Login(token); }),
//                   [](const AggregateError& error) { ... });
//
// Each step runs on the thread that has ended the step before it. An error in a step becomes the fault of the
// task that is returned. The async manager brings results to the main thread.
inline namespace TaskExtensions {

// Runs the step if the task has succeeded. The step may take the task's result, and may return a value,
// nothing, or another task, whose outcome then counts. If the task has failed or was cancelled, the returned
// task ends in the same way.
template <class T, class Step>
auto ThenTryWith(const Task<T>& taskToContinueFrom, Step toExecute);

// Runs when all tasks have ended. If any of them have failed, the returned task fails with all their errors,
// in the order of the list.
Task<> ThenTryWith(const std::vector<Task<>>& taskList, std::function<void()> toExecute);

using HandleExceptions = std::function<void(const AggregateError&)>;

// Handles a fault. If the handler doesn't throw, the returned task succeeds with the default value.
Task<> ThenCatchWith(const Task<>& taskToContinueFrom, HandleExceptions handleExceptionsAction);
template <class T>
Task<T> ThenCatchWith(const Task<T>& taskToContinueFrom, HandleExceptions handleExceptionsAction,
                      std::type_identity_t<T> defaultValueToReturnIfAllExceptionsHandled);

// Runs the action in any case. An error in the action is added to those of the task.
template <class T>
Task<T> ThenFinallyWith(const Task<T>& taskToContinueFrom, std::function<void()> toExecute);

}  // namespace TaskExtensions

// ---- Behind the templates ----

namespace TaskSteps {

template <class T>
struct Outcome {
    static constexpr bool isTask = false;
    using Type = T;
};
template <class T>
struct Outcome<Task<T>> {
    static constexpr bool isTask = true;
    using Type = T;
};

template <class T>
struct Taking {
    using Action = std::function<void(const T&)>;
};
template <>
struct Taking<void> {
    using Action = std::function<void()>;
};

template <class T, class Step>
inline constexpr bool takesResult = !std::is_void_v<T> && !std::is_invocable_v<Step&>;

template <class T, class Step>
decltype(auto) Run(Step& step, const Task<T>& previous) {
    if constexpr (takesResult<T, Step>)
        return step(previous.Result());
    else
        return step();
}

template <class Step>
bool IsGiven(const Step&) {
    return true;
}
template <class Signature>
bool IsGiven(const std::function<Signature>& step) {
    return bool(step);
}

void Validate(const Task<>& taskToContinueFrom, bool isStepGiven, const char* step);
[[noreturn]] void ThrowNoTask(bool takesResult, bool givesResult);

// If `task` was cancelled or has failed, ends `tcs` in the same way and returns true.
template <class T>
bool SetCompletionStateIfTaskCancelledOrFaulted(const Engine::CompletionSource<T>& tcs, const Task<>& task) {
    if (task.Status() == Engine::TaskStatus::kFaulted) return tcs.Fail(task.Error().Causes()), true;
    if (task.Status() == Engine::TaskStatus::kCancelled) return tcs.Cancel(), true;
    return false;
}

template <class T>
void TakeOver(const Engine::CompletionSource<T>& tcs, const Task<T>& task) {
    if (SetCompletionStateIfTaskCancelledOrFaulted(tcs, task)) return;
    if constexpr (std::is_void_v<T>)
        tcs.Succeed();
    else
        tcs.Succeed(task.Result());
}

template <class T, class... DefaultValue>
Task<T> CatchWith(const Task<T>& task, HandleExceptions handle, DefaultValue... value) {
    Validate(task, bool(handle), "handleExceptionsAction");
    const Engine::CompletionSource<T> tcs;
    task.ContinueWith([tcs, handle = std::move(handle), value...](const Task<T>& previous) {
        if (previous.Status() != Engine::TaskStatus::kFaulted) return TakeOver(tcs, previous);
        try {
            handle(previous.Error());
            tcs.Succeed(value...);
        } catch (...) {
            tcs.Fail(std::current_exception());
        }
    });
    return tcs.Task();
}

}  // namespace TaskSteps

template <class T, class Step>
auto TaskExtensions::ThenTryWith(const Task<T>& taskToContinueFrom, Step toExecute) {
    using namespace TaskSteps;
    using Returned = std::decay_t<decltype(Run(toExecute, taskToContinueFrom))>;
    using Result = typename Outcome<Returned>::Type;
    Validate(taskToContinueFrom, IsGiven(toExecute), "toExecute");

    const Engine::CompletionSource<Result> tcs;
    taskToContinueFrom.ContinueWith([tcs, step = std::move(toExecute)](const Task<T>& previous) mutable {
        if (SetCompletionStateIfTaskCancelledOrFaulted(tcs, previous)) return;
        try {
            if constexpr (Outcome<Returned>::isTask) {
                const Returned inner = Run(step, previous);
                if (!inner) ThrowNoTask(takesResult<T, Step>, !std::is_void_v<Result>);
                inner.ContinueWith([tcs](const Returned& ended) { TakeOver(tcs, ended); },
                                   Engine::RunOn::kWorker);
            } else if constexpr (std::is_void_v<Returned>) {
                Run(step, previous);
                tcs.Succeed();
            } else {
                tcs.Succeed(Run(step, previous));
            }
        } catch (...) {
            tcs.Fail(std::current_exception());
        }
    });
    return tcs.Task();
}

template <class T>
Task<T> TaskExtensions::ThenCatchWith(const Task<T>& taskToContinueFrom,
                                      HandleExceptions handleExceptionsAction,
                                      std::type_identity_t<T> defaultValueToReturnIfAllExceptionsHandled) {
    return TaskSteps::CatchWith(taskToContinueFrom, std::move(handleExceptionsAction),
                                std::move(defaultValueToReturnIfAllExceptionsHandled));
}

template <class T>
Task<T> TaskExtensions::ThenFinallyWith(const Task<T>& taskToContinueFrom, std::function<void()> toExecute) {
    TaskSteps::Validate(taskToContinueFrom, bool(toExecute), "toExecute");
    const Engine::CompletionSource<T> tcs;
    taskToContinueFrom.ContinueWith([tcs, toExecute = std::move(toExecute)](const Task<T>& previous) {
        try {
            toExecute();
        } catch (...) {
            AggregateError::Errors causes;
            if (previous.Status() == Engine::TaskStatus::kFaulted) causes = previous.Error().Causes();
            causes.push_back(std::current_exception());
            tcs.Fail(std::move(causes));
            return;
        }
        TaskSteps::TakeOver(tcs, previous);
    });
    return tcs.Task();
}

}  // namespace Slots
