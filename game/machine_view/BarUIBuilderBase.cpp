/*
 * Creates a bar by copying the authored object, which itself stays unchanged as the template.
 */
#include "game/machine_view/BarUIBuilderBase.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"

namespace Slots {

DESCRIBED(BarUIBuilderBase, Engine::Component);

Engine::SceneObject& BarUIBuilderBase::Build(Engine::SceneObject& argParent) const {
    return Engine::Content::Copy(*_bar, &argParent);
}

}  // namespace Slots
