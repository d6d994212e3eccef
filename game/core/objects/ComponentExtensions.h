#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

// Searches below a component that leave out its own object.
namespace Slots {

// On the children themselves, and no deeper; may be none.
template <class T>
Engine::Ref<T> GetComponentInOnlyChildren(const Engine::Component& component) {
    for (const auto& child : component.Host().Children())
        if (T* found = child->template Get<T>()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> GetComponentsInOnlyChildren(const Engine::Component& component, bool includeInactive) {
    std::vector<T*> found = component.Host().GetAllInChildren<T>(includeInactive);
    std::erase_if(found, [&](const T* one) { return &one->Host() == &component.Host(); });
    return found;
}

}  // namespace Slots
