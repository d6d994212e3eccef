/*
 * Leads the view through a cascade by answering the events of PaylineManager. A step is paid and
 * shown side by side, and once both halves have reported, the reels are let go for the next one.
 * The caller's callback is held from HandleCascadingReels until the cascade ends, and the sum of
 * the steps is kept beside it. Follow has to run first, since the steps are driven by the events
 * it subscribes to.
 */
#include "game/machine_view/GameViewCascades.h"

#include "engine/object/Described.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewAudio.h"
#include "game/machine_view/GameViewBonusSpins.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/paylines/PaylineManager.h"
#include "game/state/GameState.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameViewCascades, Component);

void GameViewCascades::Follow(PaylineManager& wins) {
    wins.CascadingStarted.Add(this, &GameViewCascades::PaylineManager_CascadingStarted);
    wins.CascadeStarted.Add(this, &GameViewCascades::PaylineManager_CascadeStarted);
    wins.CascadePayout.Add(this, &GameViewCascades::PaylineManager_CascadePayout);
    wins.CascadeWinCycleStarted.Add(this, &GameViewCascades::PaylineManager_CascadeWinCycleStarted);
    wins.CascadeWinCycleEnded.Add(this, &GameViewCascades::PaylineManager_CascadeWinCycleEnded);
    wins.CascadingEnded.Add(this, &GameViewCascades::PaylineManager_CascadingEnded);
}

// ---- The steps, in their order ----

void GameViewCascades::HandleCascadingReels(bool hasWon, std::function<void()> finished) {
    if (!hasWon) return finished();
    _finished = std::move(finished);
    GoOn();
}

// A bonus that spins is told to go on itself, so the engine is resumed directly only without one.
// It also stays paused while the bonus sequence is Evaluating.
void GameViewCascades::GoOn() {
    SlotsEngineIsCascadingPaylineControllerResume();
    if (View().BonusSpins()->SpinsBonus()) return View().BonusSpins()->LetBonusGoOn();
    if (SlotsEngineIsPaused() && View().Bonuses()->bonusSequence != BonusSequence::Evaluating)
        SlotsEngineResume();
}

void GameViewCascades::PaylineManager_CascadingStarted() {
    _accumulatedWin = 0;
    if (CanSkipCascades()) View().BottomBarController()->SetSpinButtonState(SpinButtonState::Skip);
}

void GameViewCascades::PaylineManager_CascadeStarted() {
    View().Audio()->StartThemeMusic(View().BonusSpins()->SpinsBonus() ? "Scatter" : "");
}

void GameViewCascades::PaylineManager_CascadePayout() {
    View().BonusSpins()->ForceUpdateFreeSpinBonusState();
    const auto paid = [this] {
        _isPaid = true;
        ResumeCascadeUI();
    };
    View().Wins()->HandlePayout(Tied(this, paid), !View().Bonuses()->BonusPaysSpin());
}

void GameViewCascades::PaylineManager_CascadeWinCycleStarted() {
    PaylineManager_CascadeStarted();  // the jingle of the win has paused the music
    const auto bar = View().BottomBarController();
    if (CanSkipCascades())  // auto-spin may have ended since the first step
        bar->SetSpinButtonState(SpinButtonState::Skip);
    bar->SetSpinButtonEnabled(CanSkipCascades());
}

void GameViewCascades::PaylineManager_CascadeWinCycleEnded() {
    View().BottomBarController()->SetSpinButtonEnabled(false);
    _isShown = true;
    ResumeCascadeUI();
}

// Payment and display may end in either order: the first to end returns here, the second goes on.
// The flags are cleared before GoOn, so that a report of the next step that arrives within that
// call is not wiped out.
void GameViewCascades::ResumeCascadeUI() {
    if (!_isPaid || !_isShown) return;
    _isPaid = _isShown = false;
    GoOn();
}

void GameViewCascades::PaylineManager_CascadingEnded() {
    if (CanSkipCascades()) {
        View().BottomBarController()->SetSpinButtonEnabled(false);
        View().BottomBarController()->SetSpinButtonState(SpinButtonState::Normal);
    }
    // The callback is taken out before it is called, so it runs once and may leave a new one
    // behind. The sum is cleared afterwards, so the callback can still read AccumulatedWin.
    if (const auto finished = std::exchange(_finished, nullptr)) finished();
    _accumulatedWin = 0;
}

// During auto-spin and bonuses, the spin button has another function.
bool GameViewCascades::CanSkipCascades() const {
    return !TheGameState().IsAutoSpinMode && !View().BonusSpins()->SpinsBonus();
}

// ---- Wins ----

// The spins of a bonus report their sum themselves.
void GameViewCascades::AddWin(std::int64_t payout) {
    // Steps of 100, 50 and 25 give 100, 150 and 175; while a bonus spins, the value is just the
    // last payout, 25.
    _accumulatedWin = payout + (View().BonusSpins()->SpinsBonus() ? 0 : _accumulatedWin);
}

}  // namespace Slots
