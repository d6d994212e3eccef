#pragma once

#include <vector>

#include "game/reels/symbols/BaseSymbolPresentation.h"

namespace Engine {
class Animator;
class RendererComponent;
}  // namespace Engine

namespace Slots {

// Covers its symbol with an animation, until the symbol leaves the reel.
class SymbolCoverPresentation : public BaseSymbolPresentation {
public:
    void SetCoverPrefab(Engine::Animator* coverPrefab);
    void AnimateCover();

    void OnDisabled() override;

private:
    void EnableRenderers(bool enable);

    std::vector<Engine::Ref<Engine::RendererComponent>> _renderers;
    Engine::OptionalRef<Engine::Animator> _coverPrefab;
    Engine::Ref<Engine::Animator> _cover;

    AUTHORED(SymbolCoverPresentation, _renderers, _coverPrefab, AnimateCover)
};

}  // namespace Slots
