/*
 * Registers a graphic that draws nothing but still occupies an area.
 */
#include "game/ui/widgets/HitBox.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::Graphic;
DESCRIBED(HitBox, Graphic);

}  // namespace Slots
