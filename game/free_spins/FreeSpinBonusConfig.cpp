/*
 * Registers the free-spin settings with the object system; the included headers complete the types
 * that the class's own header only forward-declares.
 */
#include "game/free_spins/FreeSpinBonusConfig.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "game/audio/AudioEvent.h"
#include "game/free_spins/FreeSpinsBeginDialog.h"
#include "game/free_spins/FreeSpinsEndDialog.h"
#include "game/free_spins/FreeSpinsRetriggerDialog.h"
#include "game/reels/ReelConfig.h"

namespace Slots {

DESCRIBED(FreeSpinBonusConfig, BaseMachineConfig);

}  // namespace Slots
