#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// Lets the particles of its object come from the line there, wherever that runs.
class PaylineParticleEffect : public Engine::Component {
public:
    void OnCreated() override;

private:
    Engine::Routine FollowLine();
};

}  // namespace Slots
