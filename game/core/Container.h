#pragma once

#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "game/core/Errors.h"

namespace Slots {

// Holds the game's long-lived services under their interfaces. They are bound at start-up, and resolved
// wherever they are needed.
class Container {
public:
    // Every `Resolve` returns this one object. It may be null, which also counts as bound.
    template <class Interface>
    void Bind(std::shared_ptr<Interface> single) {
        BindToEach<Interface>([single = std::move(single)] { return single; });
    }
    // Every `Resolve` makes a new object.
    template <class Interface>
    void BindToEach(std::function<std::shared_ptr<Interface>()> make) {
        _bindings[typeid(Interface)] = [make = std::move(make)] { return std::shared_ptr<void>(make()); };
    }

    template <class Interface>
    bool IsBound() const {
        return _bindings.contains(typeid(Interface));
    }
    template <class Interface>
    std::shared_ptr<Interface> Resolve() const {
        const auto bound = _bindings.find(typeid(Interface));
        if (bound == _bindings.end())
            throw KeyNotFoundError(std::string("nothing is bound to ") + typeid(Interface).name());
        return std::static_pointer_cast<Interface>(bound->second());
    }

private:
    std::unordered_map<std::type_index, std::function<std::shared_ptr<void>()>> _bindings;
};

}  // namespace Slots
