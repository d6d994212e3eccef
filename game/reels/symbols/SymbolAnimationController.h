#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Holds the animation of an object until other code lets it run.
class SymbolAnimationController : public Engine::Component {
public:
    void SetStopped();
    void SetFreeRunning();
    void SetFreeRunning(float duration);  // runs for so many seconds, and then stops again
    // Changes the speed, so that the first clip takes `duration` seconds.
    void AdjustSpeedForDuration(float duration);

    void OnCreated() override;

private:
    Engine::Routine StopAfter(float seconds);

    Engine::Ref<Engine::Animator> controller;

    AUTHORED(SymbolAnimationController, SetStopped, (void())SetFreeRunning, AdjustSpeedForDuration)
};

}  // namespace Slots
