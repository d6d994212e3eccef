/*
 * Sends the store's requests through AskBackend, which gets the request, the caller's callback, a
 * function that turns the reply into the callback's arguments, and options such as the text for a
 * refusal.
 */
#include "game/backend/events/GSStoreUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/backend/events/LogEventRequests.h"
#include "game/state/player/Credit.h"
#include "game/state/store/SpecialOfferData.h"

namespace Slots::GSStoreUtils {

void CheckForSpecialOffers(std::string_view triggerSource, std::function<void()> callback) {
    AskBackend(LogEventRequest_CheckForSpecialOffers().Set_TriggerSource(triggerSource), std::move(callback),
               Nothing, {.refusal = "CheckForSpecialOffers GS responsed ERROR : "});
}

void SetCurrentSpecialOffer(const SpecialOfferData& specialOffer, std::function<void()> callback) {
    // The attribute is declared as TEXT, not as OBJECT, so the offer has to be turned into a JSON
    // text first.
    AskBackend(LogEventRequest_SetCurrentSpecialOffer().Set_SpecialOfferData(
                   ToJson(specialOffer, {.indented = false})),
               std::move(callback), Nothing, {.refusal = "SetCurrentSpecialOffer GS responsed ERROR : "});
}

void CollectStoreBonusCoins(std::function<void(bool, const std::string&)> callback) {
    AskBackend(LogEventRequest_CollectStoreBonusCoins(), std::move(callback),
               [](const Services::GSData& scriptData) {
                   // Credits the reply before the callback's arguments are returned. A reply
                   // without "result" still counts as a success, with an empty time.
                   CreditReply(scriptData);
                   return std::tuple(true, scriptData.GetString("result").value_or(""));
               },
               {.refusal = "CollectStoreBonusCoins GS responsed ERROR : ", .pays = true});
}

}  // namespace Slots::GSStoreUtils
