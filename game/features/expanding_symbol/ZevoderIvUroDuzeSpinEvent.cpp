/*
 * Runs the payout of a spin as a chain of callbacks: the feature updates its payout, the view
 * counts the win, the feature hears that the payout is complete, and then the event finishes.
 */
#include "game/features/expanding_symbol/ZevoderIvUroDuzeSpinEvent.h"

#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"

namespace Slots {

void ZevoderIvUroDuzeSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    if (!GameViewUIController::Instance()) return FinishEvent();
    _feature->UpdateFeaturePayout(Tied(this, [this] { PayOut(); }));
}

void ZevoderIvUroDuzeSpinEvent::PayOut() {
    const auto view = GameViewUIController::Instance();
    // Without a win there is nothing to count, but the feature still gets its `PayoutComplete`
    // call.
    if (!view || view->Wins()->PreviousReelsWin() <= 0) return Complete();
    view->BonusSpins()->ForceUpdateFreeSpinBonusState();
    view->Wins()->HandlePayout(Tied(this, [this] { Complete(); }));
}

void ZevoderIvUroDuzeSpinEvent::Complete() {
    _feature->PayoutComplete(Tied(this, [this] { FinishEvent(); }));
}

}  // namespace Slots
