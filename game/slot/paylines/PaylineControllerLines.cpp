/*
 * Forwards each call to the payline manager of the slot game, which does the work of showing
 * lines. The only state used here is _slotGame, so Initialize has to come before the other calls.
 */
#include "game/slot/paylines/PaylineControllerLines.h"

#include "engine/object/Described.h"
#include "game/slot/SlotGame.h"
#include "game/slot/paylines/PaylineManager.h"

namespace Slots {

using Engine::Routine;
DESCRIBED(PaylineControllerLines, PaylineControllerBase);

// The default cycle time is ignored.
void PaylineControllerLines::Initialize(SlotGame* argSlotGame, float) { _slotGame = argSlotGame; }

void PaylineControllerLines::SetupPaylines(const PaylineResultList& argPaylineResults) {
    _slotGame->PaylineManager()->PaylineControllerLines_SetupPaylines(argPaylineResults);
}

// The list is taken by value, so the routine keeps its own copy while it waits.
Routine PaylineControllerLines::ShowAllPaylines(PaylineResultList argPaylineResults) {
    co_await _slotGame->PaylineManager()->PaylineControllerLines_ShowAllPaylines(argPaylineResults);
}

Routine PaylineControllerLines::ShowPaylineWins(bool argLoop) {
    co_await _slotGame->PaylineManager()->PaylineControllerLines_ShowPaylineWins(argLoop);
}

Routine PaylineControllerLines::ShowAllPaylineWins(bool argLoop) {
    co_await _slotGame->PaylineManager()->PaylineControllerLines_ShowAllPaylineWins(argLoop);
    // Reached only if the display runs to its end; whoever stops the routine earlier has to hide
    // the lines, as PaylineControllerCascade::Skip does.
    _slotGame->PaylineManager()->PaylineControllerLines_HideAllPaylineWins();
}

void PaylineControllerLines::Skip() { _slotGame->PaylineManager()->PaylineControllerLines_Skip(); }
void PaylineControllerLines::Reset() { _slotGame->PaylineManager()->PaylineControllerLines_Reset(); }

}  // namespace Slots
