/*
 * Registers AudioSource as a Component through the DESCRIBED macro.
 */
#include "engine/audio/AudioSource.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(AudioSource, Component);

}  // namespace Engine
