#pragma once

#include <string>

#include "engine/object/Vector.h"

namespace Engine {

// Where an object lies in its parent's rectangle; y grows upwards. `size` is added to the span between the
// anchors, so a stretched object of size (-40, 0) is 40 narrower than its parent.
struct Placement {
    Vector anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
    Vector position, size, scale{1, 1};
    float z = 0;     // what lies further away is drawn first, within one sorting order
    float turn = 0;  // degrees, anticlockwise
    Vector tilt;     // degrees about the x and the y axis, like a turning coin

    bool operator==(const Placement&) const = default;
};

// Sets anchors and pivot by words such as "top", "bottom left", "fill" or "top wide". Without any it is the
// centre.
void SetAnchors(Placement& place, const std::string& words);

struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, x = 0, y = 0;

    Vector operator()(Vector p) const { return {a * p.x + c * p.y + x, b * p.x + d * p.y + y}; }
    Matrix operator*(const Matrix& inner) const;  // applies `inner` first
    Matrix Inverse() const;  // a matrix without an inverse answers one that maps everything to its origin
    bool IsUpright() const { return b == 0 && c == 0; }
    bool operator==(const Matrix&) const = default;
};

// An object's rectangle, in its own coordinates around its pivot, and the way from there to the world.
struct Area {
    Matrix toWorld;
    Vector min, max;

    Area Inner(const Placement& place) const;  // the area of an object that lies in this one
    Vector Size() const { return max - min; }
    bool Contains(Vector world) const;
};

}  // namespace Engine
