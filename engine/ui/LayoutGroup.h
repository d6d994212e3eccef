#pragma once

#include "engine/ui/Layout.h"

namespace Engine {

// Free room at the sides of a rectangle. Content writes a number for all four, or names them.
struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;

    float Before(Axis axis) const { return axis == kHorizontal ? left : top; }
    float Both(Axis axis) const { return axis == kHorizontal ? left + right : top + bottom; }
};
BOOST_DESCRIBE_STRUCT(Padding, (), (left, right, top, bottom))
template <>
struct Value<Padding> {
    static void Read(Padding& padding, const boost::json::value& json, Reading& reading);
    static void Copy(Padding& to, const Padding& from, const Copying&) { to = from; }
};

// The base of layouts that place the children of their object.
class LayoutGroup : public LayoutController, public IMeasured {
public:
    bool ArrangesChildren() const final { return true; }

protected:
    // The children that are switched on and do not ignore layouts.
    std::vector<SceneObject*> Members() const;
    // Places a child along one axis. `from` is measured from the left or from the top.
    void Place(SceneObject& member, Axis axis, float from, float size) const;

    Padding _padding;
    Alignment _childAlignment{0, 1};
    AUTHORED(LayoutGroup, _padding, _childAlignment)
};

}  // namespace Engine
