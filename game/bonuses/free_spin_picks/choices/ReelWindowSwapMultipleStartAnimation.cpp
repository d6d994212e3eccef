/*
 * Gives a symbol the cover template at the chosen index, then lets the base class cover it; index
 * 0 applies until SetCoverPrefabIndex is called.
 */
#include "game/bonuses/free_spin_picks/choices/ReelWindowSwapMultipleStartAnimation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/reels/symbols/SymbolCoverPresentation.h"

namespace Slots {

DESCRIBED(ReelWindowSwapMultipleStartAnimation, ReelWindowSwapStartAnimation);

void ReelWindowSwapMultipleStartAnimation::Cover(SymbolCoverPresentation& symbol) {
    // With three templates, index 3 returns here, and the symbol gets no cover at all, since the
    // base class is not called either.
    if (_coverPrefabIndex >= std::ssize(_freeSpinPickCoverAnimators)) return;
    symbol.SetCoverPrefab(_freeSpinPickCoverAnimators[_coverPrefabIndex]);
    ReelWindowSwapStartAnimation::Cover(symbol);
}

}  // namespace Slots
