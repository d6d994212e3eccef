/*
 * Steps a chain of routines that await each other: `_current` is the innermost one, and each
 * promise's `caller` leads back outwards.
 */
#include "engine/object/Routine.h"

namespace Engine {

RoutineRun::RoutineRun(Routine routine) : _routine(std::move(routine)), _current(_routine._handle) {
    if (_current) _current.promise().run = this;
}

void RoutineRun::WaitFor(Routine::Handle caller, Routine& inner) {
    _current = inner._handle;
    _current.promise().run = this;
    _current.promise().caller = caller;
}

void RoutineRun::Finish(Routine& inner) {
    if (!inner) return;
    if (const std::exception_ptr failure = inner._handle.promise().failure) std::rethrow_exception(failure);
}

// An awaited routine that ends hands over to its caller in the same call, and the caller's
// `Finish` rethrows its failure. Without a caller, the failure leaves from here.
bool RoutineRun::Advance() {
    _wait = {};
    while (_current) {
        const Routine::Handle stepped = _current;
        Routine::promise_type& promise = stepped.promise();
        // A deleted owner ends the whole chain, callers included.
        if (promise.life && !*promise.life) return false;
        _running = true;
        stepped.resume();
        _running = false;
        if (_current != stepped) continue;  // it awaits another routine, which begins at once
        if (!stepped.done()) return true;
        _current = promise.caller;
        if (!_current && promise.failure) std::rethrow_exception(promise.failure);
    }
    return false;
}

}  // namespace Engine
