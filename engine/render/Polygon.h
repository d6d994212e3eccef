#pragma once

#include <SDL_rect.h>

#include <vector>

#include "engine/object/Vector.h"

namespace Engine {

// To whole pixels, where SDL copies instead of scaling. Halves go up, also those that rounding has made a
// little smaller: else slow movements stutter. Half the time of std::round.
inline float Snapped(float pixel) {
    constexpr float kWhole = 12582912;  // beyond 2^23 a float has no fraction
    return (pixel + 1 / 64.f + kWhole) - kWhole;
}

// A corner of something flat on the screen, in pixels, with its place in the texture.
struct Corner {
    Vector at, in;
};

// A convex piece of the screen, its corners clockwise. Cutting off a side adds one corner at most.
struct Polygon {
    static constexpr int kMostCorners = 32;
    Corner corners[kMostCorners];
    int count = 0;

    Polygon() = default;
    explicit Polygon(const SDL_FRect& rectangle);

    void Add(const Corner& corner);
    void CutAlong(Vector from, Vector to);  // what lies on the left of this way goes
    void CutTo(const SDL_FRect& rectangle);
    void CutTo(const Polygon& other);
    void Snap();  // to whole pixels: SDL's software renderer would cut off the fractions
    SDL_FRect Bounds() const;
    bool IsEmpty() const { return count < 3; }
    bool Contains(Vector point) const;

private:
    void DropDoubles();
};

// Something is seen through it: a rectangle, or what a turned rectangle leaves of one.
struct Opening {
    SDL_FRect bounds{};
    Polygon shape;  // empty: the rectangle itself
};

// Several that do not overlap, so that what is seen through all of them is drawn once.
struct Openings {
    std::vector<Opening> all;
    bool isTurned = false;  // one of them
    void Add(const Polygon& shape);
};

}  // namespace Engine
