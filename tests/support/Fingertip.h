#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Engine {

// Touches controls as people do: for a tenth of a second, and wherever players see a part of them, also at
// their rims and on their texts. Fails the test for each place that stays deaf: '"Play" of
// HarbourLights/LobbyTile/Sign, its last letter, is not heard by LobbyTile'. What the controls are for
// doesn't happen.
class Fingertip {
public:
    void TouchAll();       // each control that can be pressed now; this finger touches each only once
    void WaitUntilIdle();  // like the driver's one, and touches what appears in the meantime

private:
    std::vector<Ref<SceneObject>> NewControls();

    std::set<std::string> _touched;  // their paths
};

}  // namespace Engine
