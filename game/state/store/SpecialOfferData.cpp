/*
 * Lists the members of an offer and its message.
 */
#include "game/state/store/SpecialOfferData.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(SpecialOfferData, (), (startTime, endTime, eventName, remove));
// "@class" can't be a C++ identifier, hence the separate name.
RECORD(SpecialOfferContainer, (),
       (scriptClass, data, extCode, messageId, notification, playerId, summary, title))
    .Named("scriptClass", "@class");

}  // namespace Slots
