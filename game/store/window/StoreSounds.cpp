/*
 * Plays the store's one-shot sounds by passing event names to the audio manager.
 */
#include "game/store/window/StoreSounds.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"

namespace Slots {

DESCRIBED(StoreSounds, Engine::Component);

void PlayStoreSound(const char* event) { AudioManager::Instance()->TriggerOneShot(event); }

}  // namespace Slots
