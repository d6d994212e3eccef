#include "game/slot/paylines/PaylineDisplayParts.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PaylineCellBoxPrefab, Component);
DESCRIBED(PaylineRowHandler, Component);

}  // namespace Slots
