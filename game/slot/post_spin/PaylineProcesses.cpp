/*
 * Runs the presentations of winning lines as steps after a spin. Each step asks the payline
 * manager whether the spin's results call for it, then starts one of the manager's routines and
 * passes a callback that completes the step. The base class holds the running routine and stops it
 * when the reels start. SetupForExecution has to come before Execute, which uses the game and the
 * manager without checking them.
 */
#include "game/slot/post_spin/PaylineProcesses.h"

#include "engine/object/Described.h"
#include "game/reels/IReelManager.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGod.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/state/GameState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(PaylineProcess, Component);
DESCRIBED(ShowAllPaylineProcess, PaylineProcess);
DESCRIBED(CyclePaylineProcess, PaylineProcess);
DESCRIBED(ShowCascadePaylineProcess, PaylineProcess);

// ---- The common base ----

bool PaylineProcess::ShouldExecute() const {
    // Looks up the game itself, because _slotGame is set only in SetupForExecution. HasWins relies
    // on the check for a spin result made here.
    const auto slotGame = SlotsEngineGetCurrentGame();
    return slotGame && slotGame->CurrentSpinResult() && HasWins(*slotGame, *slotGame->PaylineManager());
}

void PaylineProcess::SetupForExecution() {
    _slotGame = SlotGod::Instance()->CurrentSlotGame();
    _paylineManager = _slotGame->PaylineManager();
}

// Runs the presentation until it ends, or until the reels start and take its symbols away.
void PaylineProcess::Play(Engine::Routine presentation) {
    _presentation.Stop();
    _presentation = StartRoutine(std::move(presentation));
    // Removing the earlier listener first keeps a single one on the reels, however often the step
    // is played.
    _slotGame->ReelManager()->ReelsStarted.RemoveListenersOf(this);
    _slotGame->ReelManager()->ReelsStarted.Add(this, [this] { _presentation.Stop(); });
}

// ---- Lines ----

bool ShowAllPaylineProcess::HasWins(const SlotGame& slotGame, const PaylineManager& paylines) const {
    return paylines.ShouldShowAllPayline(slotGame.CurrentSpinResult()->PaylineResults);
}
void ShowAllPaylineProcess::Execute() {
    _paylineManager->PrepareActiveSymbols();
    Play(_paylineManager->PlayAllPaylinesNormalCo(_slotGame->CurrentSpinResult()->PaylineResults,
                                                  [this] { Complete(); }));
}

bool CyclePaylineProcess::HasWins(const SlotGame& slotGame, const PaylineManager& paylines) const {
    // A feature that pays a second reel window has covered the first one, and shows its own lines.
    const bool isCovered =
        std::ranges::any_of(slotGame.FeatureFactory().AvalibleFeatures(), [](IFeature* own) {
            // The cast gives null for features that pay no second window, and these do not count
            // as covering.
            const auto* paying = dynamic_cast<const IPostSpinPayoutFeature*>(own);
            return paying && paying->IsTriggered();
        });
    // Lines are not cycled during auto spins, nor with the animation type for free spins, even if
    // the results contain wins.
    return !TheGameState().IsAutoSpinMode && !isCovered &&
           paylines.PaylineAnimType() != PaylineManager::PaylineAnimationType::FreeSpins &&
           paylines.ShouldCyclePaylines(slotGame.CurrentSpinResult()->PaylineResults);
}
void CyclePaylineProcess::Execute() {
    // Unlike the other two steps, this one does not call PrepareActiveSymbols before it plays.
    Play(_paylineManager->CycleAllPaylinesNormal(_slotGame->CurrentSpinResult()->PaylineResults,
                                                 [this] { Complete(); }));
}

// ---- Cascades ----

bool ShowCascadePaylineProcess::HasWins(const SlotGame& slotGame, const PaylineManager& paylines) const {
    return paylines.ShouldShowCascadePayline(slotGame.CurrentSpinResult()->CascadingPaylineResults);
}
void ShowCascadePaylineProcess::Execute() {
    _paylineManager->PrepareActiveSymbols();
    Play(
        _paylineManager->PlayCascadePaylines(_slotGame->CurrentSpinResult()->CascadingPaylineResults, [this] {
            // The following steps treat the wins of all cascades as the win of the spin.
            if (_slotGame) _slotGame->SetPreviousCascadePaylineResult(_slotGame->PreviousPaylineResult());
            Complete();
        }));
}

}  // namespace Slots
