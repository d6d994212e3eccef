/*
 * Turns a C++ class into a `Class` record and registers it while static objects are initialized.
 * `Described` takes the member lists that `AUTHORED` has attached to the class and hands them to
 * `Describe`, which makes a `Field` of each data member and an `Operation` of each function. The
 * functions stored in these take an `Object&` and cast it down without a check, so the object has
 * to be of the described class or one derived from it.
 */
#pragma once

#include "engine/object/Value.h"

// Registers a class with its base, in the source file of that class: `DESCRIBED(Reel, Component);`
#define DESCRIBED(T, Base) static const ::Engine::Described<T, Base> described##T(#T)

namespace Engine {

class Component;

// Static tables of plain function pointers compile quickly, and there are hundreds of described classes.
namespace Description {

// Stands in `inherited` until the first lookup. Static objects of different source files are
// initialized in no fixed order, so a base may be registered after the classes derived from it.
inline constexpr std::size_t kIncomplete = ~std::size_t(0);

void Register(Class description);

template <class T>
inline constexpr bool mustBeSettled = false;
// Holds for a bare `Ref` alone; a vector of them keeps the `false` above.
template <class T>
inline constexpr bool mustBeSettled<Ref<T>> = true;

template <class T, auto Member>
void* At(Object& object) {
    return &(static_cast<T&>(object).*Member);
}

template <class T, class D>
Field FieldOf() {
    using Type = std::remove_reference_t<decltype(std::declval<T&>().*D::pointer)>;
    // Adding the comparison steps over a leading underscore: `_delay` becomes `delay`, and `delay`
    // stays as it is.
    return {D::name + (D::name[0] == '_'), &At<T, D::pointer>, &typeOf<Type>, mustBeSettled<Type>};
}

// Each pointer has to lead to a value of the decayed parameter type: for `const std::string&`, to
// a `std::string`. Neither their number nor their types are checked here.
template <class T, auto Member, class... Args, std::size_t... I>
void Call(Object& target, [[maybe_unused]] const void* const* arguments, std::index_sequence<I...>) {
    (static_cast<T&>(target).*Member)(*static_cast<const std::decay_t<Args>*>(arguments[I])...);
}

template <class T, auto Member, class... Args>
Operation OperationOf(const char* name) {
    // The member is a template argument, so the lambda captures nothing and converts to the plain
    // function pointer in `Operation`.
    return {name, {&typeOf<std::decay_t<Args>>...}, [](Object& target, const void* const* arguments) {
                Call<T, Member, Args...>(target, arguments, std::index_sequence_for<Args...>());
            }};
}
// The unnamed pointer is passed only for its type, from which `Args` is deduced. What the
// operation returns is dropped.
template <class T, auto Member, class R, class Base, class... Args>
Operation OperationFrom(const char* name, R (Base::*)(Args...)) {
    return OperationOf<T, Member, Args...>(name);
}
template <class T, auto Member, class R, class Base, class... Args>
Operation OperationFrom(const char* name, R (Base::*)(Args...) const) {
    return OperationOf<T, Member, Args...>(name);
}

// True unless the class inherits the hook from `Component` unchanged.
#define ENGINE_HAS_HOOK(T, Hook) \
    !requires { requires std::is_same_v<decltype(&T::Hook), decltype(&C::Hook)>; }
// `&T::OnFrame` has the type of the class that declares the hook: the same as `&C::OnFrame` if it
// is inherited unchanged, another if `T` or a class in between overrides it. A hook that can't be
// named from here, such as a private one, fails the inner requirement and counts as overridden
// too.
template <class T, class C>
constexpr unsigned HooksOf() {
    if constexpr (std::is_convertible_v<T*, C*>)
        return (ENGINE_HAS_HOOK(T, OnFrame) ? kFrame : 0u) |
               (ENGINE_HAS_HOOK(T, OnLateFrame) ? kLateFrame : 0u) |
               (ENGINE_HAS_HOOK(T, OnAnimate) ? kAnimate : 0u) | (ENGINE_HAS_HOOK(T, OnDraw) ? kDraw : 0u);
    else
        return 0;
}
#undef ENGINE_HAS_HOOK

template <class T, class... F, class... O>
Class Describe(const char* name, std::type_index base, boost::mp11::mp_list<F...>,
               boost::mp11::mp_list<O...>) {
    std::unique_ptr<Object> (*create)() = nullptr;
    if constexpr (!std::is_abstract_v<T>)
        create = []() -> std::unique_ptr<Object> { return std::make_unique<T>(); };
    return {name,
            typeid(T),
            base,
            create,
            {FieldOf<T, F>()...},
            {OperationFrom<T, O::pointer>(O::name, O::pointer)...},
            HooksOf<T, Component>(),
            kIncomplete};
}

}  // namespace Description

template <class T, class Base>
struct Described {  // only its own members; `Class.cpp` adds the inherited ones
    static_assert(std::is_base_of_v<Base, T>);

    explicit Described(const char* name) {
        using namespace boost::describe;
        using boost::mp11::mp_list;
        using boost::mp11::mp_rename;
        // A class without `AUTHORED` is registered too, with no members of its own, so that it can
        // be found and can inherit some.
        if constexpr (has_describe_members<T>::value)
            Description::Register(Description::Describe<T>(
                name, typeid(Base), mp_rename<describe_members<T, mod_any_access>, mp_list>(),
                mp_rename<describe_members<T, mod_any_access | mod_function>, mp_list>()));
        else
            Description::Register(Description::Describe<T>(name, typeid(Base), mp_list<>(), mp_list<>()));
    }
};

}  // namespace Engine
