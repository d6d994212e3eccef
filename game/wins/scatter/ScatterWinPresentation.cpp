/*
 * Raises `PresentationCompleted` as soon as the routine runs, without a wait, so listeners must be
 * added before.
 */
#include "game/wins/scatter/ScatterWinPresentation.h"

#include "game/slot/SlotGame.h"

namespace Slots {

ScatterWinPresentation::ScatterWinPresentation(SlotGame* slotGame) : _slotGame(slotGame) {}

Engine::Routine ScatterWinPresentation::Play(float) {
    PresentationCompleted();
    co_return;
}
void ScatterWinPresentation::Stop() {}

}  // namespace Slots
