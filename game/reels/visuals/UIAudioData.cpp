/*
 * Registers the component that holds a dialog's sound.
 */
#include "game/reels/visuals/UIAudioData.h"

#include "engine/object/Described.h"
#include "game/audio/AudioEvent.h"

namespace Slots {

using Engine::Component;
DESCRIBED(UIAudioData, Component);

}  // namespace Slots
