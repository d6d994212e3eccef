/*
 * Turns its object by an angle proportional to the frame time, so the frame rate does not matter.
 */
#include "game/effects/ContinuousRotation.h"

#include "engine/object/Clock.h"
#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ContinuousRotation, Component);

void ContinuousRotation::OnFrame() {
    // Keeps the angle below a full turn: 350 + 20 becomes 10.
    Host().place.turn = std::fmod(Host().place.turn + Speed * Engine::Time().delta, 360.f);
}

}  // namespace Slots
