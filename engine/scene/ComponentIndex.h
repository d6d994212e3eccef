#pragma once

#include <optional>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Engine {

// All components by their class, so that a search does not walk through the world.
class ComponentIndex {
public:
    // A search for a class or an interface. Remembers which described classes are derived from it.
    struct Search {
        bool (*matches)(const Component&);
        std::vector<std::optional<bool>> verdicts = {};  // by the number of the class
    };

    void Add(Component& component);
    std::vector<Component*> Find(Search& search, const SceneObject& root,
                                 bool inactiveToo);  // in hierarchy order

private:
    std::unordered_map<std::type_index, std::size_t> _numbers;
    std::vector<std::vector<Ref<Component>>> _ofClass;  // deleted components are swept out now and then
};

}  // namespace Engine
