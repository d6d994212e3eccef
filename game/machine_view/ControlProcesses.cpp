/*
 * Two steps for after a spin, which look up the current game view each time they run and leave out
 * their work on it if there is none.
 */
#include "game/machine_view/ControlProcesses.h"

#include "engine/object/Described.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/SpinButtonState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(ResetWinPanelProcess, Component);
DESCRIBED(ShowSpinButtonProcess, Component);

bool ResetWinPanelProcess::ShouldExecute() const {
    const auto view = GameViewUIController::Instance();
    // During free spins this step leaves the panel alone, even when a spin wins nothing.
    return view && view->Wins()->WinOfSpin() <= 0 && !view->BonusSpins()->IsFreeSpinning();
}
void ResetWinPanelProcess::Execute() {
    // Completion is not reported here, which matches `ReportsCompletion()` returning false.
    if (const auto view = GameViewUIController::Instance()) view->Wins()->StartResetWinPanel();
}

void ShowSpinButtonProcess::Execute() {
    if (const auto view = GameViewUIController::Instance()) {
        if (const auto bar = view->BottomBarController()) bar->SetSpinButtonEnabled(true);
        view->ReleaseControlFromSpinning();
        view->BonusSpins()->ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState::Normal);
    }
    // Outside the check, so completion is reported even without a view.
    ExecutionCompleted(this);
}

}  // namespace Slots
