/*
 * Holds the parts of the task chains that need no template: the checks of arguments and the
 * overloads for tasks without a result. Missing arguments throw at the call itself, while errors
 * in a step end up in the returned task.
 */
#include "game/core/tasks/TaskExtensions.h"

#include <algorithm>

namespace Slots {

void TaskSteps::Validate(const Task<>& taskToContinueFrom, bool isStepGiven, const char* step) {
    if (!taskToContinueFrom) throw ArgumentNullError("taskToContinueFrom");
    if (!isStepGiven) throw ArgumentNullError(step);
}

void TaskSteps::ThrowNoTask(bool takesResult, bool givesResult) {
    // Names the kind of step for the message: one that takes a result but gives none is "Func<T,
    // Task>".
    const char* const function = takesResult ? (givesResult ? "Func<T1, Task<T2>>" : "Func<T, Task>")
                                             : (givesResult ? "Func<Task<T>>" : "Func<Task>");
    throw ArgumentNullError("taskToExecute",
                            "The lambda parameter named 'toExecute' returned a null task when executed. "
                            "Lambda was executed in call : "
                            "ThenTryWith(" +
                                std::string(function) + " toExecute");
}

Task<> TaskExtensions::ThenTryWith(const std::vector<Task<>>& taskList, std::function<void()> toExecute) {
    if (!toExecute) throw ArgumentNullError("toExecute");
    if (taskList.empty()) throw ArgumentError("TaskList cannot be empty.");
    // Checked here, so that a null task is reported before the tasks are combined.
    if (!std::ranges::all_of(taskList, &Task<>::operator bool))
        throw ArgumentError("One of the tasks in taskList was null");
    return ThenTryWith(Engine::WhenAll(taskList), std::move(toExecute));
}

Task<> TaskExtensions::ThenCatchWith(const Task<>& taskToContinueFrom,
                                     HandleExceptions handleExceptionsAction) {
    // No default value is passed, so a handled fault ends in a plain success.
    return TaskSteps::CatchWith(taskToContinueFrom, std::move(handleExceptionsAction));
}

}  // namespace Slots
