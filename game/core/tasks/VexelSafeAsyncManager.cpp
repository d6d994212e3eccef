/*
 * Keeps callbacks with the tasks they wait for, and runs them when the main thread asks. New
 * entries are appended under the lock. Once a frame the completed ones are moved out under the
 * same lock, and then carried out without it.
 */
#include "game/core/tasks/VexelSafeAsyncManager.h"

#include <algorithm>

#include "game/core/logging/Logger.h"

namespace Slots {
namespace {

const Logger asyncLogger("VexelSafeAsyncManager");

void Carry(ITaskCompletionInstruction& instruction) {
    const Task<>& task = instruction.BasisTask();
    if (task.Status() == Engine::TaskStatus::kSucceeded) instruction.InvokeSuccessCallBack();
    if (task.Status() == Engine::TaskStatus::kFaulted)
        instruction.InvokeFailureCallBack(task.Error().Flattened());
}

}  // namespace

void VexelSafeAsyncManager::Add(std::unique_ptr<ITaskCompletionInstruction> instruction) {
    const std::lock_guard lock(_mutex);
    _uponTaskCompletionInstructionList.push_back(std::move(instruction));
}

void VexelSafeAsyncManager::ExecuteActionOnMainThread(std::function<void()> actionToExecute) {
    // The task has already ended, so the next check takes it. The failure callback can be null
    // because it is never called.
    AddTaskCompletionInstruction(Task<>::Completed(), std::move(actionToExecute), nullptr);
}

void VexelSafeAsyncManager::CheckForandExecuteTheCompletionInstructionsOfCompletedTasks() {
    // The list is taken once, so what a callback adds waits for the next frame. The try block is
    // inside the loop, so one failing callback doesn't stop the rest.
    for (const auto& instruction : TakeCompleted()) try {
            Carry(*instruction);
        } catch (...) {
            asyncLogger.Error(Engine::TextOf(std::current_exception()));
        }
}

VexelSafeAsyncManager::Instructions VexelSafeAsyncManager::TakeCompleted() {
    const std::lock_guard lock(_mutex);
    auto& all = _uponTaskCompletionInstructionList;
    // Moves pending instructions to the front and keeps both groups in order: with A ended, B
    // pending and C ended, the list becomes B, A, C.
    const auto completed = std::stable_partition(all.begin(), all.end(), [](const auto& instruction) {
        return !instruction->BasisTask().IsCompleted();
    });
    Instructions taken(std::make_move_iterator(completed), std::make_move_iterator(all.end()));
    all.erase(completed, all.end());
    return taken;
}

}  // namespace Slots
