#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}  // namespace Engine

namespace Slots {

// Frames the cell whose symbol wins jackpots, and flares up when it does.
class SymbolTriggeredJackpotReelOverlay : public Engine::Component {
public:
    Engine::Routine PlayAwardAnimation(std::string symbolName);  // in capitals
    Engine::Routine PlayAwardAllAnimation() { return PlayAwardAnimation("Mega"); }

    void OnEnabled() override;
    void OnDisabled() override;
    void CheckContent() override;

private:
    Engine::Ref<Engine::Animator> _animator;
    AUTHORED(SymbolTriggeredJackpotReelOverlay, _animator)

    bool isAnimating = false;
};

}  // namespace Slots
