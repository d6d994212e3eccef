#pragma once

#include <string>

#include "engine/render/Color.h"
#include "game/ui/widgets/AnimValue.h"

namespace Slots {

// A colour on its way, white at first; see AnimValue.
class AnimColor : public AnimValue<Engine::Color> {
public:
    std::string shaderProp;  // the owner's note of the material's property that it changes
};
BOOST_DESCRIBE_STRUCT(AnimColor, (), (start, goal, duration, shaderProp))

}  // namespace Slots
