/*
 * Describes the component to the engine; clicks are handled inside the class.
 */
#include "game/ui/widgets/SceneObjectClicked.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Component;

DESCRIBED(SceneObjectClicked, Component);

}  // namespace Slots
