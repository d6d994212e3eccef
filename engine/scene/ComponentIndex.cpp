/*
 * Keeps references to components in one list for each exact class, so that a search judges classes
 * instead of single components. Matches are then filtered by their place below the root and sorted
 * like the hierarchy. References to destroyed components are swept out when a list is full or
 * about to be searched.
 */
#include "engine/scene/ComponentIndex.h"

namespace Engine {
namespace {

void Sweep(std::vector<Ref<Component>>& components) {
    std::erase_if(components, [](const Ref<Component>& component) { return !component; });
}

// The index also has the components of templates, which lie below no root.
bool IsReachable(const Component& component, const SceneObject& root, bool inactiveToo) {
    for (const SceneObject* object = &component.Host(); object; object = object->Holder()) {
        // The root itself counts: if it is inactive, nothing below it is found. Holders above the
        // root aren't looked at.
        if (!inactiveToo && !object->IsActive()) return false;
        if (object == &root) return true;
    }
    return false;
}

// Sorts like the hierarchy: an object's own components come before its children.
std::vector<std::ptrdiff_t> PlaceInHierarchy(const Component& component) {
    const auto& beside = component.Host().Components();
    // Counted from the end, so it is negative and comes before any child's index. With sibling
    // indexes 0 and 1 on the way down, the second of three components gets {0, 1, -2}, the only
    // one of the first child below {0, 1, 0, -1}.
    std::vector place{std::ranges::find(beside, &component, &std::unique_ptr<Component>::get) - beside.end()};
    for (const SceneObject* object = &component.Host(); object; object = object->Holder())
        place.push_back(std::ptrdiff_t(object->SiblingIndex()));
    std::ranges::reverse(place);
    return place;
}

}  // namespace

void ComponentIndex::Add(Component& component) {
    // Classes are only added, so a number stays valid for the verdicts of a search.
    const auto [known, isNew] = _numbers.try_emplace(typeid(component), _ofClass.size());
    auto& components = isNew ? _ofClass.emplace_back() : _ofClass[known->second];
    if (components.size() == components.capacity()) {
        Sweep(components);
        components.reserve(2 * components.size());  // the next sweep comes when this is full
    }
    components.emplace_back(&component);
}

std::vector<Component*> ComponentIndex::Find(Search& search, const SceneObject& root, bool inactiveToo) {
    std::vector<std::pair<std::vector<std::ptrdiff_t>, Component*>> placed;
    // Keeps the verdicts of an earlier search and adds open ones for classes that came since.
    search.verdicts.resize(_ofClass.size());
    for (std::size_t number = 0; number < _ofClass.size(); ++number) {
        std::optional<bool>& matches = search.verdicts[number];
        auto& components = _ofClass[number];
        if (matches == false) continue;
        Sweep(components);
        // One component speaks for its class; if none is left, the verdict stays open.
        if (!matches && !components.empty()) matches = search.matches(*components.front());
        if (matches != true) continue;
        for (Component* component : components)
            if (IsReachable(*component, root, inactiveToo))
                placed.emplace_back(PlaceInHierarchy(*component), component);
    }
    std::ranges::sort(placed);
    std::vector<Component*> found;
    for (const auto& [place, component] : placed) found.push_back(component);
    return found;
}

}  // namespace Engine
