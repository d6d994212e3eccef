/*
 * Describes the settings type of the badged wilds to the engine.
 */
#include "game/features/multipliers/VovaZuvaCombinedWildsFeatureCofig.h"

#include "engine/object/Described.h"

namespace Slots {

DESCRIBED(VovaZuvaCombinedWildsFeatureCofig, BaseMachineConfig);

}  // namespace Slots
