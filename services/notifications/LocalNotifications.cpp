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

void LocalNotifications::ShowDue() {
    std::erase_if(Waiting(), [now = Engine::Now()](const LocalNotification& reminder) {
        if (reminder.time > now) return false;
        Engine::TheDevice().ShowNotice("Lantern Quay Slots", reminder.message);
        return true;
    });
}

const std::vector<LocalNotification>& LocalNotifications::Scheduled() { return Waiting(); }

}  // namespace Services
