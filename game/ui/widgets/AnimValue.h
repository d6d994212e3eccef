#pragma once

#include "engine/scene/SceneObject.h"

namespace Slots {

// The common part of AnimFloat and AnimColor: a value that goes from `start` to `goal` in game time. The
// owner has to call `Update` in each frame while `inTransition` is true. For a simple change of a value, use
// an `Engine::Tween` instead.
template <class T>
class AnimValue {
public:
    void StartLerp();
    void Update();
    void StopLerp(T endValue);

    float duration = 0;  // seconds
    T start{}, goal{}, value{};
    bool inTransition = false;
    Engine::Ref<Engine::SceneObject> target;  // its animator plays "OnStart" and "OnComplete"

    double startTime = 0;  // in game time
    float timeSinceStarted = 0;
    float percentageComplete = 0;  // may exceed 1
};

}  // namespace Slots
