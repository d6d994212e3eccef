/*
 * Fetches the vault's data from either of two places, a property set or the list of goods, and
 * hands it to SlotsGSVavurData in both cases. It also buys goods, and returns the script data of
 * the reply as the receipt.
 */
#include "game/backend/events/GSVavurUtils.h"

#include "game/backend/events/AskBackend.h"
#include "game/state/player/SlotsGSVavurData.h"
#include "services/backend/client/GSRequests.h"

namespace Slots::GSVavurUtils {

void GetVavurData(std::function<void(bool)> callback) {
    Services::PropertySetRequest request;
    request.SetShortCode(SlotsGSVavurData::PROPERTY_SET_SHORT_CODE);
    AskBackend(request, std::move(callback), [](const Services::PropertySetResponse& response) {
        // A property set comes without a product id for the App Store, so an empty text is passed.
        // A null result is reported as false.
        return SlotsGSVavurData::UpdateVavurData(response.PropertySet(), "") != nullptr;
    });
}

void GetVavurDataVirtualFromGood(std::function<void(bool)> callback) {
    AskBackend(Services::ListVirtualGoodsRequest(), std::move(callback),
               [](const Services::ListVirtualGoodsResponse& response) {
                   // Becomes true when a good has the right name; the result of UpdateVavurData
                   // doesn't count here.
                   bool isFound = false;
                   for (const auto& good : response.VirtualGoods()) {
                       // The loop goes on after a match, so if two goods had this name, the later
                       // one would be applied last.
                       if (good.Name() != SlotsGSVavurData::VIRTUAL_GOOD_ID) continue;
                       SlotsGSVavurData::UpdateVavurData(good.PropertySet(),
                                                         good.IosAppStoreProductId().value_or(""));
                       isFound = true;
                   }
                   return isFound;
               });
}

void PurchaseVirtualGood(
    const std::string& shortCode,
    std::function<void(std::optional<std::string>, std::optional<std::string>)> callback) {
    Services::BuyVirtualGoodsRequest request;
    // One call buys one piece.
    request.SetCurrencyType(1).SetQuantity(1).SetShortCode(shortCode);
    AskBackend(request, std::move(callback), [](const Services::BuyVirtualGoodResponse& response) {
        return std::tuple(std::optional(response.ScriptData().Json()), std::optional<std::string>());
    });
}

}  // namespace Slots::GSVavurUtils
