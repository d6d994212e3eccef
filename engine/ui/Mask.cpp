/*
 * Describes Mask as a Component; its behaviour stands inline in the header.
 */
#include "engine/ui/Mask.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Mask, Component);

}  // namespace Engine
