#pragma once

#include "engine/ui/Image.h"

namespace Slots {

// The star of the experience bar. It stays hidden, and only provides the point where a flying star would
// start.
class SpinXPController : public Engine::Component {
public:
    Engine::Vector BigFlyingStarStartPosition() const { return bigFlyingStarStartPosition; }

    void OnStarted() override;

private:
    Engine::Routine FindStartPosition();

    Engine::Ref<Engine::Image> BigFlyingStar;
    Engine::Ref<Engine::SceneObject> XPFill;
    Engine::Vector bigFlyingStarStartPosition;

    AUTHORED(SpinXPController, BigFlyingStar, XPFill)
};

}  // namespace Slots
