#pragma once

#include <algorithm>
#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// The base of lists of a machine's parts, such as its reels, masks or visuals. Before `Initialize` the list
// is empty, and `AddChild` does nothing.
template <class T>
class BaseManager : public Engine::Component {
public:
    virtual void Initialize() {
        _children.clear();
        _isInitialized = true;
    }
    virtual void AddChild(T* child) {
        if (_isInitialized) _children.emplace_back(child);
    }
    virtual void RemoveChild(T* child) {
        const auto found = std::ranges::find(_children, child, &Engine::Ref<T>::Get);
        if (found != _children.end()) _children.erase(found);
    }

    template <class Predicate>
    T* FindChild(Predicate predicate) const {  // the first match, or null
        for (const Engine::Ref<T>& child : _children)
            if (child && predicate(*child)) return child;
        return nullptr;
    }
    const std::vector<Engine::Ref<T>>& Children() const { return _children; }

private:
    std::vector<Engine::Ref<T>> _children;
    bool _isInitialized = false;
};

}  // namespace Slots
