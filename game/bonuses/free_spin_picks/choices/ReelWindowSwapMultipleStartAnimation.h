#pragma once

#include <vector>

#include "game/free_spins/ReelWindowSwapStartAnimation.h"

namespace Engine {
class Animator;
}

namespace Slots {

// Covers the reels with the choice that the player has made.
class ReelWindowSwapMultipleStartAnimation : public ReelWindowSwapStartAnimation {
public:
    void SetCoverPrefabIndex(std::int32_t argIndex) { _coverPrefabIndex = argIndex; }

private:
    void Cover(SymbolCoverPresentation& symbol) override;

    std::int32_t _coverPrefabIndex = 0;

    std::vector<Engine::Ref<Engine::Animator>> _freeSpinPickCoverAnimators;  // one template for each choice
    AUTHORED(ReelWindowSwapMultipleStartAnimation, _freeSpinPickCoverAnimators)
};

}  // namespace Slots
