#pragma once

#include <SDL_rect.h>

#include <vector>

#include "engine/object/Vector.h"

namespace Engine {

// Rounds to whole pixels, where SDL copies instead of scaling. Halves are rounded up, even if they are
// slightly too small by earlier rounding, because slow movements would stutter otherwise. Takes half the time
// of std::round.
inline float Snapped(float pixel) {
    constexpr float kWhole = 12582912;  // a float beyond 2^23 has no fraction
    return (pixel + 1 / 64.f + kWhole) - kWhole;
}

// A corner of a shape on the screen, in pixels, with its place in the texture.
struct Corner {
    Vector at, in;
};

// A convex polygon on the screen, with its corners clockwise. A cut adds one corner at most.
struct Polygon {
    static constexpr int kMostCorners = 32;
    Corner corners[kMostCorners];
    int count = 0;

    Polygon() = default;
    explicit Polygon(const SDL_FRect& rectangle);

    void Add(const Corner& corner);
    void CutAlong(Vector from, Vector to);  // removes the part on the left of this way
    void CutTo(const SDL_FRect& rectangle);
    void CutTo(const Polygon& other);
    void Snap();  // to whole pixels, because SDL's software renderer would round down
    SDL_FRect Bounds() const;
    bool IsEmpty() const { return count < 3; }
    bool Contains(Vector point) const;

private:
    void DropDoubles();
};

// The visible area of a mask: a rectangle, or the part of it within turned rectangles.
struct Opening {
    SDL_FRect bounds{};
    Polygon shape;  // empty if it is the whole rectangle
};

// Several openings that do not overlap, so that nothing is drawn twice.
struct Openings {
    std::vector<Opening> all;
    bool isTurned = false;  // at least one of them is turned
    void Add(const Polygon& shape);
};

}  // namespace Engine
