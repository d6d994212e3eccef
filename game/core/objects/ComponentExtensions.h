#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

// Search for components below an object, without the object itself.
namespace Slots {

// Searches only the direct children; may be null.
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
