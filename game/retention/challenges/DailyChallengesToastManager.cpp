/*
 * Turns backend messages about daily challenges into a queue of toasts and plays them one after
 * another when the game has room for them. A message is parsed, reported to analytics and queued;
 * then a single routine empties the queue, waiting for each toast to disappear before it takes the
 * next. News that arrives during a pass is appended to the same queue and played in that pass. A
 * second path, started from the lobby, lays out the current challenges as a cascade and uses
 * neither the queue nor the waiting.
 */
#include "game/retention/challenges/DailyChallengesToastManager.h"

#include <cmath>

#include "engine/app/Driver.h"
#include "engine/object/Described.h"
#include "engine/object/Log.h"
#include "engine/scene/Content.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/GSDailyChallengesUtils.h"
#include "game/core/DriverAdditions.h"
#include "game/core/json/JSON.h"
#include "game/lobby/LobbyScreen.h"
#include "game/machine_view/GameViewBonuses.h"
#include "game/machine_view/GameViewUIController.h"
#include "game/machine_view/IDailyChallengesListener.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/retention/challenges/DailyChallengesToastController.h"
#include "game/slot/SlotGame.h"
#include "game/slot/SlotsEngine.h"
#include "game/slot/dialogs/DialogManager.h"
#include "game/state/GameState.h"
#include "game/state/ScriptMessages.h"
#include "game/state/player/Credit.h"
#include "game/state/rewards/DailyChallengesConfig.h"
#include "game/state/rewards/DailyChallengesData.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(DailyChallengesToastManager, Engine::Component);

void DailyChallengesToastManager::OnCreated() {
    ScriptMessage_DailyChallengesUpdate::Listener.Add(
        this, [this](const auto& message) { OnReceiveDailyChallengesUpdate(message); });
    LobbyScreen::ChallengesAreDue.Add(this, [this] {
        GSDailyChallengesUtils::GetDailyChallengesData(
            Tied(this, [this](auto all) { ShowAllDailyChallengesAsToasts(std::move(all)); }));
    });
}

// ---- Messages from the backend ----

void DailyChallengesToastManager::OnReceiveDailyChallengesUpdate(const Services::GSMessage& message) {
    const auto update = JSON::GetTemplatedTypeForJson<DailyChallengesUpdateContainer>(message.Json());
    if (!update || !update->data) {
        Engine::LogError("Received Daily challenges update with an invalid structure");
        // The message may have been about a reward, so the wallet is compared with the account.
        return Settle();
    }
    Queue(*update->data);
    StartDailyChallengesToasts();
}

// For each pair the toast of completion is queued before that of the next challenge, and progress
// toasts follow after the pairs. Either half of a pair may be null and is then left out. The queue
// shares ownership of the details, so they outlive the update.
void DailyChallengesToastManager::Queue(const DailyChallengesUpdateData& update) {
    const auto report = [](const char* name, const DailyChallengesDetails& details) {
        return SetCommonDailyChallengesEventParameters(AnalyticsDispatcher::CreateBasicEvent(name), details);
    };
    for (const auto& [completed, next] : update.completedChallenges) {
        if (completed) {
            AnalyticsDispatcher::Dispatch(
                report("dailyChallengeComplete", *completed)
                    .AddParameter("coinOut", completed->coinReward)
                    .AddParameter("leaguePointsFromDailyChallenge", completed->leagueReward));
            // The rank belongs to the update as a whole and must be copied into the details, since
            // the queue passes on only the state and the details.
            completed->leagueRank = update.leagueRank;
            toasts.push_back({DailyChallengesStates::Complete, completed});
        }
        if (next) toasts.push_back({DailyChallengesStates::New, next});
    }
    for (const auto& updated : update.updatedChallenges) {
        // A goal of zero would make the division below meaningless, so such an entry gets neither
        // an event nor a toast.
        if (!updated || updated->goal <= 0) continue;
        // Rounds to the nearest percent instead of cutting off: 29 of 100 becomes about 28.9999992
        // through the float ratio and is still reported as 29. Progress beyond the goal is not
        // capped, so 6 of 5 gives 120.
        const auto percent = std::lrint(double(float(updated->currentProgress) / float(updated->goal)) * 100);
        AnalyticsDispatcher::Dispatch(
            report("dailyChallengeProgress", *updated).AddParameter("progressPercentage", int(percent)));
        toasts.push_back({DailyChallengesStates::Progress, updated});
    }
}

AnalyticsEvent DailyChallengesToastManager::SetCommonDailyChallengesEventParameters(
    AnalyticsEvent event, const DailyChallengesDetails& details) {
    event.AddParameter("challengeKey", details.challengeKey).AddParameter("challengeGoal", details.goal);
    if (!details.navigate.empty()) event.AddParameter("challengeMachine", details.navigate);
    event.AddParameter("challengeTier", details.tier);
    return event;
}

