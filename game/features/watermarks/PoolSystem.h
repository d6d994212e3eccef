#pragma once

#include <deque>

#include "engine/object/Class.h"
#include "engine/object/Event.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"

namespace Slots {

// Copies of one template that are lent out and returned. Waiting copies lie in an object of the scene.
template <class T>
class PoolSystem {
public:
    // A derived class that overrides `Add` has to pass 0 here and add the copies in its own constructor,
    // because the base constructor would not call its override.
    PoolSystem(const T& objectToPool, int initialObjectsToCreate)
        : _poolingSource(objectToPool),
          _parent(&Engine::TheScenes().Active().AddChild(Engine::NameOf(typeid(T)) + "_Parent")) {
        Add(initialObjectsToCreate);
    }
    virtual ~PoolSystem() = default;

    bool HasAvailable() const { return !_components.empty(); }

    // Returns the copy that has waited longest, or a new one if there is none, and activates it.
    T& Get() {
        std::erase_if(_components, [](const auto& component) { return !component; });
        if (!HasAvailable()) Add();
        T& component = *_components.front();
        _components.pop_front();
        component.Host().SetActive(true);
        return component;
    }

    void Return(T& component, bool returnToParent) {
        Reset(component, returnToParent);
        _components.emplace_back(&component);
    }
    void ResetAll(bool returnToParent) {  // all waiting copies
        for (const auto& component : _components)
            if (component) Reset(*component, returnToParent);
    }

    virtual T& Add() {
        T& component = Engine::Content::Copy(_poolingSource, _parent);
        component.Host().SetActive(false);
        _components.emplace_back(&component);
        CreatedComponent(&component);
        return component;
    }
    void Add(int amount) {
        while (amount-- > 0) Add();
    }
    Engine::Event<T*> CreatedComponent;

private:
    void Reset(T& component, bool returnToParent) const {
        Engine::SceneObject& object = component.Host();
        object.SetActive(false);
        object.SetScale({1, 1});
        object.SetTurn(0);
        if (returnToParent) object.SetParent(_parent, Engine::Reparent::KeepLocalPlace);
    }

    const T& _poolingSource;
    Engine::Ref<Engine::SceneObject> _parent;
    std::deque<Engine::Ref<T>> _components;
};

}  // namespace Slots
