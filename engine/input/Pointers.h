#pragma once

#include <functional>
#include <vector>

#include "engine/input/Input.h"
#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// Turns touches into what the controls under them hear.
class Pointers {
public:
    void Step(const std::vector<Touch>& touches);
    void Scroll(Vector position, Vector steps);
    void Reset() { _pointers.clear(), _last = {}; }

    // How far a finger may move, in units of the screen, before its press becomes a drag.
    static constexpr float kDragThreshold = 15;

    // People press twice where once would do, and mean the same thing both times. So a second press at the
    // same place does not reach a control that has only just come there, or that has just been uncovered.
    // Whoever closes a window and then the one below, though, only has to see that the first has gone.
    bool IsTooSoon(const SceneObject& control, Vector place) const;

private:
    struct Pointer {
        PointerEvent event;
        Ref<SceneObject> under;    // what the finger is on now, with all that is above it
        Ref<SceneObject> pressed;  // hears "up", and "click" if the finger is still on it
        Vector grip;               // the place on it, in its own coordinates
        Ref<SceneObject> dragged;  // moves with the finger, once that has passed the threshold
        bool isDragging = false;

        float Distance() const { return (event.position - event.pressPosition).Length(); }
    };

    struct LastPress {
        double time = -10;  // of its release, once the finger is lifted
        Vector place;
        Ref<SceneObject> control;  // that it has reached
        Ref<SceneObject> there;    // the control at the place now
        double since = -10;        // when that has come there, unless it is still the same
        bool isDown = false;
        std::vector<Ref<SceneObject>> waysOut;  // of all windows that were open, if it has closed one
    };

    void WatchLastPlace();
    void Press(Pointer& pointer, SceneObject* touched);
    void Drag(Pointer& pointer);
    void Release(Pointer& pointer, bool isCancelled);
    static SceneObject* TouchedBy(const Pointer& pointer);
    static void MoveOnto(Pointer& pointer, SceneObject* touched);

    std::vector<Pointer> _pointers;
    LastPress _last;
};

// A component that may move by itself, and the controls in it with it.
class IGlider {
public:
    virtual bool Carries(const SceneObject& object) const = 0;  // now

protected:
    ~IGlider() = default;
};

// A component whose controls take turns in one place, and so are one for a finger.
class ITurntable {
public:
    virtual bool Holds(const SceneObject& control) const = 0;

protected:
    ~ITurntable() = default;
};

// What lies under a pixel of the screen and takes touches.
SceneObject* TouchedAt(Vector pixel);
bool IsControl(const SceneObject& object);  // has a component that hears of fingers
// The nearest object from there upwards that hears of fingers.
SceneObject* ControlAt(SceneObject* touched);
bool IsCarried(const SceneObject& touched);  // by something that glides, which a press there only stops

}  // namespace Engine
