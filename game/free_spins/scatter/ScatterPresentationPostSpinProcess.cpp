/*
 * Has the game reward its scatters after a spin, and reports the step as completed when the game
 * signals that their presentation has finished.
 */
#include "game/free_spins/scatter/ScatterPresentationPostSpinProcess.h"

#include "engine/object/Described.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ScatterPresentationPostSpinProcess, Component);

bool ScatterPresentationPostSpinProcess::ShouldExecute() const {
    const auto slotGame = SlotsEngineGetCurrentGame();
    return slotGame && slotGame->CurrentSpinResult() &&
           SpinModel::HasAny(slotGame->CurrentSpinResult()->ScatterResults);
}

void ScatterPresentationPostSpinProcess::Execute() {
    SlotGame& slotGame = *SlotGod::Instance()->CurrentSlotGame();
    // The last spin may have left a listener.
    slotGame.ScatterPresentationFinished.RemoveListenersOf(this);
    // The listener is added before the game begins, so that a presentation that finishes at once
    // is not missed.
    slotGame.ScatterPresentationFinished.Add(this, &ScatterPresentationPostSpinProcess::HandleFinished);
    slotGame.EnterRewardingScatter();
}

void ScatterPresentationPostSpinProcess::HandleFinished() {
    // Removed before completion is reported, so a further signal cannot complete the step twice.
    SlotGod::Instance()->CurrentSlotGame()->ScatterPresentationFinished.RemoveListenersOf(this);
    ExecutionCompleted(this);
}

}  // namespace Slots
