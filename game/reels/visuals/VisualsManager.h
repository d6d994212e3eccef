#pragma once

#include <string>
#include <vector>

#include "game/reels/BaseManager.h"

namespace Slots {

// What stands around the reels of a machine: its frame, its background. Each can be switched off and on by
// name; of several with one name, the first.
class VisualsManager : public BaseManager<Engine::SceneObject> {
public:
    bool ActivateChild(const std::string& childName);  // false: there is none
    bool DeactivateChild(const std::string& childName);
    void ActivateChildren(const std::vector<std::string>& children);
    void DeactivateChildren(const std::vector<std::string>& children);
};

}  // namespace Slots
