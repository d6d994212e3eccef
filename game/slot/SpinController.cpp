/*
 * Turns a request to spin into a start or a stop, and spreads a spin's result over bonuses,
 * features and reels. InterpretSpinResult is the entry for results: bonuses are activated first,
 * and only then is the machine's state read to decide on the features.
 */
#include "game/slot/SpinController.h"

#include "engine/object/Log.h"
#include "game/reels/IReelManager.h"
#include "game/slot/BonusController.h"
#include "game/slot/ResultClaims.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotGameConfig.h"
#include "game/slot/anticipation/AnticipationManager.h"

namespace Slots {

void SpinController::SpinReels() {
    if (_slotGame.IsSpinning()) {
        const auto& anticipation = _slotGame.AnticipationManager();
        // A machine without an anticipation manager can be stopped at once.
        if (!anticipation || !anticipation->IsAnticipationActive()) StopReels();
        return;
    }
    _slotGame.ChangeState(SlotGame::SlotStates::Spinning);
    // The state changes even while the machine is paused; only the call that enters the spin is
    // held back.
    if (!_slotGame.IsPaused()) _slotGame.EnterSpinning();
}

void SpinController::StopReels() { _slotGame.ReelManager()->StopReels(); }

// ---- Results ----

void SpinController::InterpretSpinResult(const std::shared_ptr<SpinModel::SpinResult>& spinResult) {
    if (!spinResult) return Engine::LogError("Spin result from spin service was null.");
    ActivateBonuses(spinResult);
    ActivateFeatures(*spinResult);
    ApplySpinAdjustements(*spinResult);
}

void SpinController::ActivateBonuses(const std::shared_ptr<SpinModel::SpinResult>& spinResult) {
    _slotGame.BonusController().ActivateBonuses(spinResult);
    ClaimBonuses(_slotGame, *spinResult);
}

// Only needed within bonuses: in the base game the features read the machine's result themselves.
void SpinController::ActivateFeatures(const SpinModel::SpinResult& spinResult) {
    if (_slotGame.CurrentState() == SlotGame::SlotStates::Bonus) ClaimFeatures(_slotGame, spinResult);
}

void SpinController::ApplySpinAdjustements(const SpinModel::SpinResult& spinResult) {
    // A config that overrides the replacements keeps them from the reels here. HasAny has to come
    // before the dereference below.
    if (!_slotGame.Config()->OverrideReelWindowReplacements() &&
        SpinModel::HasAny(spinResult.ReelWindowReplacementResults))
        _slotGame.ReelManager()->SetReelWindowSymbolReplacements(*spinResult.ReelWindowReplacementResults);
}

}  // namespace Slots
