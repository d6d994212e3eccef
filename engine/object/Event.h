#pragma once

#include <array>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <tuple>
#include <vector>

#include "engine/object/Object.h"

namespace Engine {

struct Operation;

// A call that content has bound to an event: `"Lamp.SetActive": false`. Its value is read and checked when
// the content loads, not when the call is made.
struct AuthoredCall {
    Ref<Object> target;
    std::shared_ptr<Asset> asset;  // keeps a target that is an asset alive
    const Operation* operation = nullptr;
    std::shared_ptr<void> fixed;  // the authored value; null if the event's own values are passed on

    void operator()(const void* const* values) const;
};

// The part of an event that doesn't depend on its values. The hundreds of event types compile quickly by it.
class EventBase {
public:
    std::vector<AuthoredCall>& Authored() { return _authored; }
    const std::vector<AuthoredCall>& Authored() const { return _authored; }

    // Removes the listeners that code has added. Calls that content has bound stay.
    void RemoveAllListeners();
    void RemoveListenersOf(const Object* owner);
    bool HasListeners() const;

protected:
    using Binding = std::array<std::byte, 3 * sizeof(void*)>;  // a target and its member function

    struct Listener {
        std::shared_ptr<Object*> owner;
        Binding binding{};
        void (*call)(const Listener& listener, void* arguments) = nullptr;
        std::shared_ptr<void> function = nullptr;  // used in place of `binding`, if set
        bool removed = false;
    };

    void Add(Listener listener) { _listeners.push_back(std::move(listener)); }
    void Remove(const Binding& binding);
    void Raise(const void* const* values, void* arguments);

private:
    void DropRemoved();

    std::vector<AuthoredCall> _authored;
    std::vector<Listener> _listeners;
    int _raising = 0;
};

// Calls what content has bound, then its listeners in the order of adding. A listener is an (owner,
// operation) pair: it can be added twice, is removed by naming it again, and drops out with its owner. A
// listener may add others, which are first called at the next raise, and remove others, which are then
// skipped. What a listener throws is logged, and the others are still called.
template <class... Args>
class Event : public EventBase {
public:
    // The operation may be one of a base class of the owner.
    template <class Owner, class Base>
    void Add(Owner* owner, void (Base::*operation)(Args...)) {
        EventBase::Add({LifeOf(*owner), Bind<Base>(owner, operation), &CallMember<Base>});
    }
    template <class Owner, class Base>
    void Remove(Owner* owner, void (Base::*operation)(Args...)) {
        EventBase::Remove(Bind<Base>(owner, operation));
    }

    // A function that goes with its owner, or with `RemoveListenersOf(owner)`.
    template <class Owner>
    void Add(Owner* owner, std::function<void(Args...)> function) {
        auto shared = std::make_shared<std::function<void(Args...)>>(std::move(function));
        EventBase::Add({LifeOf(*owner), {}, &CallFunction, std::move(shared)});
    }

    void operator()(Args... args) {
        const void* const values[] = {&args..., nullptr};
        std::tuple<Args&...> arguments(args...);
        Raise(values, &arguments);
    }

private:
    template <class Base>
    static Binding Bind(Base* target, void (Base::*operation)(Args...)) {
        Binding binding{};
        static_assert(sizeof target + sizeof operation <= sizeof binding);
        std::memcpy(binding.data(), &target, sizeof target);
        std::memcpy(binding.data() + sizeof target, &operation, sizeof operation);
        return binding;
    }

    template <class Base>
    static void CallMember(const Listener& listener, void* arguments) {
        Base* target;
        void (Base::*operation)(Args...);
        std::memcpy(&target, listener.binding.data(), sizeof target);
        std::memcpy(&operation, listener.binding.data() + sizeof target, sizeof operation);
        std::apply([&](Args&... args) { (target->*operation)(args...); },
                   *static_cast<std::tuple<Args&...>*>(arguments));
    }

    static void CallFunction(const Listener& listener, void* arguments) {
        std::apply(*static_cast<std::function<void(Args...)>*>(listener.function.get()),
                   *static_cast<std::tuple<Args&...>*>(arguments));
    }
};

}  // namespace Engine