// ---- Showing ----

// A celebration lies above the toasts.
static bool IsCelebrating() {
    const auto machine = SlotsEngineGetCurrentGame();
    return Engine::TheWorld().FindComponent<BigWinController>() ||
           (machine && machine->DialogManager().DialogsShowing() > 0);
}

bool DailyChallengesToastManager::IsMomentForToasts() {
    if (Overlays::CoverControllerIsShowing() || IsCelebrating()) return false;
    const auto view = GameViewUIController::Instance();
    // Without a machine view there are no reels to wait for. With one, a bonus blocks the toasts,
    // and so does a spin until its state is RewardingDone or Idle.
    if (!view) return true;
    const auto state = SlotsEngineCurrentGameState();
    return !view->Bonuses()->HasBonus() &&
           (!view->IsSpinning() || state == SlotGame::SlotStates::RewardingDone ||
            state == SlotGame::SlotStates::Idle);
}

static Engine::Ref<DailyChallengesToastController> ShowChallengeToast(
    const DailyChallengesQueueElement& element) {
    auto& toast =
        *Engine::Content::Place("DailyChallengesToastController").Get<DailyChallengesToastController>();
    Overlays::ShowDailyChallengesToast(toast);
    toast.Initialize(element.details.get());
    toast.PlayQueueAnimation(element);
    return &toast;
}

static void TellListeners(void (IDailyChallengesListener::*operation)()) {
    for (auto* listener : Engine::TheWorld().FindComponents<IDailyChallengesListener>(true))
        (listener->*operation)();
}

void DailyChallengesToastManager::StartDailyChallengesToasts() {
    if (!toasts.empty() && !IsShowing()) _pass = StartRoutine(ShowDailyChallengesToasts());
}

// A toast ends with its animation, or when its scene is closed.
Engine::Routine DailyChallengesToastManager::ShowDailyChallengesToasts() {
    TellListeners(&IDailyChallengesListener::OnDailyChallengesBeginShowing);
    co_await Engine::Until(IsMomentForToasts);
    // Counts down the toasts that were queued when the moment came. With two queued, due goes 2,
    // 1, 0; if a third has arrived meanwhile, the loop waits for a new moment and sets due to 1.
    // The queue is not empty at that point, so the decrement cannot wrap below zero.
    for (std::size_t due = toasts.size(); !toasts.empty(); --due) {
        if (due == 0) {  // the remaining toasts belong to later spins
            co_await Engine::Until(IsMomentForToasts);
            due = toasts.size();
        }
        co_await Engine::Until([] { return !IsCelebrating(); });
        // The element stays in the routine until the toast has gone, which keeps alive the details
        // that the toast received as a raw pointer.
        const DailyChallengesQueueElement element = std::move(toasts.front());
        toasts.pop_front();
        const auto toast = ShowChallengeToast(element);
        // Adds the coins of the reward to the wallet.
        if (element.state == DailyChallengesStates::Complete) Settle();
        co_await Engine::Until([toast] { return !toast; });
    }
    TellListeners(&IDailyChallengesListener::OnDailyChallengesFinishShowing);
}

void DailyChallengesToastManager::ShowAllDailyChallengesAsToasts(
    std::shared_ptr<DailyChallengesContainer> challenges) {
    if (challenges && challenges->dailyChallengesData)
        StartRoutine(CascadeDailyChallengeToasts(std::move(challenges)));
}

// Takes the container by value, because the routine outlives the call that started it and reads
// the challenges after each pause.
Engine::Routine DailyChallengesToastManager::CascadeDailyChallengeToasts(
    std::shared_ptr<DailyChallengesContainer> challenges) {
    const auto* config = TheGameState().GetDailyChallengesConfig();
    const float delay = config ? config->cascadingToastsDelay : 0;
    float row = 0;
    for (const auto& details : challenges->dailyChallengesData->dailyChallenges) {
        Engine::SceneObject& toast = ShowChallengeToast({DailyChallengesStates::Progress, details})->Host();
        // Lowers y by the toast's height times its row: with a height of 100 the offsets are 0,
        // -100 and -200.
        toast.place.position.y -= row++ * toast.Area().Size().y;
        co_await Engine::Seconds(delay);
    }
}

// Reports the driver as busy while a pass is running and its toasts could be shown right now. A
// pass that waits for a spin, a celebration or an overlay does not count.
static const DriverSteps::Addition waitForChallengeToasts([] {
    Engine::Driver::AddBusyCheck([] {
        const auto* manager = Engine::TheWorld().FindComponent<DailyChallengesToastManager>();
        const bool isDue = manager && manager->IsShowing() && manager->IsMomentForToasts() &&
                           !OverlayManager::Instance()->ShowingOverlay();
        return isDue ? "a challenge has yet to be told" : "";
    });
});

}  // namespace Slots
