#pragma once

#include "engine/scene/Component.h"

namespace Slots {

// One of the bars that a screen may have at its top or bottom. The first that wants to be there is built.
class BarUIBuilderBase : public Engine::Component {
public:
    virtual bool ShouldBuild() const = 0;
    Engine::SceneObject& Build(Engine::SceneObject& argParent) const;  // a new one, below the parent

private:
    Engine::Ref<Engine::SceneObject> _bar;

    AUTHORED(BarUIBuilderBase, _bar)
};

}  // namespace Slots
