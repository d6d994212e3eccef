#pragma once

#include "engine/object/Vector.h"

// Curved paths. `t` goes from 0 to 1.
namespace Slots::GameUtils {

// Goes from `p1` to `p2`, drawn towards the control points on the way.
Engine::Vector3 SquareBezier(Engine::Vector3 p1, Engine::Vector3 p2, Engine::Vector3 c, float t);
Engine::Vector3 CubeBezier(Engine::Vector3 p1, Engine::Vector3 p2, Engine::Vector3 c1, Engine::Vector3 c2,
                           float t);

// An offset for the control point of a path from `p1` to `p2`. It is at right angles to the path, and grows
// with the square of its length.
Engine::Vector PerpendicularBisector(Engine::Vector p1, Engine::Vector p2, float height);

// The position on such a path after this part of it, from 0 to 1.
Engine::Vector3 ApplyBendingValue(Engine::Vector3 startPosition, Engine::Vector3 targetPosition,
                                  float bendingLength, float percentComplete);

}  // namespace Slots::GameUtils
