#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// Keeps a divider between every few tiles of a row that stands in a scene.
class DividerManager : public Engine::Component {
public:
    void UpdateDividers();
    int GetNonDividerChildCount() const;  // tiles; an empty holder is none

private:
    Engine::Ref<Engine::SceneObject> _divider, _dividerParent, _tileParent;
    int _dividerSeparationCount = 3;
    AUTHORED(DividerManager, _divider, _dividerParent, _tileParent, _dividerSeparationCount, UpdateDividers)

    std::vector<Engine::Ref<Engine::SceneObject>> _currentDividers;
};

}  // namespace Slots
