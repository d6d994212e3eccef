/*
 * Reads the priority of a promotion from the parameters of its message, which must not be null.
 */
#include "game/lobby/LobbyPromoPanelList.h"

#include <boost/json/value.hpp>

#include "services/analytics/ImageMessage.h"

namespace Slots {

PromoImageMessage::PromoImageMessage(std::shared_ptr<Services::ImageMessage> imageMessage)
    : SlotsImageMessage(imageMessage) {
    const auto* priority = imageMessage->Parameters.if_contains(PriorityParameter);
    // A priority that is missing or not an integer, such as 2.5 or a string, leaves the default of
    // 0.
    if (priority && priority->is_int64()) Priority = std::int32_t(priority->get_int64());
}

}  // namespace Slots
