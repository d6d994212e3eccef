#pragma once

#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>

#include "game/core/Errors.h"

namespace Slots {

// The game's long-lived services by their interfaces: bound at start-up, then asked for by whoever needs
// them.
class Container {
public:
    // One for all who ask. It may be none: that is an answer too.
    template <class Interface>
    void Bind(std::shared_ptr<Interface> single) {
        BindToEach<Interface>([single = std::move(single)] { return single; });
    }
    // A new one for each who asks.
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
