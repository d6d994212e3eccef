#pragma once

#include "engine/scene/World.h"
#include "engine/ui/Rectangle.h"

namespace Slots::RectTransformExtensions {

// Set the distance from an edge of a rectangle to its anchors, measured inwards.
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

// The number of the rectangle's corners that are on the screen.
inline int CountCornersVisible(const Engine::SceneObject& object) {
    const Engine::Area area = object.Area();
    const Engine::Vector half = Engine::TheWorld().Size() * 0.5f;
    int visible = 0;
    for (const Engine::Vector corner :
         {area.min, area.max, {area.min.x, area.max.y}, {area.max.x, area.min.y}}) {
        const Engine::Vector place = area.toWorld(corner);
        visible += std::abs(place.x) <= half.x && std::abs(place.y) <= half.y;
    }
    return visible;
}

}  // namespace Slots::RectTransformExtensions
