/*
 * Saves the game and plans reminders when the player leaves, and starts the program anew after a
 * long absence. `OnCreated` subscribes to the application's events; `SetUp` later supplies the
 * limit for the absence and enables the work done on a pause. While the player counts as present,
 * each frame moves `timeSincePaused` forward, so the time elapsed since then is the length of the
 * absence. It is compared with the limit on the return from a pause, and in the first frame in
 * which the player is there again.
 */
#include "game/startup/StateWatcher.h"

#include "engine/app/Application.h"
#include "engine/input/Input.h"
#include "engine/object/Described.h"
#include "engine/scene/Scenes.h"
#include "game/backend/GSUtils.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/core/device/DeviceManager.h"
#include "game/core/json/RecordType.h"
#include "game/core/numbers/Times.h"
#include "game/slot/SlotsEngine.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/player/Credit.h"
#include "game/state/rewards/AnnuityData.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/backend/client/GS.h"
#include "services/backend/client/GSMessage.h"
#include "services/notifications/LocalNotifications.h"

namespace Slots {

using Engine::Component;
using Engine::Instant;
DESCRIBED(StateWatcher, Component);

struct GameLoadingConfig {
    float timeUntilAppReload = 0;  // seconds
};
RECORD(GameLoadingConfig, (), (timeUntilAppReload));

struct LocalNotificationData {
    std::string text;
    int minutes = 0;
};
RECORD(LocalNotificationData, (), (text, minutes));

struct LocalNotificationsConfig {
    std::vector<LocalNotificationData> notifications;
};
RECORD(LocalNotificationsConfig, (), (notifications));

void StateWatcher::OnCreated() {
    Engine::TheApplication().PauseChanged.Add(this, &StateWatcher::OnPauseChanged);
    Engine::TheApplication().PauseLasts.Add(this, Services::LocalNotifications::ShowDue);
    Engine::TheApplication().FocusChanged.Add(this, [this](bool focused) {
        hasFocus = focused;
        // Losing the focus need not pause the game, so the reminders are planned here as well as
        // in `OnPaused`.
        if (!focused) RefreshNotifications();
    });
    Engine::TheApplication().Quitting.Add(this, &StateWatcher::OnQuitting);
    GameState::RemindersChanged.Add(this, &StateWatcher::RefreshNotifications);
}

void StateWatcher::SetUp() {
    // Until this is set, a pause neither saves the state nor sends the session's duration.
    initialized = true;
    DeviceManager::RegisterLocalNotification(true, true, true);
    const auto config = GlobalData::Instance()->GetData<GameLoadingConfig>(GlobalData::s_GameLoadingConfig);
    // Empty and 0 differ: an empty limit is never reached, but a limit of 0 is reached at once,
    // because the comparison is "at least".
    timeUntilAppReloads = config ? std::optional(config->timeUntilAppReload) : std::nullopt;
    // The listener captures nothing and calls a static method, so it does not depend on the
    // lifetime of this watcher.
    Services::SessionTerminatedMessage::Listener = [](const auto&) { OnSessionTerminated(); };
}

// ---- Away and back ----

void StateWatcher::OnPauseChanged(bool paused) {
    if (paused) {
        if (initialized) OnPaused();
        return;
    }
    SlotsUtils::HandleBackgroundMusic();
    // Before `SetUp` the limit is empty, so a return at that time does not reload.
    if (IsTimeUntilAppReloads()) GoToLoading(true);
}

void StateWatcher::OnPaused() {
    // The connection is opened again when the player returns. Open requests are repeated, but messages that
    // belong to them may be lost.
    if (Services::GS::OpenRequests() > 0) Settle();
    GameState& state = TheGameState();
    // Saved before `ResetSessionValues` below, so that the stored state still has the values of
    // this session.
    state.SaveState(true, true);
    state.RoundIncrement = true;
    // A default `RoundStart` means that there is no round, and 0 is sent. Otherwise the fraction
    // is cut off: 90.7 seconds are sent as 90.
    const bool hasRound = state.RoundStart != Instant{};
    const double seconds = hasRound ? GameUtils::TotalSeconds(Engine::Now() - state.RoundStart) : 0;
    GSUtils::SendGSRequest(LogEventRequest_SetMachineSessionData().Set_duration(std::int64_t(seconds)));
    state.ResetSessionValues();
    RefreshNotifications();
}

bool StateWatcher::IsTimeUntilAppReloads() const {
    // With a limit of 600 and a player last seen at an uptime of 1000 seconds, this becomes true
    // at 1600. The first operand keeps an empty limit from being dereferenced.
    return timeUntilAppReloads &&
           GameUtils::TotalSeconds(Engine::Uptime() - timeSincePaused) >= *timeUntilAppReloads;
}

// Whoever has the window in front may think for long, but not for a whole night. And the reels may be watched
// from beside another window.
bool StateWatcher::IsPlayerThere() {
    // In seconds, 14400. After a press at 1000, a window with the focus counts as attended until
    // just before 15400. Without the focus, only a current press or spinning reels count.
    constexpr double kLongestThought = 4 * 60 * 60;
    const double now = Engine::Time().real;
    const bool isPressing = !Engine::TheInput().Touches().empty() || !Engine::TheInput().Strokes().empty();
    if (isPressing) lastPress = now;
    return isPressing || (hasFocus && now - lastPress < kLongestThought) || SlotsEngineIsSpinning();
}

void StateWatcher::OnFrame() {
    // Frames may go on without the focus, so reminders that fall due in this time are shown from
    // here; during a pause, `PauseLasts` does it.
    if (!hasFocus) Services::LocalNotifications::ShowDue();
    // Leaving here keeps `timeSincePaused` at the last frame with the player, and so the absence
    // grows.
    if (!IsPlayerThere()) return;
    if (IsTimeUntilAppReloads()) Engine::TheApplication().Pause(0);  // left and back, as on a phone
    // Has to follow the check above, because it sets the absence back to zero.
    timeSincePaused = Engine::Uptime();
}

void StateWatcher::GoToLoading(bool reloadApp) {
    if (reloadApp) return Engine::TheApplication().BeginAnew();
    // The scene loaded is the transition; the loading view is only named as its target.
    TheGameState().TargetSceneNames = {std::string(MasterSceneNames::s_LoadingView)};
    Engine::TheScenes().Load(MasterSceneNames::s_MachineTransition);
}

void StateWatcher::OnQuitting() {
    GameState& state = TheGameState();
    if (!state.DebugState.IsClearEverything) state.SaveState(true, true);
}

// ---- Reminders ----

// The gifts of the week of wins can be collected from the next day on.
static std::optional<Instant> NextWelcomeBonus(const WelcomeBonusData& week) {
    const auto today = week.GetCurrentWelcomeBonusWeekData();
    if (!week.HasADayToCollect() && !(today && today->IsCollectable())) return std::nullopt;
    // Whole days are added to the start, so the time of day stays the same: a start on May 1 at
    // 00:00 and a result of 3 give May 4 at 00:00.
    return week.StartDateTime() + std::chrono::days(week.GetCurrentDayIndexPlusOne());
}

void StateWatcher::RefreshNotifications() try {
    DeviceManager::RegisterLocalNotification(true, true, true);
    // The reminders are rebuilt from nothing. Without this, every pause, loss of focus or
    // `RemindersChanged` would add the same ones again.
    DeviceManager::CancelAllLocalNotification();
    const Instant now = Engine::Now(), nextMinute = GameUtils::RemoveSeconds(now);
    const auto config =
        GlobalData::Instance()->GetData<LocalNotificationsConfig>(GlobalData::s_LocalNotificationsConfig);
    // Without a configuration no reminder is left, not even the one for the welcome bonus.
    if (!config) return;
    const GameState& state = TheGameState();
    if (state.CanSendWelcomBonusNotifications && state.WelcomeBonusData)
        if (const auto time = NextWelcomeBonus(*state.WelcomeBonusData))
            ScheduleLocalNotification(*time, "Your Week of Wins gift is ready!", "Collect");
    // The welcome bonus has a switch of its own and is handled above; this one stops only the
    // reminders that follow.
    if (!state.CanSendNotifications) return;

    for (const auto& [text, minutes] : config->notifications)
        ScheduleLocalNotification(nextMinute + std::chrono::minutes(minutes), text, "Play");
    // Once the timer has run out, there is no future moment to announce.
    if (const auto left = state.TimeSpanUntilCollectionTimerReady(); left > Engine::TimeSpan(0))
        ScheduleLocalNotification(GameUtils::RemoveSeconds(nextMinute + left),
                                  "Your FREE coins are ready! Claim them now!", "Play");
    const auto annuity =
        state.AnnuityDataContainer ? state.AnnuityDataContainer->currentAnnuityData : nullptr;
    if (annuity && annuity->nextCollectTime > now)
        ScheduleLocalNotification(annuity->nextCollectTime, "⏰ Your BONUS COINS are ready!  👉Collect Now!👈",
                                  "Play");
} catch (const std::exception&) {
    // Failures are not logged, because reminders are not important. Those that were scheduled before remain.
}

void StateWatcher::ScheduleLocalNotification(Instant dateTime, const std::string& bodyText,
                                             const std::string& actionText) {
    // The result is dropped: for a time that has passed, there is simply no reminder.
    DeviceManager::ScheduleLocalNotification(dateTime, bodyText, actionText, 0, "");
}

// ---- Another device ----

void StateWatcher::OnSessionTerminated() {
    TheGameState().AnotherPlayerLoggedIntoAccount = true;
    Overlays::ShowNotice("Notice!", "Another device has logged into this account. Please reload the app.",
                         [] { Engine::TheApplication().Quit(); });
}

}  // namespace Slots
