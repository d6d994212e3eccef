#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// The base for the bars that a screen may have at its top or bottom.
class BarUIBuilderBase : public Engine::Component {
public:
    virtual bool ShouldBuild() const = 0;
    Engine::SceneObject& Build(Engine::SceneObject& argParent) const;  // creates a new bar below this parent

private:
    Engine::Ref<Engine::SceneObject> _bar;

    AUTHORED(BarUIBuilderBase, _bar)
};

}  // namespace Slots
