/*
 * Puts children one after another along one axis and aligns them across it. Gather finds the room
 * that each child asks for and Sum joins these; Measure reports the total with padding to an outer
 * layout, while Arrange divides the host's actual size by the same numbers. Widths must be
 * arranged before heights, since a child's height may depend on its width.
 */
#include "engine/ui/LinearLayout.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(LinearLayout, LayoutGroup);
DESCRIBED(HorizontalLayout, LinearLayout);
DESCRIBED(VerticalLayout, LinearLayout);

std::vector<LinearLayout::Member> LinearLayout::Gather(Axis axis) const {
    const bool isWidth = axis == kHorizontal, isExpanded = isWidth ? _expandWidth : _expandHeight;
    std::vector<Member> members;
    for (SceneObject* object : Members()) {
        const float own = SizeOf(*object).*axis;
        const bool isControlled = isWidth ? _controlWidth : _controlHeight;
        // A child whose size is not controlled asks for exactly its present size, so scarce room
        // cannot squeeze it.
        Room room = isControlled ? Engine::Measure(*object, axis) : Room{own, own};
        if (isExpanded) room.flexible = std::max(room.flexible, 1.f);
        members.push_back({object, room});
    }
    return members;
}

Room LinearLayout::Sum(const std::vector<Member>& members, Axis axis) const {
    Room sum;
    for (const auto& [object, room] : members) {
        if (axis == Along())
            sum = {sum.min + room.min, sum.preferred + room.preferred, sum.flexible + room.flexible};
        else
            sum.Widen(room);
    }
    // The test for no members also keeps the unsigned size() - 1 from wrapping round.
    const float gaps = axis == Along() && !members.empty() ? _spacing * float(members.size() - 1) : 0;
    return {sum.min + gaps, sum.preferred + gaps, sum.flexible};
}

Room LinearLayout::Measure(Axis axis) const {
    const Room sum = Sum(Gather(axis), axis);
    return {sum.min + _padding.Both(axis), sum.preferred + _padding.Both(axis), sum.flexible};
}

void LinearLayout::Arrange(Axis axis) {
    const std::vector<Member> members = Gather(axis);
    const Room sum = Sum(members, axis);
    const float inner = SizeOf(Host()).*axis - _padding.Both(axis);
    const float align = axis == kHorizontal ? _childAlignment.x : 1 - _childAlignment.y;
    const bool isControlled = axis == kHorizontal ? _controlWidth : _controlHeight;

    // If room is scarce, sizes lie between the least and the preferred one. Room that is left over is shared.
    const float scarce = sum.preferred - sum.min;
    // With sums of 100 least and 200 preferred, an inner size of 150 grants 0.5, so a child asking
    // for 40 to 80 gets 60.
    const float granted = scarce > 0 ? std::clamp((inner - sum.min) / scarce, 0.f, 1.f) : 1;
    const float spare = std::max(0.f, inner - sum.preferred);
    const float share = sum.flexible > 0 ? spare / sum.flexible : 0;

    float at = _padding.Before(axis);
    // Only if no child is flexible does the whole row move; otherwise the shares use up the spare
    // room.
    if (axis == Along() && sum.flexible == 0) at += spare * align;
    for (const auto& [object, room] : members) {
        float slot = inner;
        if (axis == Along()) slot = std::lerp(room.min, room.preferred, granted) + room.flexible * share;
        float size = room.preferred;
        if (isControlled)
            size = axis == Along() || room.flexible > 0 ? slot : std::clamp(inner, room.min, room.preferred);
        // A child smaller than its slot is aligned within it: size 40 in a slot of 100 with align
        // 0.5 starts 30 further on.
        Place(*object, axis, at + (slot - size) * align, size);
        if (axis == Along()) at += slot + _spacing;
    }
}

}  // namespace Engine
