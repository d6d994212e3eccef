#pragma once

#include "engine/scene/Component.h"

namespace Slots {

class SimpleBounce;

// Bounces repeatedly to suggest a higher bet.
class IncreaseMaxBetGlow : public Engine::Component {
public:
    void OnEnabled() override { StartRoutine(Bounce()); }

private:
    Engine::Routine Bounce();

    Engine::Ref<SimpleBounce> GlowBounce;
    AUTHORED(IncreaseMaxBetGlow, GlowBounce)
};

}  // namespace Slots
