/*
 * Makes an event's calls and keeps its list of listeners steady meanwhile. Removing only marks a
 * listener while a raise is under way, because the raise walks the list by index and may itself be
 * nested in another. Each call is guarded by itself, so that an exception is logged and the next
 * call follows.
 */
#include "engine/object/Event.h"

#include "engine/object/Class.h"
#include "engine/object/Log.h"

namespace Engine {

void ThrowMissing(const std::type_info& type) {
    throw std::logic_error("a missing " + NameOf(type) + " was used");
}

// For the log, after a listener has thrown. The listener may have been deleted meanwhile.
static std::string Named(const Object* object) {
    return object ? NameOf(typeid(*object)) : "one that has gone";
}

void AuthoredCall::operator()(const void* const* values) const {
    Object* object = target;
    if (!object) return;
    // A fixed value takes the place of whatever the event was raised with: an authored `false`
    // arrives as the single argument.
    const void* const own[] = {fixed.get()};
    operation->call(*object, fixed ? own : values);
}

void EventBase::Remove(const Binding& binding) {
    // Goes from the back, so the latest of equal listeners leaves first: A, B, A becomes A, B.
    // Functions have an empty binding and are passed over.
    for (auto i = _listeners.rbegin(); i != _listeners.rend(); ++i) {
        if (i->removed || i->function || i->binding != binding) continue;
        i->removed = true;
        break;
    }
    if (!_raising) DropRemoved();
}

void EventBase::RemoveAllListeners() {
    for (Listener& listener : _listeners) listener.removed = true;
    if (!_raising) DropRemoved();
}

void EventBase::RemoveListenersOf(const Object* owner) {
    for (Listener& listener : _listeners) listener.removed |= *listener.owner == owner;
    if (!_raising) DropRemoved();
}

bool EventBase::HasListeners() const {
    // Authored calls count here even if their target has gone.
    return !_authored.empty() ||
           std::ranges::any_of(_listeners, [](const Listener& l) { return !l.removed && *l.owner; });
}

void EventBase::Raise(const void* const* values, void* arguments) {
    ++_raising;
    for (std::size_t i = 0; i < _authored.size(); ++i) {
        // A copy, since the call may change the authored list; the loop reads its size anew each
        // time for the same reason.
        const AuthoredCall call = _authored[i];
        try {
            call(values);
        } catch (...) {
            LogCurrentException("content's call of " + Named(call.target) + "." +
                                std::string(call.operation->name));
        }
    }
    // The count is fixed before the first call: if the second of three listeners adds another,
    // this raise still ends after three.
    for (std::size_t i = 0, count = _listeners.size(); i < count; ++i) {
        const Listener listener = _listeners[i];  // a copy: the call may add listeners
        if (listener.removed || !*listener.owner) continue;
        try {
            listener.call(listener, arguments);
        } catch (...) {
            LogCurrentException("a listener of " + Named(*listener.owner));
        }
    }
    // Only the outermost raise reaches 0 and may erase entries.
    if (!--_raising) DropRemoved();
}

void EventBase::DropRemoved() {
    std::erase_if(_listeners, [](const Listener& listener) { return listener.removed || !*listener.owner; });
}

}  // namespace Engine
