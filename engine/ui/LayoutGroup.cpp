/*
 * Reads paddings from JSON, picks the children that take part in a layout and turns distances from
 * the top into the upward coordinates that PlaceInParent is given.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/object/Described.h"
#include "engine/ui/LayoutElement.h"

namespace Engine {

DESCRIBED(LayoutGroup, LayoutController);

void Value<Padding>::Read(Padding& padding, const boost::json::value& json, Reading&) {
    if (json.is_number()) {
        const float all = json.to_number<float>();
        padding = {all, all, all, all};
        return;
    }
    // Sides that are not named become 0, whatever the padding held before: {"left": 8} gives 8, 0,
    // 0, 0.
    padding = {};
    for (const auto& [name, value] : json.as_object()) {
        float* const side = name == "left"     ? &padding.left
                            : name == "right"  ? &padding.right
                            : name == "top"    ? &padding.top
                            : name == "bottom" ? &padding.bottom
                                               : nullptr;
        // An unknown name must not get past this line, as `side` is null then.
        if (!side) ThrowNoSuchMember(name);
        *side = value.to_number<float>();
    }
}

std::vector<SceneObject*> LayoutGroup::Members() const {
    std::vector<SceneObject*> members;
    for (const auto& child : Host().Children()) {
        const LayoutElement* element = child->IsActive() ? child->Get<LayoutElement>() : nullptr;
        if (child->IsActive() && !(element && element->IgnoresLayout())) members.push_back(child.get());
    }
    return members;
}

void LayoutGroup::Place(SceneObject& member, Axis axis, float from, float size) const {
    // In a host 100 high, a child of 20 placed 10 from the top begins 70 above the lower edge.
    const float fromCorner = axis == kHorizontal ? from : SizeOf(Host()).y - from - size;
    PlaceInParent(member, axis, fromCorner, size);
}

}  // namespace Engine
