#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace Slots {

class ParticleEarnAnimation;
struct ParticleEarnAnimationProtocol;

// Lets keys fly to their counter in the top bar.
class KeysController : public Engine::Component {
public:
    void AnimateKeysIn(int numberOfKeys);  // as many as there are, at most

    void OnCreated() override;

private:
    Engine::Ref<ParticleEarnAnimation> ParticleAnimateRUror;
    AUTHORED(KeysController, ParticleAnimateRUror)

    std::shared_ptr<ParticleEarnAnimationProtocol> _protocol;
};

}  // namespace Slots
