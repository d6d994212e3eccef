#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <type_traits>
#include <vector>

#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// A task, and what the main thread does once it has ended.
class ITaskCompletionInstruction {
public:
    virtual ~ITaskCompletionInstruction() = default;
    virtual const Task<>& BasisTask() const = 0;
    virtual void InvokeSuccessCallBack() = 0;
    virtual void InvokeFailureCallBack(const AggregateError& exceptionGeneratedByBasisTask) = 0;
};

// Brings the results of workers to the main thread:
//
//     asyncManager.AddTaskCompletionInstruction(
//         FetchProducts(), Tied(this, [this](const Products& products) { Show(products); }),
//         Tied(this, [this](const AggregateError& error) { ShowError(error); }));
//
// One of the two is called, in the first frame after the task has ended; neither if it was cancelled.
class IVexelSafeAsyncManager {
public:
    template <class T>
    using SuccessCallBack = typename TaskSteps::Taking<T>::Action;
    using FailureCallBack = std::function<void(const AggregateError&)>;

    virtual ~IVexelSafeAsyncManager() = default;

    // By any thread, like `ExecuteActionOnMainThread`.
    template <class T>
    void AddTaskCompletionInstruction(Task<T> basisTask, SuccessCallBack<T> successCallBack,
                                      FailureCallBack failureCallBack);

    // Once a frame, on the main thread, in the order of adding.
    virtual void CheckForandExecuteTheCompletionInstructionsOfCompletedTasks() = 0;

    virtual void ExecuteActionOnMainThread(std::function<void()> actionToExecute) = 0;  // in the next frame

protected:
    virtual void Add(std::unique_ptr<ITaskCompletionInstruction> instruction) = 0;
};

template <class T>
class TaskCompletionInstruction : public ITaskCompletionInstruction {
public:
    TaskCompletionInstruction(Task<T> basisTask, IVexelSafeAsyncManager::SuccessCallBack<T> successCallBack,
                              IVexelSafeAsyncManager::FailureCallBack failureCallBack)
        : _basisTask(std::move(basisTask)),
          _successCallBack(std::move(successCallBack)),
          _failureCallBack(std::move(failureCallBack)) {
        if (!_basisTask) throw ArgumentNullError("basisTask");
    }

    const Task<>& BasisTask() const override { return _basisTask; }
    void InvokeSuccessCallBack() override {
        if constexpr (std::is_void_v<T>)
            _successCallBack();
        else
            _successCallBack(_basisTask.Result());
    }
    void InvokeFailureCallBack(const AggregateError& exceptionGeneratedByBasisTask) override {
        _failureCallBack(exceptionGeneratedByBasisTask);
    }

private:
    Task<T> _basisTask;
    IVexelSafeAsyncManager::SuccessCallBack<T> _successCallBack;
    IVexelSafeAsyncManager::FailureCallBack _failureCallBack;
};

template <class T>
void IVexelSafeAsyncManager::AddTaskCompletionInstruction(Task<T> basisTask,
                                                          SuccessCallBack<T> successCallBack,
                                                          FailureCallBack failureCallBack) {
    Add(std::make_unique<TaskCompletionInstruction<T>>(std::move(basisTask), std::move(successCallBack),
                                                       std::move(failureCallBack)));
}

class VexelSafeAsyncManager : public IVexelSafeAsyncManager {
public:
    void CheckForandExecuteTheCompletionInstructionsOfCompletedTasks() override;
    void ExecuteActionOnMainThread(std::function<void()> actionToExecute) override;

private:
    using Instructions = std::vector<std::unique_ptr<ITaskCompletionInstruction>>;

    void Add(std::unique_ptr<ITaskCompletionInstruction> instruction) override;
    Instructions TakeCompleted();

    std::mutex _mutex;  // never held while a callback runs, so a callback may add more
    Instructions _uponTaskCompletionInstructionList;
};

}  // namespace Slots
