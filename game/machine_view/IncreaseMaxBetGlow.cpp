/*
 * Repeats the bounce of its SimpleBounce endlessly; a round starts when the one before has
 * finished.
 */
#include "game/machine_view/IncreaseMaxBetGlow.h"

#include "engine/object/Described.h"
#include "game/effects/SimpleBounce.h"

namespace Slots {

using Engine::Component;
DESCRIBED(IncreaseMaxBetGlow, Component);

Engine::Routine IncreaseMaxBetGlow::Bounce() {
    while (true) co_await GlowBounce->StartBounceCoroutine();
}

}  // namespace Slots
