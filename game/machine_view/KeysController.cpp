/*
 * Passes a number of keys to the particle animation as a number of particles, from 0 up to the
 * maximum that the animation allows.
 */
#include "game/machine_view/KeysController.h"

#include <algorithm>

#include "engine/object/Described.h"
#include "game/ui/widgets/ParticleEarnAnimation.h"

namespace Slots {

using Engine::Component;
DESCRIBED(KeysController, Component);

void KeysController::AnimateKeysIn(int numberOfKeys) {
    ParticleAnimateRUror->AnimateParticles(std::clamp(numberOfKeys, 0, ParticleAnimateRUror->maxParticles),
                                           {});
}

}  // namespace Slots
