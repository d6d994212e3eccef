#include "game/machine_view/GameViewUIController.h"

#include "game/machine_view/BottomBarController.h"

namespace Slots {

void GameViewUIController::ClearSlotGame() {}
void GameViewUIController::SetAutoSpin(bool) {}
std::int64_t GameViewUIController::PreviousReelsWin() const { return 0; }
void GameViewUIController::PayoutCoins(std::function<void()>) {}
void GameViewUIController::PauseThemeMusic() {}
void BottomBarController::SetSpinButtonState(SpinButtonState) {}
void BottomBarController::SetSpinButtonEnabled(bool) {}

}  // namespace Slots
