#include "engine/object/Described.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/state/social/NotificationData.h"

namespace Slots {
namespace {

// Counts the messages that the player has not read.
class MessagesNotificationCountData : public NotificationData {
public:
    void GetData(std::function<void(int)> argAction) override {
        if (argAction) argAction(ExternalDataRepository::Instance().InboxAccess().UnreadMessagesCount());
    }
};
DESCRIBED(MessagesNotificationCountData, NotificationData);

}  // namespace
}  // namespace Slots
