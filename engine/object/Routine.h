#pragma once

#include <coroutine>
#include <exception>
#include <functional>
#include <utility>

#include "engine/object/Object.h"

namespace Engine {

class RoutineRun;

// The reason for which a routine pauses.
struct Wait {
    enum Kind { kNextFrame, kEndOfFrame, kSeconds, kRealSeconds, kCondition };

    Kind kind = kNextFrame;
    double seconds = 0;
    std::function<bool()> until = nullptr;
};

// A timed sequence that the frame loop steps: a member function with its parameters by value.
//
//     Routine Reel::Spin(int frames) {
//         while (frames-- > 0) co_await NextFrame();
//         co_await Bounce();        // another routine, to its end
//         co_await Seconds(0.2f);   // of game time; never less than a frame
//     }
//
// A routine ends silently when the object whose member it is has been deleted. Calling the function only
// makes the routine; it runs once it is started or awaited.
class [[nodiscard]] Routine {
public:
    struct promise_type;
    using Handle = std::coroutine_handle<promise_type>;

    struct promise_type {
        promise_type() = default;
        template <class Self, class... Args>
            requires requires(Self& self) { self.Life(); }
        promise_type(Self& self, Args&&...) : life(self.Life()) {}

        Routine get_return_object() { return Routine(Handle::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }

        std::shared_ptr<Object*> life;  // of the object whose member it is
        RoutineRun* run = nullptr;
        Handle caller;  // the routine that waits for this one
        std::exception_ptr failure;
    };

    Routine() = default;
    Routine(Routine&& other) noexcept : _handle(std::exchange(other._handle, {})) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(_handle, other._handle);
        return *this;
    }
    ~Routine() {
        if (_handle) _handle.destroy();
    }

    explicit operator bool() const { return bool(_handle); }

private:
    friend RoutineRun;
    explicit Routine(Handle handle) : _handle(handle) {}

    Handle _handle;
};

// Runs a routine, and the routines that it awaits, from one pause to the next.
class RoutineRun {
public:
    explicit RoutineRun(Routine routine);

    // Runs on to the next pause; false once the routine has ended. Throws what the routine throws.
    bool Advance();
    Wait& CurrentWait() { return _wait; }
    bool IsRunning() const { return _running; }

    void WaitFor(Wait wait) { _wait = std::move(wait); }
    void WaitFor(Routine::Handle caller, Routine& inner);
    static void Finish(Routine& inner);  // passes on what the inner routine has thrown

private:
    Routine _routine;
    Routine::Handle _current;
    Wait _wait;
    bool _running = false;
};

struct WaitAwaiter {
    Wait wait;

    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Handle handle) { handle.promise().run->WaitFor(std::move(wait)); }
    void await_resume() const noexcept {}
};
struct RoutineAwaiter {
    Routine inner;

    bool await_ready() const noexcept { return !inner; }
    void await_suspend(Routine::Handle handle) { handle.promise().run->WaitFor(handle, inner); }
    void await_resume() { RoutineRun::Finish(inner); }
};
inline RoutineAwaiter operator co_await(Routine&& routine) { return {std::move(routine)}; }

inline WaitAwaiter NextFrame() { return {}; }
inline WaitAwaiter EndOfFrame() { return {{Wait::kEndOfFrame}}; }  // after drawing
inline WaitAwaiter Seconds(double seconds) { return {{Wait::kSeconds, seconds}}; }
inline WaitAwaiter RealSeconds(double seconds) { return {{Wait::kRealSeconds, seconds}}; }

// The condition is tested once a frame, beginning with the next one.
inline WaitAwaiter Until(std::function<bool()> condition) {
    return {{Wait::kCondition, 0, std::move(condition)}};
}
inline WaitAwaiter While(std::function<bool()> condition) {
    return Until([condition = std::move(condition)] { return !condition(); });
}

}  // namespace Engine
