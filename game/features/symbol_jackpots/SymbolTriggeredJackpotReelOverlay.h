#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace Engine {
class Animator;
}  // namespace Engine

namespace Slots {

// The frame around the cell whose symbol wins jackpots. It flashes when that happens.
class SymbolTriggeredJackpotReelOverlay : public Engine::Component {
public:
    Engine::Routine PlayAwardAnimation(std::string symbolName);  // the name in capitals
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
