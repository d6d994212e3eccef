#pragma once

#include <mutex>

#include "engine/tasks/WorkerPool.h"
#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// Runs a piece of work once for all callers that ask for it at the same time.
template <class T = void>
class SingleFlight {
public:
    // Returns the running task. If there is none, starts the work on a worker thread.
    Task<T> Join(std::function<T()> work) {
        const std::lock_guard lock(_mutex);
        if (!_inFlight)
            _inFlight = Engine::WorkerPool::Run([this, work = std::move(work)] {
                const Landing landing{*this};
                return work();
            });
        return _inFlight;
    }

private:
    // Clears the running task before its end is reported, so that a continuation can start the work again.
    struct Landing {
        SingleFlight& flight;
        ~Landing() {
            const std::lock_guard lock(flight._mutex);
            flight._inFlight = {};
        }
    };

    std::mutex _mutex;
    Task<T> _inFlight;
};

// Waits for the task's result, or throws the original error of the task. Blocks, so use it on worker threads
// only.
template <class T>
T Await(const Task<T>& task) {
    task.Wait();
    task.ThrowFirstCause();
    return task.Result();
}

}  // namespace Slots
