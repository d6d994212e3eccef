#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"

// Bonuses that play spins. The bars show how many are left, and after each of these spins the view does the
// same as after any other spin.
namespace Slots {

// ---- Start and end ----

void GameViewUIController::StartBonusSpins(ISpinsBonus& bonus) {
    _bonusSpins.push_back(
        {&bonus, currentBonus, SlotsEnginePaylineAnimationType(), _freeSpinUIControlOverride});
    SlotsEngineSetPaylineAnimationType(PaylineManager::PaylineAnimationType::FreeSpins);
}

Engine::Ref<ISpinsBonus> GameViewUIController::SpinsBonus() const {
    return _bonusSpins.empty() ? nullptr : _bonusSpins.back().bonus;
}

void GameViewUIController::EndBonusSpins() {
    while (!_bonusSpins.empty() && _bonusSpins.back().endsWith == currentBonus) {
        const BonusSpins ended = _bonusSpins.back();
        _bonusSpins.pop_back();
        EndFreeSpins(ended.bonus);
        SlotsEngineSetPaylineAnimationType(ended.animationBefore);
        if (_bonusSpins.empty()) SetIsFreeSpinning(false);
        _freeSpinUIControlOverride = ended.overrideBefore;
        ForceUpdateFreeSpinBonusState();
    }
}

// ---- After each spin ----

void GameViewUIController::StartUpdateFromFreeSpinBonus() {
    if (const auto bonus = SpinsBonus()) StartRoutine(UpdateFromBonusSpin(bonus));
}

// The last event in the queue resumes the bonus.
Engine::Routine GameViewUIController::UpdateFromBonusSpin(Engine::Ref<ISpinsBonus> bonus) {
    _startedUpdateFreeSpin = true;
    bonus->Pause();
    co_await Engine::EndOfFrame();
    ForceUpdateFreeSpinBonusState();
    LogSpin();
    AddSpinEvents(true);
    if (const auto finished = std::exchange(_finishedAllBonusesEvent, nullptr)) finished();
    ProcessSpinEvents();
}

// ---- The bars ----

void GameViewUIController::SetIsFreeSpinning(bool isFreeSpinning) {
    if (std::exchange(_isFreeSpinning, isFreeSpinning) == isFreeSpinning) return;
    if (!_freeSpinUIControlOverride) EnableFreeSpinUI(isFreeSpinning);
}

void GameViewUIController::EnableFreeSpinUI(bool show) {
    ShowFreeSpinUI(show);
    if (!SpinsBonus()) return FreeSpinsUpdated(0, 0, 1);
    ForceUpdateFreeSpinBonusState();
    const int total = GameUtils::Convert(freeSpinBonusState->TotalFreeSpins);
    FreeSpinsUpdated(total, total, freeSpinBonusState->CurrentMultiplier);
}

void GameViewUIController::ForceUpdateFreeSpinBonusState() {
    if (const auto bonus = SpinsBonus())
        freeSpinBonusState = std::make_shared<FreeSpinBonusState>(bonus->GetFreeSpinBonusState());
}

void GameViewUIController::ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState state) {
    if (_isFreeSpinning) return _bottomBarController->SetSpinButtonEnabled(false);
    if (TheGameState().IsAutoSpinMode) return;
    if (state == SpinButtonState::Normal || state == SpinButtonState::AutoSpin ||
        state == SpinButtonState::Stop)
        _bottomBarController->SetSpinButtonState(state);
}

}  // namespace Slots
