/*
 * Turns an alpha from 0 to 1 into the colour's byte: 0.5 becomes 128.
 */
#include "engine/ui/Graphic.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Graphic, Component);

void Graphic::SetAlpha(float alpha) {
    _color.a = std::uint8_t(std::lround(std::clamp(alpha, 0.f, 1.f) * 255));
}

}  // namespace Engine
