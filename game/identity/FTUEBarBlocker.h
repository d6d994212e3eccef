#pragma once

#include <boost/describe/enum.hpp>

#include "engine/scene/Component.h"

namespace Slots {

enum class BarBlockerType { TOP_BAR, BOTTOM_BAR };
BOOST_DESCRIBE_ENUM(BarBlockerType, TOP_BAR, BOTTOM_BAR)

// Marks an object that can cover a bar during the tutorial. No step of the tutorial uses it yet.
class FTUEBarBlocker : public Engine::Component {
private:
    Engine::OptionalRef<Engine::SceneObject> Blocker;
    Slots::BarBlockerType BlockerType = BarBlockerType::TOP_BAR;

    AUTHORED(FTUEBarBlocker, Blocker, BlockerType)
};

}  // namespace Slots
