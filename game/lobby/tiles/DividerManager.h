#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace Slots {

// Places a divider after every few tiles of a row in a scene.
class DividerManager : public Engine::Component {
public:
    void UpdateDividers();
    int GetNonDividerChildCount() const;  // the number of tiles, without empty holders

private:
    Engine::Ref<Engine::SceneObject> _divider, _dividerParent, _tileParent;
    int _dividerSeparationCount = 3;
    AUTHORED(DividerManager, _divider, _dividerParent, _tileParent, _dividerSeparationCount, UpdateDividers)

    std::vector<Engine::Ref<Engine::SceneObject>> _currentDividers;
};

}  // namespace Slots
