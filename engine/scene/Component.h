#pragma once

#include <memory>
#include <vector>

#include "engine/object/Class.h"
#include "engine/object/Object.h"
#include "engine/object/Routine.h"
#include "engine/scene/Placement.h"

namespace Engine {

class Painter;
class SceneObject;

// A routine that runs. The handle may outlive it.
class RoutineHandle {
public:
    bool IsRunning() const;
    explicit operator bool() const { return IsRunning(); }
    void Stop();  // also from inside the routine itself: it then ends at its next wait

    struct Hosted;

private:
    friend class Component;
    std::weak_ptr<Hosted> _hosted;
};
WaitAwaiter operator co_await(const RoutineHandle& routine);  // waits until the routine has ended

// A part of a scene object's behaviour. Its hooks come in the order in which they stand here; what one of
// them throws is logged with the component's name, and the frame goes on.
class Component : public Object {
public:
    Component() = default;
    Component(const Component&) = delete;
    ~Component() override;

    SceneObject& Host() const { return *_host; }
    bool IsEnabled() const { return _on; }  // ignores whether the object is active
    void SetEnabled(bool on);
    bool IsActiveAndEnabled() const { return _running; }
    bool Draws() const { return _running && Has(kDraw); }

    virtual void OnCreated() {}  // once the object is active, even if the component is switched off
    virtual void OnEnabled() {}
    virtual void OnStarted() {}  // once, before its first frame
    virtual void OnFrame() {}
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}  // always before it is destroyed
    virtual void OnDestroyed() {}

    virtual void OnAnimate(float /*seconds*/) {}  // between the routines and the late frame
    virtual void OnDraw(Painter&) {}
    // True if its `OnDraw` changes how the whole object is drawn. It is then called before the other
    // components' one.
    virtual bool ShapesDrawing() const { return false; }
    virtual bool TakesTouches() const { return false; }
    virtual Vector NaturalSize() const { return {}; }  // for content that gives its object no size
    virtual void CheckContent() {}                     // throws if the template is not complete

    // Runs the routine up to its first pause. The routine ends when the object is switched off or destroyed.
    // It goes on if only the component is switched off.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    // The same searches as those of its object.
    template <class T>
    T* Get() const;
    template <class T>
    T* GetInChildren(bool inactiveToo = false) const;
    template <class T>
    T* GetInParents() const;

private:
    friend class SceneObject;
    friend class World;
    friend class Routines;
    template <class Hook, class... Args>
    void Call(const char* name, Hook hook, Args... args);
    void Refresh();
    void Run(bool run);
    bool Has(unsigned hooks) const { return !_class || _class->hooks & hooks; }

    SceneObject* _host = nullptr;
    const Class* _class = nullptr;                      // null if the class has no `DESCRIBED` line
    std::size_t _runningPlace = 0, _startingPlace = 0;  // in the world's lists
    std::vector<std::shared_ptr<RoutineHandle::Hosted>> _routines;
    bool _on = true, _created = false, _running = false, _started = false;

    AUTHORED(Component, _on, SetEnabled, StopRoutines)
};

}  // namespace Engine

#include "engine/scene/SceneObject.h"

namespace Engine {

template <class T>
T* Component::Get() const {
    return _host->Get<T>();
}
template <class T>
T* Component::GetInChildren(bool inactiveToo) const {
    return _host->GetInChildren<T>(inactiveToo);
}
template <class T>
T* Component::GetInParents() const {
    return _host->GetInParents<T>();
}

}  // namespace Engine
