#pragma once

#include <memory>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace Engine {

// The base of all that others refer to (`Ref`), and of all that listens to events. For the main thread alone.
class Object {
public:
    Object() = default;
    Object(const Object&) {}
    Object& operator=(const Object&) { return *this; }
    virtual ~Object() { EndLife(); }

    // Holds this object's address until its life ends, for all who refer to it.
    const std::shared_ptr<Object*>& Life() const {
        if (!_life) _life = std::make_shared<Object*>(const_cast<Object*>(this));
        return _life;
    }

    // From here on every reference reads as missing. The scene calls it before it deletes an object, so that
    // nobody is called in the middle of its destructors.
    void EndLife() {
        if (_life) *_life = nullptr;
    }

private:
    friend struct Copying;

    mutable std::shared_ptr<Object*> _life;
    mutable Object* _copy = nullptr;  // while the template that it belongs to is copied
};

// The target may be an interface, which is no `Object` itself; the class that implements it is.
template <class T>
const std::shared_ptr<Object*>& LifeOf(const T& target) {
    if constexpr (std::is_base_of_v<Object, T>)
        return target.Life();
    else
        return dynamic_cast<const Object&>(target).Life();
}

[[noreturn]] void ThrowMissing(const std::type_info& type);

// A reference that reads as missing once its target is gone. Using a missing one throws: the hook, listener
// or routine that did so ends with a log line, and the game goes on.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(T* target) : _life(target ? LifeOf(*target) : nullptr), _target(target) {}
    template <class Derived>
        requires(std::is_convertible_v<Derived*, T*>)
    Ref(const Ref<Derived>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return _life && *_life ? _target : nullptr; }
    operator T*() const { return Get(); }
    T* operator->() const {
        if (T* target = Get()) return target;
        ThrowMissing(typeid(T));
    }
    T& operator*() const { return *operator->(); }

private:
    std::shared_ptr<Object*> _life;
    T* _target = nullptr;
};

// A reference that content may leave empty. A plain `Ref` must refer to something when its template is
// loaded.
template <class T>
class OptionalRef : public Ref<T> {
public:
    using Ref<T>::Ref;
    OptionalRef() = default;
    OptionalRef(const Ref<T>& other) : Ref<T>(other) {}
};

// A callback that does nothing once its owner is gone: `Tied(this, [this](int row) { ... })`.
template <class Owner, class Callback>
auto Tied(Owner* owner, Callback callback) {
    return [owner = Ref<Owner>(owner), callback = std::move(callback)](auto&&... arguments) mutable {
        if (owner) callback(std::forward<decltype(arguments)>(arguments)...);
    };
}

// Exactly this class; `dynamic_cast` answers for "this class or a derived one".
template <class T, class U>
bool IsExactly(const U& object) {
    return typeid(object) == typeid(T);
}

// Data that artists author, shared by reference and never copied with a template: configurations, event
// identifiers, pictures, sounds. It is unloaded when nothing refers to it any more.
class Asset : public Object {
public:
    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }

private:
    std::string _name;
};

}  // namespace Engine
