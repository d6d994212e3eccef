#pragma once

#include "engine/scene/SceneObject.h"

namespace Slots {

// What AnimFloat and AnimColor share: a value on its way from `start` to `goal` in game time. Its owner calls
// `Update` in each frame while `inTransition` holds. Whoever needs no more than a change from here to there
// takes an `Engine::Tween`.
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

    double startTime = 0;  // game time
    float timeSinceStarted = 0;
    float percentageComplete = 0;  // beyond 1 too
};

}  // namespace Slots
