#pragma once

#include <string>
#include <vector>

#include "game/reels/BaseManager.h"

namespace Slots {

// The objects around the reels of a machine, such as its frame and its background. They can be activated and
// deactivated by name. If several have the same name, only the first one is found.
class VisualsManager : public BaseManager<Engine::SceneObject> {
public:
    bool ActivateChild(const std::string& childName) { return Switch(childName, true); }
    bool DeactivateChild(const std::string& childName) { return Switch(childName, false); }
    void ActivateChildren(const std::vector<std::string>& children);
    void DeactivateChildren(const std::vector<std::string>& children);

private:
    bool Switch(const std::string& childName, bool on);  // false if there is no such object
};

}  // namespace Slots
