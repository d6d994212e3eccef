#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/ComponentIndex.h"
#include "engine/scene/Routines.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// All that runs. A frame: input, started, per frame, routines, animators, late per frame, drawing,
// end-of-frame waits, destruction.
class World {
public:
    World();

    SceneObject& Root() { return *_root; }  // its children are the scenes
    Vector Size() const;                    // of what the screen shows, in units; its middle is the origin
    void SetSize(Vector size);

    void Frame(float realSeconds);
    std::function<void()> input, draw;  // set by the application

    // What each frame does between the late frame and the drawing, such as laying out; it outlives `Reset`.
    static std::vector<void (*)()>& BeforeDrawing();

    // Takes effect after the frame's callbacks; until then the object is there.
    void Destroy(SceneObject& object) { _doomed.emplace_back(&object); }
    void Destroy(Component& component) { _doomedComponents.emplace_back(&component); }
    void DestroyNow(SceneObject& object);

    // For what is still seen on its way out: the routines below it end, and it gets no more frames.
    void Halt(SceneObject& object);

    // Over all scenes, in hierarchy order. It costs as much as there are components of the kind.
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
    SceneObject* Find(std::string_view path);  // an active one: "Game/ReelCamera"

    void Reset();  // for tests: nothing is left but an empty root

private:
    friend class Component;
    friend class SceneObject;
    void Take(Component& component);  // one that runs from now on
    void Leave(Component& component);
    void Start();
    void CloseGaps();
    bool IsHalted(const Component& component) const;
    void DestroyDoomed();
    void DestroyNow(Component& component);
    template <class Visit>
    void ForEachRunning(Hooks hook, Visit visit);

    std::unique_ptr<SceneObject> _root;
    // Those that have something to do in each frame, and those that have not started yet. Who leaves leaves a
    // gap.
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
