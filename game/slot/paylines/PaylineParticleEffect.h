#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Emits the particles of its object along the line on the same object.
class PaylineParticleEffect : public Engine::Component {
public:
    void OnCreated() override;

private:
    Engine::Routine FollowLine();
};

}  // namespace Slots
