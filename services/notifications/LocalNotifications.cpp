/*
 * Keeps the reminders of this run in one list and, at each call of ShowDue, turns all that are due
 * into a single notice.
 */
#include "services/notifications/LocalNotifications.h"

#include "engine/app/Device.h"
#include "engine/object/OfThisRun.h"

namespace Services {

static std::vector<LocalNotification>& Waiting() {
    static auto& waiting = Engine::OfThisRun<std::vector<LocalNotification>>();
    return waiting;
}

bool LocalNotifications::AreShown() { return Engine::TheDevice().ShowsNotices(); }

void LocalNotifications::Schedule(const LocalNotification& notification) {
    Waiting().push_back(notification);
}

void LocalNotifications::CancelAll() { Waiting().clear(); }

static bool IsNight(Engine::Instant now) {
    using namespace std::chrono;
    const Engine::Instant byTheClock = now + Engine::LocalOffset(now);
    // Taking off the whole days leaves the time since local midnight: 08:59 is still night, 09:00
    // is not.
    return byTheClock - floor<days>(byTheClock) < 9h;
}

void LocalNotifications::ShowDue() {
    const Engine::Instant now = Engine::Now();
    const auto isDue = [now](const LocalNotification& reminder) { return reminder.time <= now; };
    const auto first = std::ranges::find_if(Waiting(), isDue);
    // At night the due ones stay in the list for a later call.
    if (first == Waiting().end() || IsNight(now)) return;
    Engine::TheDevice().ShowNotice("Lantern Quay Slots", first->message);
    // Comes after the notice, because `first` points into this list.
    std::erase_if(Waiting(), isDue);
}

const std::vector<LocalNotification>& LocalNotifications::Scheduled() { return Waiting(); }

}  // namespace Services
