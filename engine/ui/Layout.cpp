#include "engine/ui/Layout.h"

#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/LayoutElement.h"

namespace Engine {

DESCRIBED(LayoutController, Component);

void Room::Widen(const Room& other) {
    min = std::max(min, other.min);
    preferred = std::max(preferred, other.preferred);
    flexible = std::max(flexible, other.flexible);
}

Room Measure(const SceneObject& object, Axis axis) {
    Room room;
    const LayoutElement* element = nullptr;
    for (const auto& component : object.Components()) {
        if (!component->IsActiveAndEnabled()) continue;
        if (const auto* measured = dynamic_cast<const IMeasured*>(component.get()))
            room.Widen(measured->Measure(axis));
        if (!element) element = dynamic_cast<const LayoutElement*>(component.get());
    }
    if (element) element->Override(room, axis);
    room.preferred = std::max(room.preferred, room.min);
    return room;
}

// ---- At the end of a frame ----

namespace {

struct Entry {
    LayoutController* controller;
    int order;
};
std::vector<Entry> entries;

// Layouts run from the outside inwards, because a row sets the widths that its children then use. An object
// that fits itself to its content comes before the layout that fills it.
int OrderOf(const LayoutController& controller) {
    int depth = 0;
    for (const SceneObject* object = &controller.Host(); object; object = object->Parent()) ++depth;
    return 2 * depth + controller.ArrangesChildren();
}

const bool isStep = (World::BeforeDrawing().push_back(RebuildLayouts), true);

}  // namespace

void LayoutController::OnEnabled() { entries.push_back({this, 0}); }
void LayoutController::OnDisabled() {
    std::erase_if(entries, [this](const Entry& entry) { return entry.controller == this; });
}

void RebuildLayouts() {
    for (Entry& entry : entries) entry.order = OrderOf(*entry.controller);
    if (!std::ranges::is_sorted(entries, {}, &Entry::order)) std::ranges::sort(entries, {}, &Entry::order);
    for (const Axis axis : {kHorizontal, kVertical})
        for (const Entry& entry : entries) entry.controller->Arrange(axis);
}

}  // namespace Engine
