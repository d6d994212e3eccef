#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Holds an animation until somebody lets it run.
class SymbolAnimationController : public Engine::Component {
public:
    void SetStopped();
    void SetFreeRunning();
    void SetFreeRunning(float duration);          // seconds, then it stands still again
    void AdjustSpeedForDuration(float duration);  // its first clip takes so many seconds

    void OnCreated() override;

private:
    Engine::Routine StopAfter(float seconds);

    Engine::Ref<Engine::Animator> controller;

    AUTHORED(SymbolAnimationController, SetStopped, (void())SetFreeRunning, AdjustSpeedForDuration)
};

}  // namespace Slots
