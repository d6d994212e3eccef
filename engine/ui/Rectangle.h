#pragma once

#include <array>

#include "engine/object/Value.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// ---- Of an object ----

Vector SizeOf(const SceneObject& object);                       // in the object's own units
std::array<Vector, 4> WorldCorners(const SceneObject& object);  // clockwise from the lower left one

// How far the lower left and the upper right corner lie from their anchors. Both are 0 if the object fills
// the space between its anchors.
Vector OffsetMin(const Placement& place);
Vector OffsetMax(const Placement& place);
void SetOffsets(Placement& place, Vector min, Vector max);

// The next functions work along one axis, whatever the anchors are. Starts are measured from the lower left
// corner of the parent.
using Axis = float Vector::*;
inline constexpr Axis kHorizontal = &Vector::x, kVertical = &Vector::y;
float StartInParent(const SceneObject& object, Axis axis);
void PlaceInParent(SceneObject& object, Axis axis, float from, float size);
void ResizeInParent(SceneObject& object, Axis axis, float size);  // the pivot stays in its place

// ---- Of the screen, in pixels from its lower left corner ----

struct Rectangle {
    Vector min, size;

    bool operator==(const Rectangle&) const = default;
};
BOOST_DESCRIBE_STRUCT(Rectangle, (), (min, size))

Vector ScreenSize();
Rectangle SafeArea();  // the part of the screen that no notch or round corner covers
// Called by the application; without an area it is the whole screen.
void SetSafeArea(std::optional<Rectangle> area);

// ---- In content ----

// Where something lies in the room that it has, as "top left" or "right". An axis that is not named is
// centred.
struct Alignment {
    float x = 0.5f, y = 0.5f;

    bool operator==(const Alignment&) const = default;
};
template <>
struct Value<Alignment> {
    static void Read(Alignment& alignment, const boost::json::value& json, Reading& reading);
    static void Copy(Alignment& to, const Alignment& from, const Copying&) { to = from; }
};

}  // namespace Engine
