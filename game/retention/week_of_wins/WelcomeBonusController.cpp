/*
 * Shows the days of the week of wins, lets the player collect a gift and counts down to the next
 * day. `SetupData` fits the tiles, buttons and footers to the data; it runs at the start, after a
 * collection and when the countdown ends, so it has to cope with tiles that already exist. A
 * collection goes from the button to the backend, then to a reward overlay that hides the content,
 * and `ArgCollectCallback` brings the refreshed content back.
 */
#include "game/retention/week_of_wins/WelcomeBonusController.h"

#include "engine/object/Described.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "game/audio/AudioEventSet.h"
#include "game/audio/AudioManager.h"
#include "game/backend/events/GSWeekOfWinsUtils.h"
#include "game/core/device/DeviceManager.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/TopBarController.h"
#include "game/retention/week_of_wins/WelcomeBonusPrizeItem.h"
#include "game/retention/week_of_wins/WelcomeBonusRewardOverlay.h"
#include "game/state/GameState.h"
#include "game/state/player/Credit.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"
#include "game/ui/widgets/CountdownTimer.h"

namespace Slots {

DESCRIBED(WelcomeBonusController, Overlay);

// Nothing is left to do before tomorrow.
static bool IsTodayDone(const WelcomeBonusData& week) {
    // False as well when the week has no current day, so the countdown is not offered after its
    // end.
    const auto today = week.GetCurrentWelcomeBonusWeekData();
    return today && today->IsComplete() && !week.IsRewardReady();
}

static void PlayWeekSound(const char* id) { AudioManager::Instance()->TriggerOneShot(id); }

// ---- The seven days ----

void WelcomeBonusController::Initialize(std::shared_ptr<WelcomeBonusData> week,
                                        std::function<void()> onRewardCollected,
                                        std::function<void()> onClosedCallback) {
    _OnRewardCollected = std::move(onRewardCollected);
    _onClosedCallback = std::move(onClosedCallback);
    // The callbacks are stored before this return, so `Close` still reports to the caller when
    // there is no data.
    if (!week) return;
    LetCoinsFlyAbove(true);
    AudioManager::Instance()->LoadAudioEventSet(_welcomeBonusAudioEventSet, true);
    _remindMeToCollectToggle->Host().SetActive(DeviceManager::ShowsReminders());
    _remindMeToCollectToggle->Set(TheGameState().CanSendWelcomBonusNotifications, false);
    SetupData(week);

    if (IsTodayDone(*week))
        ShowWelomeBonusCompleted();
    else
        PlayWeekSound(week->IsRewardReady() ? "week_of_wins_show_collect_event" : "week_of_wins_show_event");
}

void WelcomeBonusController::SetupData(std::shared_ptr<WelcomeBonusData> week) {
    _welcomeBonusData = week;
    for (std::size_t day = 0; day < week->WeekData.size(); ++day) {
        const bool isLast = day + 1 == week->WeekData.size();
        // Tiles are appended in order, so the day equals the size of the list exactly when its
        // tile is missing. For seven days the first call creates seven tiles, with day 6 at its
        // own place and at double size; a refresh creates none and only initialises them again.
        if (day == _instBonusPrizeItems.size()) {
            auto& item =
                Engine::Content::Copy(*_prizeItemTemplate, isLast ? _lastDayGiftLocator : _giftsGridLayout);
            if (isLast) item.Host().SetScale({2, 2});
            _instBonusPrizeItems.emplace_back(&item);
        }
        _instBonusPrizeItems[day]->Initialize(
            int(day), day < _giftTemplates.size() ? _giftTemplates[day].Get() : nullptr, *week);
    }
    // A ready gift takes precedence over the end of the week: it hides both footers and the close
    // button, and without that button `blockSoftBackButton` blocks the back key as well.
    const bool isReady = week->IsRewardReady(), isOver = !week->GetCurrentWelcomeBonusWeekData();
    _collectButton->Host().SetActive(isReady);
    _closeButton->Host().SetActive(!isReady);
    _parentCollectedWelcomeBonusFooter->SetActive(!isReady && !isOver);
    _farewell->SetActive(!isReady && isOver);
}

// An earlier day's gift is collected first.
void WelcomeBonusController::ShowWelomeBonusCompleted() {
    if (!_welcomeBonusData || _welcomeBonusData->IsRewardReady()) return;
    // Already shown, so the sound and the countdown are not started again.
    if (_parentComeBackTomorrow->IsActive()) return;
    _parentHint->SetActive(false);
    _parentComeBackTomorrow->SetActive(true);
    // Counts whole days from the start of the week, not to midnight. On the first day the index
    // plus one is 1, so the countdown ends 24 hours after `StartDateTime`.
    _collectRewardCountdown->SetCountdownTime(
        _welcomeBonusData->StartDateTime() +
            std::chrono::days(_welcomeBonusData->GetCurrentDayIndexPlusOne()),
        Tied(this, [this] { TomorrowHasCome(); }));
    PlayWeekSound("week_of_wins_you_did_it_event");
    MoveDayArrow();
}

void WelcomeBonusController::TomorrowHasCome() {
    // Reverses what `ShowWelomeBonusCompleted` has switched. Hiding this object also lets that
    // method run again on the next day, because it returns early while the object is active.
    _parentComeBackTomorrow->SetActive(false);
    _rewardFilledOverlay->SetActive(false);
    _parentHint->SetActive(true);
    SetupData(_welcomeBonusData);
}

void WelcomeBonusController::MoveDayArrow() {
    // Needs a completed day whose tile `SetupData` has created: `at` throws for an index outside
    // the list.
    const auto& item = _instBonusPrizeItems.at(std::size_t(_welcomeBonusData->GetCompletedDayIndex()));
    _rewardFilledOverlay->SetParent(&item->CenterPivot(), Engine::Reparent::KeepLocalPlace);
    _rewardFilledOverlay->SetActive(true);
}

void WelcomeBonusController::OnSendWelcomeBonusNotificationPressed() {
    const bool isOn = _remindMeToCollectToggle->IsOn();
    PlayWeekSound(isOn ? "week_of_wins_remind_on_event" : "week_of_wins_remind_off_event");
    TheGameState().SetCanSendWelcomeBonusNotification(isOn);
}

// ---- Collecting ----

void WelcomeBonusController::OnCollectWelcomeBonusPressed() {
    // Stays disabled until the backend answers, so that a second press cannot request the gift
    // again.
    _collectButton->SetInteractable(false);
    // The player may leave while the request is running, which is why the callback has to check
    // `dialog`.
    _closeButton->Host().SetActive(true);
    PlayWeekSound("week_of_wins_collect_event");
    GSWeekOfWinsUtils::CollectWeekOfWinsBonus(
        [dialog = Engine::Ref(this)](std::shared_ptr<WelcomeBonusRewardData> rewards, int dayIndex) {
            // With the dialog gone there is no reward overlay to show, so the coins fly at once.
            // If it is still open but `rewards` is null, the button merely becomes usable again
            // for another attempt.
            if (!dialog) return LetCoinsFly();
            dialog->_collectButton->SetInteractable(true);
            if (rewards) dialog->ShowWelcomeBonusRewardOverlay(*rewards, dayIndex);
        });
}

void WelcomeBonusController::ShowWelcomeBonusRewardOverlay(const WelcomeBonusRewardData& rewards,
                                                           int dayIndex) {
    _parentContent->SetActive(false);
    PlayWeekSound(dayIndex <= 2   ? "week_of_wins_prize_small_event"
                  : dayIndex <= 5 ? "week_of_wins_prize_medium_event"
                                  : "week_of_wins_prize_large_event");
    _welcomeBonusRewardOverlay = &Engine::Content::Copy(*_rewardOverlayTemplate, &Host());
    _welcomeBonusRewardOverlay->Show(rewards, dayIndex, Tied(this, [this] { ArgCollectCallback(); }));
}

void WelcomeBonusController::ArgCollectCallback() {
    PlayWeekSound("week_of_wins_collect_event");
    LetCoinsFly(&Host());
    if (_OnRewardCollected) _OnRewardCollected();
    Engine::Destroy(&_welcomeBonusRewardOverlay->Host());
    _parentContent->SetActive(true);
    // Taken from the game state and not from `_welcomeBonusData`, so that data replaced during the
    // collection is picked up; `SetupData` then stores it.
    const auto& week = TheGameState().WelcomeBonusData;
    if (!week) return;
    SetupData(week);
    // After an earlier day's gift, today may still be unfinished; then the normal view stays.
    if (IsTodayDone(*week)) ShowWelomeBonusCompleted();
}

// ---- Leaving ----

bool WelcomeBonusController::blockSoftBackButton() const { return !_closeButton->IsActiveAndEnabled(); }

void WelcomeBonusController::Close() {
    PlayHideSound();
    // Undoes the raised coins bar from `Initialize`, which would otherwise outlast the dialog.
    LetCoinsFlyAbove(false);
    Dismiss();
    // The callback is emptied before it is called, so closing again, even from within it, does not
    // report twice.
    if (const auto closed = std::exchange(_onClosedCallback, nullptr)) closed();
}

void WelcomeBonusController::LetCoinsFlyAbove(bool isAbove) const {
    if (const auto* bar = _topBarRetrievalIdentifier->RetrieveObject<TopBarController>())
        bar->CoinsBarController->SetOverlayMode(isAbove);
}

}  // namespace Slots
