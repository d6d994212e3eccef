/*
 * Applies alpha and touch blocking to the painter, while deafness is looked up in a list of the
 * enabled groups.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(CanvasGroup, Component);

static std::vector<const CanvasGroup*> groups;

void CanvasGroup::OnEnabled() { groups.push_back(this); }
void CanvasGroup::OnDisabled() { std::erase(groups, this); }

void CanvasGroup::OnDraw(Painter& painter) {
    // Nested groups multiply: 0.5 inside 0.5 leaves 0.25.
    painter.alpha *= _alpha;
    painter.takesTouches &= _blocksTouches;
}

bool CanvasGroup::LetsInteract(const SceneObject& control) {
    return std::ranges::none_of(groups, [&](const CanvasGroup* group) {
        return !group->_interactable && control.IsBelow(group->Host());
    });
}

}  // namespace Engine
