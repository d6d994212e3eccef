#pragma once

#include "engine/object/Event.h"
#include "engine/scene/Component.h"

namespace Slots {

class SlotGame;

// The base of animations that are shown over the reels when free spins begin.
class FreeSpinStartAnimation : public Engine::Component {
public:
    virtual void Initialize(SlotGame& slotGame);
    virtual void Animate() = 0;
    Engine::Event<> AnimationFinished;

protected:
    void RaiseAnimationFinished() { AnimationFinished(); }

    Engine::Ref<SlotGame> _slotGame;
};

}  // namespace Slots
