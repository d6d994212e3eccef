#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <mutex>

namespace Services {

// Work that is done beside the main thread, one piece after another in the order of posting.
class OrderedWork {
public:
    void Post(std::function<void()> piece) const;

    // Waits for the piece that is running; the others are dropped, and so is whatever is posted later.
    void Close() const;

private:
    struct State {
        std::mutex running;  // held by the piece that runs
        std::mutex queued;
        std::deque<std::function<void()>> pieces;
        bool isAtWork = false, isClosed = false;
    };
    static void Work(const std::shared_ptr<State>& state);

    std::shared_ptr<State> _state = std::make_shared<State>();
};

}  // namespace Services
