#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"
#include "engine/scene/Placement.h"

namespace Engine {

class Component;

enum class Reparent { KeepWorldPlace, KeepLocalPlace };

// A named node of the scene. An object has a place, can be switched off, and holds components and child
// objects.
class SceneObject : public Object {
public:
    explicit SceneObject(std::string name = {});
    ~SceneObject() override;

    const std::string& Name() const { return _name; }
    void SetName(std::string name) { _name = std::move(name); }
    std::string Path() const;

    // `IsActive` is its own switch; `IsActiveInHierarchy` also needs all objects above it to be on.
    bool IsActive() const { return _active; }
    bool IsActiveInHierarchy() const { return _activeInHierarchy; }
    void SetActive(bool active);

    // ---- The tree ----

    SceneObject* Parent() const;  // null at the top of its scene
    // Like `Parent`, but at the top of a scene it answers the object that holds the scene.
    SceneObject* Holder() const { return _parent; }
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return _children; }
    const std::vector<std::unique_ptr<Component>>& Components() const { return _components; }

    SceneObject& AddChild(std::string name);
    SceneObject& AddChild(std::unique_ptr<SceneObject> child);
    void SetParent(SceneObject* parent,
                   Reparent how = Reparent::KeepWorldPlace);  // null for the top of the scene
    std::size_t SiblingIndex() const;
    void SetSiblingIndex(std::size_t index);  // an index that is too large makes it the last
    void SetAsFirstSibling() { SetSiblingIndex(0); }
    void SetAsLastSibling() { SetSiblingIndex(~std::size_t(0)); }
    bool IsBelow(const SceneObject& other) const;  // also true for the object itself

    // ---- Look-ups; T may be a base class or an interface ----

    template <class T>
    T* Get() const;
    template <class T>
    std::vector<T*> GetAll() const;
    template <class T>
    T* GetInParents() const;  // from here upwards
    template <class T>
    T* GetInChildren(bool inactiveToo = false) const;  // from here downwards, depth first
    template <class T>
    std::vector<T*> GetAllInChildren(bool inactiveToo = false) const;
    SceneObject* Find(std::string_view path) const;  // a path that begins with a child: "Panel/OkayButton"
    // Finds a path that begins anywhere below it. Its children are searched first, then the objects below
    // each.
    SceneObject* FindBelow(std::string_view path) const;

    template <class Visit>
    void ForEach(Visit&& visit) {  // this object and all below it, inactive ones too, in hierarchy order
        visit(*this);
        for (std::size_t i = 0; i < _children.size(); ++i) _children[i]->ForEach(visit);
    }

    // Runs the component's first hooks inside the call if the object is active.
    template <class T>
    T& Add() {
        return static_cast<T&>(Add(std::make_unique<T>()));
    }
    Component& Add(std::unique_ptr<Component> component);
    Component& Add(const Class& componentClass);
    // A new component of the same class, with its default values.
    Component& AddLike(const Component& original);

    // ---- The place ----

    Placement place;
    Engine::Area Area() const;
    Vector WorldPosition() const;
    void SetWorldPosition(Vector position);
    void SetPosition(Vector position) { place.position = position; }
    void SetScale(Vector scale) { place.scale = scale; }
    void SetTurn(float degrees) { place.turn = degrees; }

    // True if nothing in its tree draws, so that the renderer can skip it. The renderer finds this out, and
    // it holds until a component that draws is enabled there.
    bool DrawsNothing() const { return _drawsNothing; }
    void SetDrawsNothing() const { _drawsNothing = true; }

    // The layer decides which cameras see the object. `LayerOf` answers the number of a name.
    int Layer() const { return _layer; }
    void SetLayer(int layer, bool wholeTree = true);

private:
    friend class Component;
    friend class World;
    friend class Scenes;
    void Refresh();
    void WakeDrawing();
    std::unique_ptr<SceneObject> Detach();

    std::string _name;
    SceneObject* _parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> _children;
    std::vector<std::unique_ptr<Component>> _components;
    bool _active = true, _activeInHierarchy = false, _doomed = false;
    bool _isScene = false;  // holds the objects of a scene; they have no parent
    std::uint8_t _layer = 0;
    mutable bool _drawsNothing = false;

    AUTHORED(SceneObject, SetActive, SetPosition, SetScale, SetTurn, SetAsFirstSibling, SetAsLastSibling)
};

int LayerOf(std::string_view name);  // 0 is "Default"; a new name gets the next of 32

template <class T>
T* SceneObject::Get() const {
    for (const auto& component : _components)
        if (T* found = dynamic_cast<T*>(component.get())) return found;
    return nullptr;
}
template <class T>
std::vector<T*> SceneObject::GetAll() const {
    std::vector<T*> all;
    for (const auto& component : _components)
        if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
    return all;
}
template <class T>
T* SceneObject::GetInParents() const {
    for (const SceneObject* object = this; object; object = object->_parent)
        if (T* found = object->Get<T>()) return found;
    return nullptr;
}
template <class T>
T* SceneObject::GetInChildren(bool inactiveToo) const {
    if (!inactiveToo && !_active) return nullptr;
    if (T* found = Get<T>()) return found;
    for (const auto& child : _children)
        if (T* found = child->template GetInChildren<T>(inactiveToo)) return found;
    return nullptr;
}
template <class T>
std::vector<T*> SceneObject::GetAllInChildren(bool inactiveToo) const {
    std::vector<T*> all;
    const auto visit = [&](auto& self, const SceneObject& object) -> void {
        if (!inactiveToo && !object._active) return;
        for (const auto& component : object._components)
            if (T* found = dynamic_cast<T*>(component.get())) all.push_back(found);
        for (const auto& child : object._children) self(self, *child);
    };
    visit(visit, *this);
    return all;
}

}  // namespace Engine

#include "engine/scene/Component.h"
