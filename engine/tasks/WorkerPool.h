#pragma once

#include <sys/types.h>

#include <functional>
#include <type_traits>

#include "engine/tasks/Task.h"

// Runs work beside the main thread. Work may block, on the network or on other tasks: as many threads as are
// needed are started, up to a limit that those waiting for a task don't count for.
namespace Engine::WorkerPool {

void Post(std::function<void()> work);

// The task has the work's result, or fails with what it throws.
template <class Work>
auto Run(Work work) -> Task<std::invoke_result_t<Work>> {
    using T = std::invoke_result_t<Work>;
    const CompletionSource<T> source;
    Post([source, work = std::move(work)]() mutable {
        try {
            if constexpr (std::is_void_v<T>) {
                work();
                source.Succeed();
            } else {
                source.Succeed(work());
            }
        } catch (...) {
            source.Fail(std::current_exception());
        }
    });
    return source.Task();
}

// True if nothing is queued or running. Work that waits for a task does not count, because only the main
// thread can help it on.
bool IsIdle();

// For scripts and tests, which begin a frame only when the workers are done.
void WaitUntilIdle();

// Forks the process while the pool is idle. A worker that held a lock would leave it closed for ever in the
// new process, which begins without workers and starts its own.
pid_t Fork();

// A scripted run repeats exactly: from now on the work is done one piece after another, in the order of
// posting, and only inside `WaitUntilIdle`.
void RunInStep(bool inStep = true);

// The program ends: what is queued is dropped, what runs comes to its end. Call it last in `main`, while all
// that workers use is still there.
void Stop();
bool IsStopping();

// Lets a worker wait for another thread. A waiting worker does not count as running.
class Pause {
public:
    void Last();  // returns after `End`, or when the pool stops
    void End();   // from here on the worker counts as running again

private:
    bool _isOver = false, _isWorkerWaiting = false;
};

}  // namespace Engine::WorkerPool
