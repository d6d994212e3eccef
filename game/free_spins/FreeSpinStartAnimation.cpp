/*
 * Stores the machine for derived animations; an override of Initialize must call this one or set
 * _slotGame itself.
 */
#include "game/free_spins/FreeSpinStartAnimation.h"

#include "engine/object/Described.h"
#include "game/slot/SlotGame.h"

namespace Slots {

using Engine::Component;
DESCRIBED(FreeSpinStartAnimation, Component);

void FreeSpinStartAnimation::Initialize(SlotGame& slotGame) { _slotGame = &slotGame; }

}  // namespace Slots
