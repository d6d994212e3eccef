/*
 * Draws the current day's progress towards its gift, and keeps it in step with the replies to
 * spins. At the start it subscribes to those replies and draws the day from the game state. Each
 * reply with data of the week is stored in the game state first; if the day has changed,
 * everything is redrawn from there, and then the bar is animated. `_day` remembers which day is
 * drawn. Apart from this, a check in each frame decides whether the button can be pressed and
 * whether the tracker is visible.
 */
#include "game/retention/week_of_wins/WelcomeBonusProgressTracker.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioManager.h"
#include "game/backend/SpinResultEnvelope.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/ProgressBarController.h"
#include "game/slot/NetworkController.h"
#include "game/slot/SlotGod.h"
#include "game/state/GameState.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

// The empty overrides leave this bar as a mere display: it takes its values from the tracker, and
// these hooks start nothing.
class WelcomeBonusProgressBar : public ProgressBarController {
    void Initialize() override {}
    void ButtonEvent() override {}
    void OnProgressBarFull() override {}
};
DESCRIBED(WelcomeBonusProgressBar, ProgressBarController);
DESCRIBED(WelcomeBonusProgressTracker, Engine::Component);

void WelcomeBonusProgressTracker::OnStarted() {
    SlotGod::Instance()->NetworkController().SpinMessageEnvelopeReceived.Add(
        this, &WelcomeBonusProgressTracker::NetworkControllerOnSpinMessageReceived);
    ShowDay();
}

void WelcomeBonusProgressTracker::ShowDay() {
    const auto& week = TheGameState().WelcomeBonusData;
    const auto today = week ? week->GetCurrentWelcomeBonusWeekData() : nullptr;
    // Hidden if there is no week, no current day, or today's goal is reached. In the last case the
    // rest is still filled in behind the hidden object.
    Host().SetActive(today && !today->IsComplete());
    if (!today) return;
    _day = week->GetCurrentDayIndex();
    _currentDayText->SetText("Day " + std::to_string(_day + 1));
    // The previous day's gift has to go first, or two would stand at the locator. A day without a
    // template gets no copy: with seven templates, indexes 0 to 6 have one.
    Engine::Destroy(_gift.Get());
    if (_day < std::ssize(_giftTemplates))
        _gift = &Engine::Content::Copy(*_giftTemplates[std::size_t(_day)], _giftLocator);
    // Stopped before the value is set, so that an animation from the previous day doesn't compete
    // with it.
    _progressBar->StopAnimating();
    _progressBar->UpdateXPBar(today->Progress());
}

// Checks several things in each frame, because the state of the machine alone is ambiguous: a machine can be
// idle while it repeats its wins, and can spin within a bonus.
void WelcomeBonusProgressTracker::OnFrame() {
    const auto view = GameViewUIController::Instance();
    if (!view) return;  // the player is leaving the machine
    _selectButton->SetInteractable(!view->IsSpinning() && !view->Bonuses()->HasBonus());
    // Switches a child, not the host that `ShowDay` switches, so the two conditions don't
    // overwrite each other.
    SetVisible(!view->Bonuses()->CurrentlyInBonus());
}

void WelcomeBonusProgressTracker::NetworkControllerOnSpinMessageReceived(
    std::shared_ptr<SpinResultEnvelope> reply) {
    const auto week = reply->WelcomeBonusData;
    if (!week) return;
    // Must come before `ShowDay`, which reads the week from the game state and not from the reply.
    TheGameState().UpdateWelcomeBonusData(week);
    const auto today = week->GetCurrentWelcomeBonusWeekData();
    if (!today) return;
    // `_day` starts at -1, so if no day has been drawn yet, a reply for day index 0 also leads to
    // a full redraw.
    if (week->GetCurrentDayIndex() != _day) {  // another has begun while the player was in the machine
        _animator->Rebind();
        ShowDay();
    }
    _progressBar->AnimateXPBarFromSpin(today->Progress(), 1);
}

void WelcomeBonusProgressTracker::OnProgressBarPressed() {
    AudioManager::Instance()->TriggerOneShot(_onClickAudioEvent);
    Overlays::ShowWelcomeBonusOverlay({});
}

void WelcomeBonusProgressTracker::OnProgressTrackerFilledCompletely() {
    AudioManager::Instance()->TriggerOneShot(_onProgressTrackerFilledCompletely);
}

void WelcomeBonusProgressTracker::OnWelcomeBonusControllerClosedForCompletion() {
    AudioManager::Instance()->TriggerOneShot(_moveOffscreenAudioEvent);
    _animator->SetTrigger("MoveOffscreen");
}

}  // namespace Slots
