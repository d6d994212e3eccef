/*
 * Asks the view, if there is one, to reset its win panel and finishes the event without waiting
 * for it.
 */
#include "game/machine_view/PostSpinEvents.h"

#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"

namespace Slots {

void ResetWinPanelSpinEvent::StartEvent(std::function<void()> finished) {
    PostSpinEvent::StartEvent(std::move(finished));
    if (const auto view = GameViewUIController::Instance()) view->Wins()->StartResetWinPanel();
    FinishEvent();
}

}  // namespace Slots
