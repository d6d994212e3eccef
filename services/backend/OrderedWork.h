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

    // Waits for the piece that is running. Drops the others, and all that are posted later.
    void Close() const;

private:
    struct State {
        std::mutex running;  // held while a piece runs
        std::mutex queued;
        std::deque<std::function<void()>> pieces;
        bool isAtWork = false, isClosed = false;
    };
    static void Work(const std::shared_ptr<State>& state);

    std::shared_ptr<State> _state = std::make_shared<State>();
};

}  // namespace Services
