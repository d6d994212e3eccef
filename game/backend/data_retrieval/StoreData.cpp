/*
 * Joins the app store's products with the backend's catalog data and answers lookups on the
 * result. An update queues its callback, fetches the products, rebuilds the list and then tells
 * everyone who waits. Lookups read only the list of the last rebuild, so they find nothing before
 * the first one.
 */
#include "game/backend/data_retrieval/StoreData.h"

#include <boost/algorithm/string/case_conv.hpp>
#include <boost/algorithm/string/predicate.hpp>
#include "engine/object/Log.h"
#include "engine/object/OfThisRun.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/GSCatalogCustomData.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/state/GlobalData.h"
#include "game/state/rewards/V4VCData.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/store/Product.h"

namespace Slots {

StoreData& StoreData::Instance() {
    static auto& data = Engine::OfThisRun<StoreData>();
    return data;
}

// ---- Updating ----

void StoreData::UpdateStore(std::function<void(bool)> finished) {
    if (finished) _waiting.push_back(std::move(finished));
    if (std::exchange(_isUpdating, true)) return;
    GlobalData::Instance()->FetchProducts(Tied(this, [this](bool success, const AggregateError*) {
        if (success) RebuildLists();
        Finish(success);
    }));
}

// Finish empties the shared queue, so callers that still wait for a fetch are answered here too.
void StoreData::UpdateStoreCallsCompleted(std::function<void(bool)> finished) {
    if (finished) _waiting.push_back(std::move(finished));
    RebuildLists();
    Finish(true);
}

// Metadata may be missing; defaults then stand in for the title, description, currency and number,
// while the price text comes from GlobalData either way.
static std::shared_ptr<IAPStoreItem> StoreItemOf(const std::shared_ptr<Product>& product,
                                                 const GSCatalogCustomData& good) {
    const ProductMetadata metadata = product->Metadata ? *product->Metadata : ProductMetadata();
    auto item = std::make_shared<IAPStoreItem>();
    // Both spellings of the member get the same lower-case code, which SlotsProduct also takes
    // over.
    item->ShortCode = item->shortCode = boost::algorithm::to_lower_copy(good.ShortCode);
    item->GamesparksProduct = product;
    item->ProductID = product->Definition->Id;
    item->Consumable = product->Definition->Type == ProductType::Consumable;
    item->Price = GlobalData::Instance()->GetProductPriceString(product.get());
    item->PriceNumber = metadata.LocalizedPrice;
    item->PriceCurrencyCode = metadata.IsoCurrencyCode;
    item->Title = metadata.LocalizedTitle;
    item->Description = metadata.LocalizedDescription;
    // A good without a Currency1Cost counts as 0 coins.
    item->totalCoinAmount = good.Currency1Cost.value_or(0);
    return item;
}

void StoreData::RebuildLists() {
    const auto& products = GlobalData::Instance()->Products;
    // Checked before the list is cleared, so the old products stay available if there are no new
    // ones.
    if (!products) return Engine::LogError("Unable to update store: Products List null");
    _slotsProducts.clear();
    for (const auto& product : *products)
        if (const auto good = GSCatalogCustomData::Of(*product)) {
            // Products without catalog data are skipped. Each rebuild makes new items, so a
            // pointer kept from earlier stays valid but no longer belongs to the list.
            const auto item = StoreItemOf(product, *good);
            _slotsProducts.push_back(std::make_shared<SlotsProduct>(
                item->ShortCode, product, good->GsScriptData, good->PropertySetJson, item));
        }
}

// The flag and the queue are reset before anyone is told. A listener or callback can therefore
// start another update, and its own callback waits for that one instead of being called with this
// result. Listeners of StoreUpdated hear of it before the waiting callbacks.
void StoreData::Finish(bool success) {
    _isUpdating = false;
    const auto waiting = std::exchange(_waiting, {});
    StoreUpdated(success);
    for (const auto& finished : waiting) finished(success);
}

// ---- Looking up ----

std::vector<std::shared_ptr<IAPStoreItem>> StoreData::StoreItems() const {
    std::vector<std::shared_ptr<IAPStoreItem>> items;
    for (const auto& product : _slotsProducts) items.push_back(product->IAPStoreItem);
    return items;
}

// Searches from the front, so the first of several products with the same code wins. "COINS_A"
// finds "coins_a".
std::shared_ptr<SlotsProduct> StoreData::SlotsProductForShortCode(std::string_view shortCode,
                                                                  bool showError) const {
    for (const auto& product : _slotsProducts)
        if (boost::algorithm::iequals(product->ShortCode, shortCode)) return product;
    if (showError) Engine::LogError("Unable to find SlotsProduct for ShortCode: " + std::string(shortCode));
    return nullptr;
}

std::shared_ptr<IAPStoreItem> StoreData::StoreItemForShortCode(std::string_view shortCode,
                                                               bool showError) const {
    // Passes false so that a miss is logged once at most, with the message below.
    if (const auto product = SlotsProductForShortCode(shortCode, false)) return product->IAPStoreItem;
    if (showError)
        Engine::LogError("Unable to find StoreItem for ShortCode: " +
                         boost::algorithm::to_lower_copy(std::string(shortCode)));
    return nullptr;
}

// Keeps the order of the store information. The codes aren't checked against the rebuilt list, so
// a lookup for one of them can still return null.
std::vector<std::string> StoreData::GetStoreLayout() const {
    std::vector<std::string> shortCodes;
    for (const auto& product : ExternalDataRepository::Instance().StoreInformation().Products())
        if (product) shortCodes.push_back(product->shortCode);
    return shortCodes;
}

std::shared_ptr<VideoStoreItem> StoreData::GetVideoStoreItems() const {
    auto item = std::make_shared<VideoStoreItem>();
    const auto rules = GlobalData::Instance()->GetData<V4VCData>(GlobalData::s_Store_NewData_V4VC);
    // Without rules the caller gets a default item, not null.
    if (!rules) return item;
    item->totalCoinAmount = WithLeagueBonus(rules->Value, LeagueBenefitType::VIDEO_AD_BONUS);
    item->rechargeSeconds = rules->RechargeSeconds;
    item->videoLimit = rules->VideoLimit;
    return item;
}

}  // namespace Slots
