#include "game/machine_view/SpinEvents.h"

#include "game/machine_view/GameViewUIController.h"
#include "game/slot/SlotsEngine.h"

namespace Slots {

void ReelResultSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    const auto view = GameViewUIController::Instance();
    if (!view) return FinishEvent();
    SlotsEngineGetCurrentGame()->BonusReady = false;
    if (view->bonusSequence != BonusSequence::Evaluating) ResumeSpinProcessing();
    view->HandlePayout(Tied(this, [this] { FinishEvent(); }));
}

void CascadingReelEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    const auto view = GameViewUIController::Instance();
    if (!view) return FinishEvent();
    SlotsEngineGetCurrentGame()->BonusReady = false;
    view->HandleCascadingReels(Tied(this, [this] { FinishEvent(); }));
}

void BonusSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    const auto view = GameViewUIController::Instance();
    if (!view) return FinishEvent();
    SlotsEngineGetCurrentGame()->BonusReady = true;
    if (view->bonusSequence == BonusSequence::None || view->bonusSequence == BonusSequence::Starting) {
        view->logSpinBeforeBonus = true;
        return view->StartBonus(Tied(this, [this] { FinishEvent(); }));
    }
    if (view->bonusSequence == BonusSequence::Evaluating) view->FinishUpdatingBonus({});
    FinishEvent();
}

}  // namespace Slots
