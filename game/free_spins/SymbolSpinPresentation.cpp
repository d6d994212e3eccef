/*
 * Switches an animator parameter of symbols on and off in response to reel events.
 * `SymbolSpinPresentation` compares its symbol with a name that all instances share, as they share
 * the bonus, so both have to be set from outside before they have an effect.
 * `SymbolFreeSpinHollowManor` needs neither and follows the reels as a whole.
 */
#include "game/free_spins/SymbolSpinPresentation.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "game/free_spins/FreeSpinBonus.h"
#include "game/reels/IMachine.h"
#include "game/reels/IReelManager.h"
#include "game/reels/symbols/Symbol.h"
#include "game/slot/SlotGame.h"

namespace Slots {

DESCRIBED(SymbolSpinPresentation, BaseSymbolPresentation);
DESCRIBED(SymbolFreeSpinHollowManor, BaseSymbolPresentation);

static constexpr const char* kSpinning = "IsSpinning";

Engine::Ref<FreeSpinBonus> SymbolSpinPresentation::_freeSpinBonus;
void SymbolSpinPresentation::SetFreeSpinBonus(FreeSpinBonus* bonus) { _freeSpinBonus = bonus; }

void SymbolSpinPresentation::Initialize(IMachine& argSlotGame) {
    BaseSymbolPresentation::Initialize(argSlotGame);
    _symbol->OnPlacedInReel.Add(this, &SymbolSpinPresentation::HandlePlacedInReel);
    // The start of any reel counts, but only a bounce of the symbol's own reel stops the
    // animation.
    argSlotGame.ReelManager()->ReelSpinStarted.Add(this, [this](IReel*) { Started(); });
    argSlotGame.ReelManager()->ReelBounce.Add(this, [this](IReel* reel) {
        if (_symbol->ParentReel() == reel) Stopped();
    });
    _hasStateSpinning = _animator->HasState("Spinning");
    _symbol->Bouncing.Add(this, &SymbolSpinPresentation::Stopped);
}

void SymbolSpinPresentation::Started() {
    if (_symbolName == _symbol->ReelStripName() && _hasStateSpinning && _animator->Host().IsActive())
        _animator->SetBool(kSpinning, true);
}

// Unlike `Started`, this does not require an active object, so a symbol that was deactivated while
// spinning is still reset.
void SymbolSpinPresentation::Stopped() {
    if (_symbolName == _symbol->ReelStripName() && _hasStateSpinning) _animator->SetBool(kSpinning, false);
}

// A symbol placed while the reels are already turning has missed their start event, so the state
// of the bonus decides instead. Without a bonus, nothing is done.
void SymbolSpinPresentation::HandlePlacedInReel() {
    if (!_freeSpinBonus) return;
    const FreeSpinStates state = _freeSpinBonus->CurrentState();
    if (state == FreeSpinStates::Spinning || state == FreeSpinStates::SpinningAfterResult) Started();
}

void SymbolFreeSpinHollowManor::Initialize(IMachine& argSlotGame) {
    BaseSymbolPresentation::Initialize(argSlotGame);
    argSlotGame.ReelManager()->ReelsStarted.Add(this, [this] { _animator->SetBool(kSpinning, true); });
    argSlotGame.ReelManager()->ReelsStopped.Add(
        this, [this](const ReelWindow&) { _animator->SetBool(kSpinning, false); });
}

}  // namespace Slots
