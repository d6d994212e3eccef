#pragma once

#include "engine/ui/Rectangle.h"

// How far the edges of a rectangle lie inside of its anchors.
namespace Slots::RectTransformExtensions {

inline void SetLeft(Engine::Placement& place, float inset) {
    SetOffsets(place, {inset, OffsetMin(place).y}, OffsetMax(place));
}
inline void SetRight(Engine::Placement& place, float inset) {
    SetOffsets(place, OffsetMin(place), {-inset, OffsetMax(place).y});
}
inline void SetTop(Engine::Placement& place, float inset) {
    SetOffsets(place, OffsetMin(place), {OffsetMax(place).x, -inset});
}
inline void SetBottom(Engine::Placement& place, float inset) {
    SetOffsets(place, {OffsetMin(place).x, inset}, OffsetMax(place));
}

}  // namespace Slots::RectTransformExtensions
