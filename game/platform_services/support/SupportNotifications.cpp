/*
 * Feeds the badge for support answers: a request for the number stores an action, and the next
 * count that the support desk reports completes it. Counts arrive through an event of
 * `HelpshiftDelegates`, to which the data listens only between `OnEnabled` and `OnDisabled`.
 */
#include "game/platform_services/support/SupportNotifications.h"

#include "engine/object/Described.h"
#include "engine/ui/InputField.h"
#include "game/platform_services/support/HelpshiftDelegates.h"
#include "game/state/social/NotificationData.h"
#include "game/ui/SlotsUtils.h"

// Badges that show the number of unread answers from the support.
namespace Slots {
namespace {

class HelpshiftNotificationCountData : public NotificationData {
public:
    void GetData(std::function<void(int)> argAction) override {
        // The action is handed over first, so that it is in place if a count arrives while the
        // next call runs.
        NotificationData::GetData(std::move(argAction));
        SlotsUtils::SetHelpshiftNotifications();
    }
    void OnEnabled() override {
        HelpshiftDelegates::Instance()->HelpshiftUnreadMessageCountEvent.Add(
            this, &HelpshiftNotificationCountData::UpdateHelpshiftMessageCount);
    }
    void OnDisabled() override {
        // The delegates may already be gone when this is disabled, so their instance is checked
        // here.
        if (const auto& desk = HelpshiftDelegates::Instance())
            desk->HelpshiftUnreadMessageCountEvent.RemoveListenersOf(this);
    }

private:
    // Each question gets exactly one answer.
    void UpdateHelpshiftMessageCount(int count) {
        // The action is taken out before it is called. If counts of 3 and 5 arrive after one
        // request, it gets 3, and 5 is dropped. An action that stores a new one while it runs does
        // not lose it.
        if (const auto answer = std::exchange(_finishedAction, nullptr)) answer(count);
    }
};
DESCRIBED(HelpshiftNotificationCountData, NotificationData);

}  // namespace

void SlotsUtils::TestHelpshiftNotifications(Engine::InputField& inp) {
    // Shows the field even if it was hidden before.
    inp.Host().SetActive(true);
    inp.Set("9+", false);
}

}  // namespace Slots
