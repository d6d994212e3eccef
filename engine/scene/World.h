#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/ComponentIndex.h"
#include "engine/scene/Routines.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// Holds all scenes, and runs the frame in this order: input, `OnStarted`, `OnFrame`, routines, animators,
// `OnLateFrame`, drawing, routines that wait for the end of the frame, destruction.
class World {
public:
    World();

    SceneObject& Root() { return *_root; }  // its children are the scenes
    Vector Size() const;                    // of what the screen shows, in units; its middle is the origin
    void SetSize(Vector size);

    void Frame(float realSeconds);
    std::function<void()> input, draw;  // set by the application

    // Functions that each frame calls between the late frame and the drawing, such as the layout. They
    // outlive `Reset`.
    static std::vector<void (*)()>& BeforeDrawing();

    // The object is deleted at the end of the frame; until then it can still be used.
    void Destroy(SceneObject& object) { _doomed.emplace_back(&object); }
    void Destroy(Component& component) { _doomedComponents.emplace_back(&component); }
    void DestroyNow(SceneObject& object);

    // Stops an object that is still shown while it leaves: routines below it end, and no hook is called any
    // more.
    void Halt(SceneObject& object);
    bool IsHalted(const Component& component) const;  // also true while it is being destroyed

    // Searches all scenes, and answers in hierarchy order. Takes time only for the components of that kind.
    template <class T>
    T* FindComponent(bool inactiveToo = false) {
        const std::vector<T*> all = FindComponents<T>(inactiveToo);
        return all.empty() ? nullptr : all.front();
    }
    template <class T>
    std::vector<T*> FindComponents(bool inactiveToo = false) {
        static ComponentIndex::Search search{[](const Component& c) { return !!dynamic_cast<const T*>(&c); }};
        std::vector<T*> all;
        for (Component* found : _index.Find(search, *_root, inactiveToo))
            all.push_back(dynamic_cast<T*>(found));
        return all;
    }
    SceneObject* Find(std::string_view path);  // only active objects: "Game/ReelCamera"

    void Reset();  // ends the run; leaves only an empty root

private:
    friend class Component;
    friend class SceneObject;
    void Take(Component& component);  // runs the component from now on
    void Leave(Component& component);
    void Start();
    void CloseGaps();
    void DestroyDoomed();
    void DestroyNow(Component& component);
    template <class Visit>
    void ForEachRunning(Hooks hook, Visit visit);

    std::unique_ptr<SceneObject> _root;
    // Components with hooks for each frame, and components that have not started yet. A component that stops
    // leaves a null in its place.
    std::vector<Component*> _running, _starting;
    bool _hasGaps = false;
    std::vector<Ref<SceneObject>> _halted, _doomed;
    std::vector<Ref<Component>> _doomedComponents;
    Routines _routines;
    ComponentIndex _index;
};
World& TheWorld();

inline void Destroy(SceneObject* object) {
    if (object) TheWorld().Destroy(*object);
}
inline void Destroy(Component* component) {
    if (component) TheWorld().Destroy(*component);
}

}  // namespace Engine
