/*
 * Small value types for places and directions, with arithmetic in two dimensions only.
 */
#pragma once

#include <cmath>

namespace Engine {

struct Vector {
    float x = 0, y = 0;

    bool operator==(const Vector&) const = default;
    Vector operator+(Vector other) const { return {x + other.x, y + other.y}; }
    Vector operator-(Vector other) const { return {x - other.x, y - other.y}; }
    Vector operator*(float factor) const { return {x * factor, y * factor}; }
    // Multiplies each axis by itself: (2, 3) * (4, 5) = (8, 15).
    Vector operator*(Vector other) const { return {x * other.x, y * other.y}; }
    Vector& operator+=(Vector other) { return *this = *this + other; }
    float Length() const { return std::hypot(x, y); }
};
// `t` is not limited: from (0, 0) to (4, 2), 0.5 gives (2, 1) and 2 overshoots to (8, 4).
inline Vector Lerp(Vector from, Vector to, float t) { return from + (to - from) * t; }

struct Vector3 {
    float x = 0, y = 0, z = 0;

    Vector3() = default;
    Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vector3(Vector v, float z = 0) : x(v.x), y(v.y), z(z) {}
    // Converts silently and drops z, so a `Vector3` added to a `Vector` gives a flat result.
    operator Vector() const { return {x, y}; }
    bool operator==(const Vector3&) const = default;
};

}  // namespace Engine
