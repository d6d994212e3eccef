/*
 * Writes the time labels of two kinds of banners. CountdownLobbyTileBanner is given a moment
 * through CountTo and renews its text in each frame from the server's clock. UnlockLobbyTileBanner
 * is driven from outside through UpdateTimeText, which splits the remaining time into fields and
 * lets Tick animate those whose number has changed. The remaining banners have no code of their
 * own here and are only described to the engine.
 */
#include "game/lobby/tiles/LobbyTileBanner.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/core/text/ShortTexts.h"
#include "game/state/ServerDateTime.h"
#include "game/state/machines/MachineProfile.h"
#include "game/ui/SlotsUtils.h"

namespace Slots {

// For a machine that is open for a limited time. Shows the remaining days, and hours on the last day.
class UnlockLobbyTileBanner : public LobbyTileBanner {
public:
    void UpdateTimeText(const MachineProfile& machineProfile) override;

private:
    static void Tick(int& previous, int now, Engine::Animator* animator);

    Engine::Ref<Engine::SceneObject> DetailTimeContainer, DaysTimeContainer;
    Engine::Ref<Engine::Label> DaysLeftText, DaysText, hoursText, minutesText, secondsText;
    Engine::Ref<Engine::Animator> DaysAnimator, hoursAnimator, minutesAnimator, secondsAnimator;
    AUTHORED(UnlockLobbyTileBanner, DetailTimeContainer, DaysTimeContainer, DaysLeftText, DaysText, hoursText,
             minutesText, secondsText, DaysAnimator, hoursAnimator, minutesAnimator, secondsAnimator)

    int previousDays = 0, previousHours = 0, previousMinutes = 0, previousSeconds = 0;
};

using Engine::Component;
DESCRIBED(LobbyTileBanner, Component);
DESCRIBED(CountdownLobbyTileBanner, LobbyTileBanner);
DESCRIBED(EarlyAccessLobbyTileBanner, LobbyTileBanner);
DESCRIBED(ProgressiveJackpotTileBanner, LobbyTileBanner);
DESCRIBED(TextLobbyTileBanner, LobbyTileBanner);
DESCRIBED(UnlockLobbyTileBanner, LobbyTileBanner);

// "3 days", and in the last two "47:59:59".
static std::string TimeOnTile(Engine::TimeSpan left) {
    // The division drops the fraction, so 71 hours give 2 and show "2 days", while one second less
    // than 48 hours gives 1 and is written as a clock time.
    const auto days = left / std::chrono::days(1);
    return days >= 2 ? Format("{0} days", days) : GameUtils::TimeRemainingText(left).value_or("");
}

void CountdownLobbyTileBanner::OnFrame() {
    // Without a moment the label is not touched, so after CountTo has been given an empty one, the
    // last text stays.
    if (_end) _timeText->SetText(TimeOnTile(*_end - ServerDateTime::Instance().Now()));
}

void UnlockLobbyTileBanner::UpdateTimeText(const MachineProfile& machineProfile) {
    const Engine::TimeSpan left = machineProfile.TimeUntilExpires();
    // An expired machine keeps the numbers that were written last.
    if (left <= Engine::TimeSpan(0)) return;
    // The result only selects which container is visible. The labels of both are written below in
    // either case, so the one that appears at the switch is already up to date.
    const bool isLastDay = SlotsUtils::ValidTimeRamining(left);
    DetailTimeContainer->SetActive(isLastDay);
    DaysTimeContainer->SetActive(!isLastDay);

    const int days = int(std::chrono::floor<std::chrono::days>(left).count());
    // hh_mm_ss does not split off days, so the hours count the whole rest: 1 day and 02:03:04 give
    // 1 for days, but 26 for hours.
    const std::chrono::hh_mm_ss time(std::chrono::floor<std::chrono::seconds>(left));
    const int hours = int(time.hours().count()), minutes = int(time.minutes().count()),
              seconds = int(time.seconds().count());
    hoursText->SetText(Format("{0:00}", hours));
    minutesText->SetText(Format("{0:00}", minutes));
    secondsText->SetText(Format("{0:00}", seconds));
    DaysText->SetText(Format("{0}", days));
    DaysLeftText->SetText(days == 1 ? "DAY LEFT" : "DAYS LEFT");

    Tick(previousDays, days, DaysAnimator);
    Tick(previousHours, hours, hoursAnimator);
    Tick(previousMinutes, minutes, minutesAnimator);
    Tick(previousSeconds, seconds, secondsAnimator);
}

void UnlockLobbyTileBanner::Tick(int& previous, int now, Engine::Animator* animator) {
    // The exchange has to stand first, because it stores the new number even if the animator is
    // hidden. A change that happens while it is hidden is therefore not animated later. The
    // previous numbers start at 0, so a first value other than 0 counts as a change.
    if (std::exchange(previous, now) == now || !animator->Host().IsActiveInHierarchy()) return;
    animator->SetEnabled(true);
    animator->Play("Play");
}

}  // namespace Slots
