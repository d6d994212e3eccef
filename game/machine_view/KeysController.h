#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class ParticleEarnAnimation;

// Lets keys fly to their counter in the top bar.
class KeysController : public Engine::Component {
public:
    void AnimateKeysIn(int numberOfKeys);  // shows no more than the maximum number of particles

private:
    Engine::Ref<ParticleEarnAnimation> ParticleAnimateRUror;
    AUTHORED(KeysController, ParticleAnimateRUror)
};

}  // namespace Slots
