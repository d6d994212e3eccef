/*
 * Registers a scroll view whose drag factor content can set.
 */
#include "game/ui/widgets/ExtendedScrollRect.h"

#include "engine/object/Described.h"

namespace Slots {

using Engine::ScrollRect;

DESCRIBED(ExtendedScrollRect, ScrollRect);

}  // namespace Slots
