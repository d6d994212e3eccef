#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Slots {

struct SpecialOfferData;

// Offers and free coins of the store. Each callback may be none, and comes exactly once.
namespace GSStoreUtils {

// What makes the backend look for an offer.
inline constexpr std::string_view RELATIVE_OFFER_TRIGGER_LOGIN = "login",
                                  RELATIVE_OFFER_TRIGGER_PURCHASE = "purchase",
                                  RELATIVE_OFFER_TRIGGER_OUT_OF_COINS = "outOfCoins";

void CheckForSpecialOffers(std::string_view triggerSource, std::function<void()> callback);
void SetCurrentSpecialOffer(const SpecialOfferData& specialOffer, std::function<void()> callback);

// Tells whether it worked, and when there are coins again.
void CollectStoreBonusCoins(std::function<void(bool, const std::string&)> callback);

}  // namespace GSStoreUtils
}  // namespace Slots
