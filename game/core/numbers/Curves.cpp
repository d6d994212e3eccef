/*
 * Computes points on quadratic and cubic Bezier curves, one coordinate at a time, and the sideways
 * offset that bends a path.
 */
#include "game/core/numbers/Curves.h"

#include <cmath>

namespace Slots::GameUtils {

using Engine::Vector;
using Engine::Vector3;

Vector3 SquareBezier(Vector3 p1, Vector3 p2, Vector3 c, float t) {
    const auto at = [t](float from, float to, float control) {
        // The three weights add up to 1. At t = 0.5 they are 0.25, 0.5 and 0.25, so going from 0
        // to 10 with control 20 gives 12.5.
        return (1 - t) * (1 - t) * from + 2 * (1 - t) * t * control + t * t * to;
    };
    return {at(p1.x, p2.x, c.x), at(p1.y, p2.y, c.y), at(p1.z, p2.z, c.z)};
}

Vector3 CubeBezier(Vector3 p1, Vector3 p2, Vector3 c1, Vector3 c2, float t) {
    const auto at = [t](float from, float to, float first, float second) {
        const float s = 1 - t;
        return s * s * s * from + 3 * s * s * t * first + 3 * s * t * t * second + t * t * t * to;
    };
    return {at(p1.x, p2.x, c1.x, c2.x), at(p1.y, p2.y, c1.y, c2.y), at(p1.z, p2.z, c1.z, c2.z)};
}

Vector PerpendicularBisector(Vector p1, Vector p2, float height) {
    const Vector way = p2 - p1;
    const float length = way.Length() * height;
    if (std::abs(length) < 1e-6f) return {};
    // `way` still has its full length, which therefore counts twice. From (0, 0) to (3, 4) with
    // height 0.5, `length` is 2.5 and the result is (4, -3) * 2.5 = (10, -7.5).
    return Vector{way.y, -way.x} * length;
}

Vector3 ApplyBendingValue(Vector3 startPosition, Vector3 targetPosition, float bendingLength,
                          float percentComplete) {
    return SquareBezier(startPosition, targetPosition,
                        PerpendicularBisector(startPosition, targetPosition, bendingLength), percentComplete);
}

}  // namespace Slots::GameUtils
