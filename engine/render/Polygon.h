#pragma once

#include <SDL_rect.h>

#include <vector>

#include "engine/object/Vector.h"

namespace Engine {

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
