#pragma once

#include <string>
#include <vector>

#include "game/reels/BaseManager.h"

namespace Slots {

// What stands around the reels of a machine: its frame, its background. Each can be switched off and on by
// name; of several with one name, the first.
class VisualsManager : public BaseManager<Engine::SceneObject> {
public:
    bool ActivateChild(const std::string& childName) { return Switch(childName, true); }
    bool DeactivateChild(const std::string& childName) { return Switch(childName, false); }
    void ActivateChildren(const std::vector<std::string>& children);
    void DeactivateChildren(const std::vector<std::string>& children);

private:
    bool Switch(const std::string& childName, bool on);  // false: there is none
};

}  // namespace Slots
