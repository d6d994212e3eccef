#pragma once

#include <gtest/gtest.h>

#include "engine/tasks/MainThread.h"
#include "engine/tasks/WorkerPool.h"

namespace Engine {

// Runs the workers and the main thread's callbacks until the task has ended. Only tests may wait in this way,
// never the game.
template <class T>
const Task<T>& Finished(const Task<T>& task) {
    for (int rounds = 0; !task.IsCompleted(); ++rounds) {
        WorkerPool::WaitUntilIdle();
        if (task.IsCompleted()) break;
        if (rounds == 1000) throw std::runtime_error("the task has nothing to wait for, and has not ended");
        MainThread::RunPosted();
    }
    return task;
}

}  // namespace Engine
