#pragma once

#include <array>

#include "engine/object/Value.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// ---- Of an object ----

Vector SizeOf(const SceneObject& object);                       // in its own units
std::array<Vector, 4> WorldCorners(const SceneObject& object);  // clockwise from the lower left one

// How far its lower left and upper right corners lie from their anchors: both are 0 if it fills them.
Vector OffsetMin(const Placement& place);
Vector OffsetMax(const Placement& place);
void SetOffsets(Placement& place, Vector min, Vector max);

// Along one axis, whatever its anchors are; its start is measured from the parent's lower left corner.
using Axis = float Vector::*;
inline constexpr Axis kHorizontal = &Vector::x, kVertical = &Vector::y;
float StartInParent(const SceneObject& object, Axis axis);
void PlaceInParent(SceneObject& object, Axis axis, float from, float size);
void ResizeInParent(SceneObject& object, Axis axis, float size);  // its pivot stays where it is

// ---- Of the screen, in pixels from its lower left corner ----

struct Rectangle {
    Vector min, size;

    bool operator==(const Rectangle&) const = default;
};
BOOST_DESCRIBE_STRUCT(Rectangle, (), (min, size))

Vector ScreenSize();
Rectangle SafeArea();                             // what no notch or round corner covers
void SetSafeArea(std::optional<Rectangle> area);  // by the application; none: the whole screen

// ---- In content ----

// Where something lies in the room that it has: "top left", "right"; what is not named is centred.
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
