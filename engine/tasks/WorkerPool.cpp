#include "engine/tasks/WorkerPool.h"

#include <unistd.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/object/Log.h"

namespace Engine::WorkerPool {
namespace {

constexpr std::size_t kMostAtOnce = 16;  // most of them wait for the network

thread_local bool isWorker = false;

struct Pool {
    ~Pool() { Stop(); }

    std::mutex mutex;
    std::condition_variable offered, idle, pauseEnded;
    std::deque<std::function<void()>> queue;
    std::vector<std::thread> threads;
    std::size_t free = 0;     // threads without work
    std::size_t running = 0;  // threads with work, except those in a pause
    bool isInStep = false, isOpen = true, isStopping = false;

    // The functions below, except `Work` and `Stop`, are called with the mutex held.
    bool IsIdle() const { return queue.empty() && running == 0; }
    std::size_t MostAtOnce() const { return isInStep ? 1 : kMostAtOnce; }
    bool MayBeginOne() const { return isOpen && !queue.empty() && running < MostAtOnce(); }

    // Called after each change that may let work begin, or leave the pool idle.
    void Review() {
        if (IsIdle()) idle.notify_all();
        if (!MayBeginOne() || isStopping) return;
        if (free < queue.size() && running + free < MostAtOnce()) {
            threads.emplace_back([this] { Work(); });
            ++free;
        }
        offered.notify_one();
    }

    void Work() {
        isWorker = true;
        std::unique_lock lock(mutex);
        while (true) {
            offered.wait(lock, [this] { return isStopping || MayBeginOne(); });
            if (isStopping) return;
            std::function<void()> work = std::move(queue.front());
            queue.pop_front();
            --free;
            ++running;
            lock.unlock();
            try {
                work();
            } catch (...) {
                LogCurrentException("a worker");
            }
            work = nullptr;  // before the worker counts as idle: destructors may still have work to do
            lock.lock();
            --running;
            ++free;
            Review();
        }
    }

    void WaitUntilIdle(std::unique_lock<std::mutex>& lock) {
        isOpen = true;
        Review();
        idle.wait(lock, [this] { return IsIdle(); });
        isOpen = !isInStep;
    }

    // For a forked process, which has none of the threads. They can neither be joined nor notified, so their
    // objects are overwritten by new ones without being destroyed.
    void ForgetThreads() {
        new (&threads) std::vector<std::thread>;
        for (std::condition_variable* one : {&offered, &idle, &pauseEnded}) new (one) std::condition_variable;
        free = 0;
    }

    void Stop() {
        std::deque<std::function<void()>> dropped;
        std::vector<std::thread> ending;
        {
            const std::lock_guard lock(mutex);
            isStopping = true;
            dropped.swap(queue);
            ending.swap(threads);
            offered.notify_all();
            pauseEnded.notify_all();
        }
        for (std::thread& thread : ending) thread.join();
    }
};

Pool& ThePool() {
    static Pool pool;
    return pool;
}

}  // namespace

void Post(std::function<void()> work) {
    Pool& pool = ThePool();
    const std::lock_guard lock(pool.mutex);
    if (pool.isStopping) return;
    pool.queue.push_back(std::move(work));
    pool.Review();
}

bool IsIdle() {
    Pool& pool = ThePool();
    const std::lock_guard lock(pool.mutex);
    return pool.IsIdle();
}

void WaitUntilIdle() {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    pool.WaitUntilIdle(lock);
}

pid_t Fork() {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    pool.WaitUntilIdle(lock);
    const pid_t process = fork();
    if (process == 0) pool.ForgetThreads();
    return process;
}

void RunInStep(bool inStep) {
    Pool& pool = ThePool();
    const std::lock_guard lock(pool.mutex);
    pool.isInStep = inStep;
    pool.isOpen = !inStep;
    pool.Review();
}

void Stop() { ThePool().Stop(); }

bool IsStopping() {
    Pool& pool = ThePool();
    const std::lock_guard lock(pool.mutex);
    return pool.isStopping;
}

void Pause::Last() {
    Pool& pool = ThePool();
    std::unique_lock lock(pool.mutex);
    if (isWorker && !_isOver) {
        _isWorkerWaiting = true;
        --pool.running;
        pool.Review();
    }
    pool.pauseEnded.wait(lock, [&] { return (_isOver && !_isWorkerWaiting) || pool.isStopping; });
    if (std::exchange(_isWorkerWaiting, false)) ++pool.running;
}

void Pause::End() {
    Pool& pool = ThePool();
    const std::lock_guard lock(pool.mutex);
    _isOver = true;
    // The worker is counted here and not when it wakes up: in between the pool would look idle.
    const auto goOn = [this, &pool] {
        if (std::exchange(_isWorkerWaiting, false)) ++pool.running;
        pool.pauseEnded.notify_all();
    };
    if (!_isWorkerWaiting || !pool.isInStep) return goOn();
    // In step, a worker that goes on waits for its turn, like new work.
    pool.queue.emplace_back([goOn, &pool] {
        const std::lock_guard turn(pool.mutex);
        goOn();
    });
    pool.Review();
}

}  // namespace Engine::WorkerPool
