#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Slots {

struct SpecialOfferData;

// Offers and free coins of the store. Callbacks may be empty, and are called exactly once.
namespace GSStoreUtils {

// Events after which the backend looks for an offer.
inline constexpr std::string_view RELATIVE_OFFER_TRIGGER_LOGIN = "login",
                                  RELATIVE_OFFER_TRIGGER_PURCHASE = "purchase",
                                  RELATIVE_OFFER_TRIGGER_OUT_OF_COINS = "outOfCoins";

void CheckForSpecialOffers(std::string_view triggerSource, std::function<void()> callback);
void SetCurrentSpecialOffer(const SpecialOfferData& specialOffer, std::function<void()> callback);

// The callback gets the success, and the time when the next coins are ready.
void CollectStoreBonusCoins(std::function<void(bool, const std::string&)> callback);

}  // namespace GSStoreUtils
}  // namespace Slots
