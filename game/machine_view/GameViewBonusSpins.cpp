/*
 * Shows each spin that a bonus plays and keeps the bars in step with it. StartBonusSpins puts the
 * bonus on a stack, and EndBonusSpins takes it off and restores what was set before. After a spin
 * the bonus is held while AddSpinEvents fills a sorted queue, which ProcessSpinEvents then plays
 * one event at a time: each finished event calls it again until the queue is empty. The free spin
 * state is a snapshot that must be refreshed after each change.
 */
#include "game/machine_view/GameViewBonusSpins.h"

#include "engine/object/Described.h"
#include "game/core/numbers/Numbers.h"
#include "game/machine_view/BottomBarController.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/GameViewWins.h"
#include "game/machine_view/PostSpinEvents.h"
#include "game/machine_view/SpinEvents.h"
#include "game/slot/FeatureFactory.h"
#include "game/slot/ISpinsBonus.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "services/crash_reports/Crashlytics.h"

namespace Slots {

using Engine::Component;
DESCRIBED(GameViewBonusSpins, Component);

// ---- Start and end ----

void GameViewBonusSpins::StartBonusSpins(ISpinsBonus& bonus) {
    // Saves the animation type and the override before they change, because EndBonusSpins puts
    // both back. The current bonus is stored too: its end, not that of the spins, removes the
    // entry.
    _followed.push_back({&bonus, View().Bonuses()->CurrentBonus(), SlotsEnginePaylineAnimationType(),
                         _freeSpinUIControlOverride});
    SlotsEngineSetPaylineAnimationType(PaylineManager::PaylineAnimationType::FreeSpins);
}

Engine::Ref<ISpinsBonus> GameViewBonusSpins::SpinsBonus() const {
    return _followed.empty() ? nullptr : _followed.back().bonus;
}

void GameViewBonusSpins::EndBonusSpins(const IBonus* endedBonus) {
    // Several entries can end with the same bonus, for example when it started spins twice. They
    // come off from the innermost outwards, so the values restored last are those from before the
    // first of them.
    while (!_followed.empty() && _followed.back().endsWith.Get() == endedBonus) {
        const Followed ended = _followed.back();
        _followed.pop_back();
        EndFreeSpins(ended.bonus);
        SlotsEngineSetPaylineAnimationType(ended.animationBefore);
        // Comes before the override is restored, so the setting of the ended spins still decides
        // whether the bars change.
        if (_followed.empty()) SetIsFreeSpinning(false);
        _freeSpinUIControlOverride = ended.overrideBefore;
        ForceUpdateFreeSpinBonusState();
    }
}

// ---- After each spin ----

void GameViewBonusSpins::StartUpdateFromFreeSpinBonus() {
    if (const auto bonus = SpinsBonus()) StartRoutine(UpdateFromBonusSpin(bonus));
}

// The last event in the queue resumes the bonus.
Engine::Routine GameViewBonusSpins::UpdateFromBonusSpin(Engine::Ref<ISpinsBonus> bonus) {
    _startedUpdateFreeSpin = true;
    // Taken before the wait, so the bonus can't begin its next spin while this one is still being
    // evaluated.
    _whileShown.Take(*bonus);
    co_await Engine::EndOfFrame();
    ForceUpdateFreeSpinBonusState();
    View().LogSpin();
    AddSpinEvents();
    // The events are queued by now, so a callback that continues the queue already finds them.
    View().Bonuses()->TellStarter();
    ProcessSpinEvents();
}

void GameViewBonusSpins::AddWinEvent(std::int64_t win) {
    if (SlotsEngineIsCascadingReels()) {
        // A cascade gets its event even without a win. Within a bonus the win of the reels
        // decides, outside one the previous result of the machine.
        const bool hasWon = (SpinsBonus() ? win : SlotsEngineCurrentGamePreviousReelsResult()) != 0;
        return _postSpinEvents.push_back(std::make_shared<CascadingReelEvent>(hasWon));
    }
    const auto* const feature = View().Wins()->GetPostSpinPayoutFeature();
    const bool isCountedByFeature = feature && feature->IsTriggered();  // in an event of its own
    if (win > 0 && !isCountedByFeature) _postSpinEvents.push_back(std::make_shared<ReelResultSpinEvent>());
}

void GameViewBonusSpins::AddSpinEvents() {
    const std::int64_t win = View().Wins()->PreviousReelsWin();
    AddWinEvent(win);
    for (const auto& feature : SlotsEngineGetCurrentGame()->FeatureFactory().AvalibleFeatures())
        if (auto event = feature ? feature->MakeSpinEvent() : nullptr)
            _postSpinEvents.push_back(std::move(event));
    if (win <= 0 && !_isFreeSpinning) _postSpinEvents.push_back(std::make_shared<ResetWinPanelSpinEvent>());
    // Both are asked, because the machine in play may belong to the bonus, and then does not know of that
    // bonus.
    if (View().Bonuses()->HasBonus() || SpinsBonus())
        _postSpinEvents.push_back(std::make_shared<BonusSpinEvent>());
    // The sort is stable: events that compare as equal keep the order in which they were added, so
    // the win comes before the features, and those before the bonus.
    std::ranges::stable_sort(_postSpinEvents,
                             [](const auto& a, const auto& b) { return a->CompareTo(*b) < 0; });
}

void GameViewBonusSpins::ProcessSpinEvents() {
    if (!_postSpinEvents.empty()) return ProcessPostSpinEventQueue();
    // With nothing paused, or with a bonus still playing or waiting, the spin is finished.
    // Otherwise the bonus that was paused last has to be woken here.
    if (SlotsEnginePausedStackCount() == 0 || View().Bonuses()->HasBonus())
        return View().SpinProcessingFinished();
    Services::Crashlytics::Log("ProcessSpinEvents: resuming a paused bonus");
    SlotsEngineResumeLastPausedBonus();
    View().Bonuses()->bonusSequence = BonusSequence::Evaluating;
}

void GameViewBonusSpins::ProcessPostSpinEventQueue() {
    const auto next = _postSpinEvents.front();
    // Removed before it starts, because an event may finish within StartEvent, and the next call
    // would then find it at the front again.
    _postSpinEvents.erase(_postSpinEvents.begin());
    _eventsInPlay.push_back(next);
    // The callback holds only a weak pointer, since an event that stores a callback owning it
    // would never be freed. The locked copy keeps the event alive until the callback returns,
    // although the list lets go of it earlier.
    next->StartEvent(Tied(this, [this, started = std::weak_ptr(next)] {
        const auto finished = started.lock();
        std::erase(_eventsInPlay, finished);
        ProcessSpinEvents();
    }));
}

// ---- The bars ----

void GameViewBonusSpins::SetIsFreeSpinning(bool isFreeSpinning) {
    // Setting the same value again does nothing, so the bars are not reset in the middle of the
    // free spins.
    if (std::exchange(_isFreeSpinning, isFreeSpinning) == isFreeSpinning) return;
    if (!_freeSpinUIControlOverride) EnableFreeSpinUI(isFreeSpinning);
}

void GameViewBonusSpins::EnableFreeSpinUI(bool show) {
    ShowFreeSpinUI(show);
    if (!SpinsBonus()) return FreeSpinsUpdated(0, 0, 1);
    ForceUpdateFreeSpinBonusState();
    const int total = GameUtils::Convert(_state->TotalFreeSpins);
    // The total is sent as the spins left too, since the display starts full: 10 spins with
    // multiplier 2 give 10, 10, 2.
    FreeSpinsUpdated(total, total, _state->CurrentMultiplier);
}

void GameViewBonusSpins::ForceUpdateFreeSpinBonusState() {
    // Without a bonus the last snapshot stays, so its win can still be read after the spins.
    if (const auto bonus = SpinsBonus())
        _state = std::make_shared<FreeSpinBonusState>(bonus->GetFreeSpinBonusState());
}

void GameViewBonusSpins::ShowSpinButtonUnlessFreeSpinningOrAutoSpinning(SpinButtonState state) {
    // Free spins disable the button whatever state was asked for, and auto spin leaves it
    // untouched. Otherwise just the three states below are passed on.
    if (_isFreeSpinning) return View().BottomBarController()->SetSpinButtonEnabled(false);
    if (TheGameState().IsAutoSpinMode) return;
    if (state == SpinButtonState::Normal || state == SpinButtonState::AutoSpin ||
        state == SpinButtonState::Stop)
        View().BottomBarController()->SetSpinButtonState(state);
}

}  // namespace Slots
