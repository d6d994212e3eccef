/*
 * Feeds the inbox badges with unread counts, one for the whole inbox and one for gifts alone. The
 * inbox access supplies both, and GetData calls back before it returns.
 */
#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/state/social/NotificationData.h"

// The numbers on the badges of the inbox.
namespace Slots {

class InboxNotificationCountData : public NotificationData {
public:
    void GetData(std::function<void(int)> argAction) override {
        // An empty std::function would throw when called, hence the test.
        if (argAction) argAction(ExternalDataRepository::Instance().InboxAccess().UnreadInboxItemCount());
    }
};
DESCRIBED(InboxNotificationCountData, NotificationData);

class GiftsNotificationCountData : public NotificationData {
public:
    void GetData(std::function<void(int)> argAction) override {
        if (argAction) argAction(ExternalDataRepository::Instance().InboxAccess().UnreadGiftsCount());
    }
};
DESCRIBED(GiftsNotificationCountData, NotificationData);

}  // namespace Slots
