/*
 * Registers the sequence's components and implements the counting step.
 */
#include "game/store/window/CoinSequence.h"

#include "engine/object/Described.h"
#include "game/ui/widgets/AnimateLabelCounting.h"

namespace Slots {

DESCRIBED(StoreProductEventHandler, Engine::Component);
DESCRIBED(StoreProductAnimationEvents, Engine::Component);
DESCRIBED(StoreCoinCount, Engine::Component);

void StoreCoinCount::Count() {
    // Takes the start amount out, so another `Count` does nothing until `SetFrom` is called again.
    const auto from = std::exchange(_from, std::nullopt);
    if (from && *from != _to) _label->StartAnimating(*from, _to, _seconds);
}

}  // namespace Slots
