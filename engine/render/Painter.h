#pragma once

#include <SDL_rect.h>

#include "engine/render/Color.h"
#include "engine/render/Picture.h"
#include "engine/scene/Placement.h"

namespace Engine {

// Where a component draws: its object's rectangle, with what its parents made of it. A component that fades,
// tints or masks changes it for all that is drawn below its object.
class Painter {
public:
    Area area;  // its way leads to pixels here, not to the world
    float alpha = 1;
    SDL_FRect clip{-1e6f, -1e6f, 2e6f, 2e6f};  // in pixels

    Vector Min() const { return area.min; }
    Vector Max() const { return area.max; }

    // `from` is the lower left corner, `to` the upper right one, in the object's own coordinates.
    void Quad(const Part& part, Vector from, Vector to, Color color = {}) const;
};

}  // namespace Engine
