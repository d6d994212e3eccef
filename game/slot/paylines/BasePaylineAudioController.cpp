/*
 * Triggers the authored sound for showing all paylines, or nothing if none is set; derived classes
 * can replace this.
 */
#include "game/slot/paylines/BasePaylineAudioController.h"

#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"

namespace Slots {

using Engine::Asset;
DESCRIBED(BasePaylineAudioController, Asset);

void BasePaylineAudioController::PlayShowAllPaylinesAudio() {
    if (_showPaylinesAudioEvent) AudioManager::Instance()->Trigger(_showPaylinesAudioEvent);
}

}  // namespace Slots
