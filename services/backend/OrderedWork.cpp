/*
 * Runs the posted pieces on the worker pool, with at most one worker at a time per queue. `Post`
 * starts a worker only if none is at work, and `Work` takes pieces until the queue is empty.
 */
#include "services/backend/OrderedWork.h"

#include "engine/object/Log.h"
#include "engine/tasks/WorkerPool.h"

namespace Services {

void OrderedWork::Post(std::function<void()> piece) const {
    const std::scoped_lock lock(_state->queued);
    if (_state->isClosed) return;
    _state->pieces.push_back(std::move(piece));
    if (std::exchange(_state->isAtWork, true)) return;
    Engine::WorkerPool::Post([state = _state] { Work(state); });
}

void OrderedWork::Work(const std::shared_ptr<State>& state) {
    while (true) {
        const std::scoped_lock running(state->running);
        std::function<void()> piece;
        {
            const std::scoped_lock lock(state->queued);
            // Found empty and marked idle under one lock, so a piece posted at the same moment is
            // either seen here or starts a new worker.
            state->isAtWork = !state->pieces.empty();
            if (!state->isAtWork) return;
            piece = std::move(state->pieces.front());
            state->pieces.pop_front();
        }
        try {
            piece();
        } catch (...) {
            Engine::LogCurrentException("a service");
        }
    }
}

void OrderedWork::Close() const {
    {
        const std::scoped_lock lock(_state->queued);
        _state->isClosed = true;
        _state->pieces.clear();
    }
    const std::scoped_lock running(_state->running);
}

}  // namespace Services
