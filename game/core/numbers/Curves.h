#pragma once

#include "engine/object/Vector.h"

// Paths that bend, for `t` from 0 to 1.
namespace Slots::GameUtils {

// From `p1` to `p2`, drawn towards the control points on the way.
Engine::Vector3 SquareBezier(Engine::Vector3 p1, Engine::Vector3 p2, Engine::Vector3 c, float t);
Engine::Vector3 CubeBezier(Engine::Vector3 p1, Engine::Vector3 p2, Engine::Vector3 c1, Engine::Vector3 c2,
                           float t);

// For the control point of a path between the two: at right angles to it, longer by the square of its length.
Engine::Vector PerpendicularBisector(Engine::Vector p1, Engine::Vector p2, float height);

// Where such a path is after this part of it.
Engine::Vector3 ApplyBendingValue(Engine::Vector3 startPosition, Engine::Vector3 targetPosition,
                                  float bendingLength, float percentComplete);

}  // namespace Slots::GameUtils
