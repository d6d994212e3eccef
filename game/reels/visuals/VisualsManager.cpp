/*
 * Activates and deactivates visuals by name, one at a time or as a list; both ways end in Switch.
 */
#include "game/reels/visuals/VisualsManager.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component, Engine::SceneObject;
DESCRIBED(VisualsManager, Component);

bool VisualsManager::Switch(const std::string& childName, bool on) {
    // The name has to match exactly, including case.
    SceneObject* child = FindChild([&](const SceneObject& visual) { return visual.Name() == childName; });
    if (child) child->SetActive(on);
    return child != nullptr;
}

void VisualsManager::ActivateChildren(const std::vector<std::string>& children) {
    // The result is dropped, so an unknown name does not stop the rest of the list.
    for (const std::string& child : children) ActivateChild(child);
}
void VisualsManager::DeactivateChildren(const std::vector<std::string>& children) {
    for (const std::string& child : children) DeactivateChild(child);
}

}  // namespace Slots
