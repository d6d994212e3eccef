#pragma once

#include <mutex>

#include "engine/tasks/WorkerPool.h"
#include "game/core/tasks/TaskExtensions.h"

namespace Slots {

// Work that is done once for all who ask for it at the same time.
template <class T = void>
class SingleFlight {
public:
    // The task that runs already; if there is none, the work begins on a worker.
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
    // Before the task ends, so that whoever learns of its end can begin anew.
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

// For workers: waits for the task's result, and throws what went wrong just as the task's work threw it.
template <class T>
T Await(const Task<T>& task) {
    task.Wait();
    task.ThrowFirstCause();
    return task.Result();
}

}  // namespace Slots
