#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <type_traits>
#include <vector>

#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// A task, and the callbacks that run on the main thread when it has ended.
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
// In the first frame after the task has ended, one of the two callbacks is called. If the task was cancelled,
// neither is called.
class IVexelSafeAsyncManager {
public:
    template <class T>
    using SuccessCallBack = typename TaskSteps::Taking<T>::Action;
    using FailureCallBack = std::function<void(const AggregateError&)>;

    virtual ~IVexelSafeAsyncManager() = default;

    // Any thread may call this and `ExecuteActionOnMainThread`.
    template <class T>
    void AddTaskCompletionInstruction(Task<T> basisTask, SuccessCallBack<T> successCallBack,
                                      FailureCallBack failureCallBack);

    // Called once a frame on the main thread. The callbacks run in the order in which they were added.
    virtual void CheckForandExecuteTheCompletionInstructionsOfCompletedTasks() = 0;

    // Runs in the next frame.
    virtual void ExecuteActionOnMainThread(std::function<void()> actionToExecute) = 0;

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
