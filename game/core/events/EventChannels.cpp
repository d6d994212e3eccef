/*
 * Describes the channel classes to the engine: for each type of value an identifier, which is an
 * asset, and a receiver, which is a component. Their code is in the header's templates. A new type
 * of value needs both aliases there and a line in each group here.
 */
#include "game/core/events/EventChannels.h"

#include "engine/object/Described.h"
#include "engine/render/Picture.h"

namespace Slots {

using Engine::Asset;
using Engine::Component;

DESCRIBED(EventIdentifier, Asset);
DESCRIBED(BoolEventIdentifier, Asset);
DESCRIBED(IntEventIdentifier, Asset);
DESCRIBED(FloatEventIdentifier, Asset);
DESCRIBED(StringEventIdentifier, Asset);
DESCRIBED(SpriteEventIdentifier, Asset);
DESCRIBED(SceneObjectEventIdentifier, Asset);
DESCRIBED(Vector2EventIdentifier, Asset);
DESCRIBED(Vector3EventIdentifier, Asset);

DESCRIBED(EventReceiver, Component);
DESCRIBED(BoolEventReceiver, Component);
DESCRIBED(IntEventReceiver, Component);
DESCRIBED(FloatEventReceiver, Component);
DESCRIBED(StringEventReceiver, Component);
DESCRIBED(SpriteEventReceiver, Component);
DESCRIBED(SceneObjectEventReceiver, Component);
DESCRIBED(Vector2EventReceiver, Component);
DESCRIBED(Vector3EventReceiver, Component);

}  // namespace Slots
