/*
 * Each event stores its callback in the base class, hands the work to one part of the game view
 * and finishes when that part reports back. Without a view it finishes immediately, so that
 * whoever waits for the callback isn't held up.
 */
#include "game/machine_view/SpinEvents.h"

#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewCascades.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

void ReelResultSpinEvent::StartEvent(std::function<void()> finished) {
    // The base needs the callback first, because FinishEvent may be called before this method
    // returns.
    PostSpinEvent::StartEvent(std::move(finished));
    const auto view = GameViewUIController::Instance();
    if (!view) return FinishEvent();
    // While a bonus is evaluating, spin processing is not resumed from here.
    if (view->Bonuses()->bonusSequence != BonusSequence::Evaluating) ResumeSpinProcessing();
    view->Wins()->HandlePayout(Tied(this, [this] { FinishEvent(); }));
}

void CascadingReelEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    const auto view = GameViewUIController::Instance();
    if (!view) return FinishEvent();
    view->Cascades()->HandleCascadingReels(_hasWon, Tied(this, [this] { FinishEvent(); }));
}

void BonusSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    const auto view = GameViewUIController::Instance();
    if (!view) return FinishEvent();
    SlotsEngineGetCurrentGame()->LetBonusBegin();
    // Only a bonus that is about to start makes the event wait. In the other phases it finishes at
    // once, after completing the update if the bonus was evaluating.
    if (view->Bonuses()->bonusSequence == BonusSequence::None ||
        view->Bonuses()->bonusSequence == BonusSequence::Starting) {
        return view->Bonuses()->StartBonus(Tied(this, [this] { FinishEvent(); }));
    }
    if (view->Bonuses()->bonusSequence == BonusSequence::Evaluating) view->Bonuses()->FinishUpdatingBonus();
    FinishEvent();
}

}  // namespace Slots
