/*
 * Runs a routine that covers the visible symbols in timed steps and then reports that the
 * animation has finished. Derived classes can change how a single symbol is covered by overriding
 * `Cover`, without touching the order or the timing.
 */
#include "game/free_spins/ReelWindowSwapStartAnimation.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/reels/symbols/SymbolCoverPresentation.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(ReelWindowSwapStartAnimation, FreeSpinStartAnimation);

void ReelWindowSwapStartAnimation::Cover(SymbolCoverPresentation& symbol) { symbol.AnimateCover(); }

// Each step extends the covered area by one reel and one row, starting in the upper right corner.
Engine::Routine ReelWindowSwapStartAnimation::InternalAnimate() {
    const int reels = _slotGame->ReelManager()->ReelCount();
    for (int step = 0; step < reels; ++step) {
        for (int fromRight = 0; fromRight <= step; ++fromRight) {
            const auto symbols = _slotGame->ReelManager()->GetReel(reels - 1 - fromRight)->VisibleSymbols();
            for (int row = 0; row < std::ssize(symbols); ++row) {
                auto* cover = symbols[row] ? symbols[row]->Get<SymbolCoverPresentation>() : nullptr;
                // Picks just the new edge of the area, so no symbol is covered twice. Step 1 takes
                // row 0 of the two rightmost reels; step 2 takes row 1 of these and rows 0 and 1
                // of the third. Step 0 matches nothing and only waits.
                if (cover && std::max(fromRight, row + 1) == step) Cover(*cover);
            }
        }
        co_await Engine::Seconds(_animationEndDelay);
    }
    // Comes on top of the delay of the last step, so the end is reported after two delays.
    co_await Engine::Seconds(_animationEndDelay);
    RaiseAnimationFinished();
}

}  // namespace Slots
