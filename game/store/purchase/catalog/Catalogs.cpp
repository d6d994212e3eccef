/*
 * Asks the backend for its virtual goods and turns them into the product definitions of one app
 * store. The base class does the work for three stores, which differ in the getter that reads
 * their product id from a good and in the name used for logging. Each definition carries the
 * details of its good as JSON text, together with the supplement that the script data holds under
 * the good's short code. The editor's catalog skips the backend and answers at once.
 */
#include "game/store/purchase/catalog/Catalogs.h"

#include "game/backend/data_retrieval/GSCatalogCustomData.h"
#include "game/core/Errors.h"
#include "game/core/json/Record.h"
#include "game/core/logging/Logger.h"
#include "game/store/purchase/AskAuthorized.h"
#include "game/store/purchase/StoreErrors.h"
#include "services/backend/client/GSRequests.h"

namespace Slots {
namespace {

using Services::GSData;
using Services::VirtualGood;

const Logger catalogLogger("GameSparksIAPCatalog");

// Absent data gives no text at all, so that the custom data can tell it from an empty object.
GSCatalogCustomData::Text JsonOf(const GSData& data) {
    return data ? std::optional(data.Json()) : std::nullopt;
}

// Returns no data and logs a warning if the supplement is absent. Throws if it is not an object, and so fails
// the whole list.
GSData SupplementIn(const GSData& data, const std::string& name, const std::string& absence) {
    if (!data.ContainsKey(name)) {
        catalogLogger.Warn(absence);
        return {};
    }
    // A `GSData` without content converts to false, so the condition both fetches the member and
    // checks it. Callers test the empty result above in the same way.
    if (GSData member = data.GetGSData(name)) return member;
    throw InvalidCastError("the catalog's script data has no object under " + name);
}

// Looks up two levels, as in {"supplementalInfo": {"coins": {...}}} for the short code "coins". If
// a level is absent, the good is kept without a supplement. This runs once for each listed good,
// so a reply without script data repeats its warning for each of them.
GSData ScriptDataOf(const std::string& shortCode, const GSData& scriptData) {
    if (!scriptData) {
        catalogLogger.Warn("No script data exists for any virtual goods");
        return {};
    }
    const GSData all = SupplementIn(scriptData, "supplementalInfo",
                                    "supplementalInfo key does not exist in the virtual goods script data");
    if (!all) return {};
    return SupplementIn(
        all, shortCode,
        "No specific script data was found for the virtual good with the short_code: " + shortCode);
}

// The values are matched by position, so their order must agree with `GSCatalogCustomData`. The
// base costs, the costs and the segmented costs each cover the currencies 1 to 6.
GSCatalogCustomData CustomDataOf(const VirtualGood& good, const GSData& scriptData) {
    const auto base = [&](int currency) { return good.BaseCurrencyCost(currency); };
    const auto cost = [&](int currency) { return good.CurrencyCost(currency); };
    const auto segmented = [&](int currency) { return good.SegmentedCurrencyCost(currency); };
    // A good without a short code gets an empty one, which then also serves as the key for its
    // supplement.
    const std::string shortCode = good.ShortCode().value_or("");
    // clang-format off
    return {base(1), base(2), base(3), base(4), base(5), base(6),
            cost(1), cost(2), cost(3), cost(4), cost(5), cost(6),
            good.Description(), good.Disabled(), good.MaxQuantity(), good.Name(),
            JsonOf(good.PropertySet()), JsonOf(good.CurrencyCosts()),
            segmented(1), segmented(2), segmented(3), segmented(4), segmented(5), segmented(6),
            shortCode, good.Tags(), good.Type(), JsonOf(ScriptDataOf(shortCode, scriptData))};
    // clang-format on
}

}  // namespace

GameSparksIAPCatalog::GameSparksIAPCatalog(std::shared_ptr<IAuthorizationManager> authorizationManager,
                                           ProductId productId, std::string productsName)
    : _authorizationManager(std::move(authorizationManager)),
      _productId(productId),
      _productsName(std::move(productsName)) {
    // The check reads the member, because the parameter has been moved from by now and would be
    // null in any case.
    if (!_authorizationManager)
        throw ArgumentNullError("authorizationManager", "authorizationManager cannot be null");
}

Task<ProductDefinitions> GameSparksIAPCatalog::RetrieveListOfProducts() {
    catalogLogger.Debug("GameSparks catalog began retrieveing a list of products");
    // The getter and the name are copied into the lambda, so the reply can be read without the
    // catalog object.
    const auto read = [productId = _productId, name = _productsName](const GSData& reply) {
        const Services::ListVirtualGoodsResponse response(reply);
        if (response.HasErrors()) {
            catalogLogger.Error("GameSparks returned a response with errors! Errors : " +
                                response.Errors().Json());
            throw CouldNotRetrieveProductIdentifiersFromGameSparksException();
        }
        ProductDefinitions definitions;
        // A good is sold in this store if the store's getter yields an id that is not empty. So a
        // good that has just a Google id is missing from the Zaviru list, without a warning.
        for (const VirtualGood& good : response.VirtualGoods())
            if (const std::string id = (good.*productId)().value_or(""); !id.empty())
                definitions.push_back(std::make_shared<ProductDefinition>(
                    id, ProductType::Consumable,
                    ToJson(CustomDataOf(good, response.ScriptData()), {.indented = false})));
        // An empty list is a valid result here and not a failure, so the warning is the trace it
        // leaves.
        if (definitions.empty()) catalogLogger.Warn("No " + name + " were found in the GameSparksCatalog");
        return definitions;
    };
    return ThenTryWith(AskAuthorized(*_authorizationManager, Services::ListVirtualGoodsRequest()), read);
}

GoogleGameSparksIAPCatalog::GoogleGameSparksIAPCatalog(
    std::shared_ptr<IAuthorizationManager> authorizationManager)
    : GameSparksIAPCatalog(std::move(authorizationManager), &VirtualGood::GooglePlayProductId,
                           "GooglePlayProducts") {}

ZaviruGameSparksIAPCatalog::ZaviruGameSparksIAPCatalog(
    std::shared_ptr<IAuthorizationManager> authorizationManager)
    : GameSparksIAPCatalog(std::move(authorizationManager), &VirtualGood::ZaviruStoreProductId,
                           "ZaviruAppStoreProducts") {}

IOSGameSparksIAPCatalog::IOSGameSparksIAPCatalog(std::shared_ptr<IAuthorizationManager> authorizationManager)
    : GameSparksIAPCatalog(std::move(authorizationManager), &VirtualGood::IosAppStoreProductId,
                           "iOSAppStoreProducts") {}

Task<ProductDefinitions> VexelEditorIAPCatalog::RetrieveListOfProducts() {
    catalogLogger.Debug("VexelEditorIAPCatalog began to retrieve a list of ProductDefintions");
    return Task<ProductDefinitions>::Completed({std::make_shared<ProductDefinition>("mock id")});
}

}  // namespace Slots
