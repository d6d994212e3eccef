#pragma once

#include <string>

#include "engine/render/Color.h"
#include "game/ui/widgets/AnimValue.h"

namespace Slots {

// A colour that changes over time, white at first; see AnimValue.
class AnimColor : public AnimValue<Engine::Color> {
public:
    std::string shaderProp;  // a note for the owner: the material's property that this colour changes
};
BOOST_DESCRIBE_STRUCT(AnimColor, (), (start, goal, duration, shaderProp))

}  // namespace Slots
