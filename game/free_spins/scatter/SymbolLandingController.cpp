/*
 * Passes each landed symbol that counts under the machine's current model on to Land, where one
 * subclass plays an animation and another a sound. The animation depends on a count that its
 * instances share and that returns to zero when the reels start, the sound only on the free spins
 * in play.
 */
#include "game/free_spins/scatter/SymbolLandingController.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/audio/AudioManager.h"
#include "game/reels/IReel.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"
#include "game/slot/anticipation/AnticipationManager.h"
#include "game/spin_service/model/MathModel.h"

namespace Slots {

DESCRIBED(SymbolLandingController, BaseScatterController);
DESCRIBED(SymbolLandAnimatePresentation, SymbolLandingController);
DESCRIBED(SymbolFreeSpinLandAudioController, SymbolLandingController);

void SymbolLandingController::SymbolOnLanding(Slots::Symbol* argSymbol) {
    if (Counts(*argSymbol, FindAnticipation(_slotGame->MathModel()->Id.value_or("")))) Land(*argSymbol);
}

// ---- Animation ----

void SymbolLandAnimatePresentation::OnReelsStarted() { SymbolLandingCounts[ScatterSymbolName] = 0; }

void SymbolLandAnimatePresentation::Land(Slots::Symbol& symbol) {
    if (SymbolTriggerCount == 0) return;
    // The map is static, so the third symbol to land sees 3, although each symbol has a controller
    // of its own.
    const std::uint32_t landed = ++SymbolLandingCounts[ScatterSymbolName];
    if (CanTriggerSymbolLand(*symbol.ParentReel(), ScatterSymbolName, SymbolTriggerCount, landed))
        _animator->Play(_landingAnimationName);
}

// ---- Sound ----

void SymbolFreeSpinLandAudioController::Initialize(SlotGame* slotGame) {
    // Without a machine nothing is set up, and a later call can still do it.
    if (_slotGame || !slotGame) return;
    SymbolLandingController::Initialize(slotGame);
    _freeSpins.FollowPlain(*slotGame);  // free spins of other kinds have sounds of their own
}

void SymbolFreeSpinLandAudioController::Land(Slots::Symbol&) {
    if (_freeSpins) AudioManager::Instance()->Trigger(_audioToPlayOnLand);
}

}  // namespace Slots
