#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object/Event.h"
#include "game/backend/data_retrieval/StoreConfig.h"
#include "game/state/store/StoreProduct.h"

namespace Engine {
class Picture;
}

namespace Slots {

// A product of the app store, together with the backend's short code for it.
struct SlotsProduct {
    std::string ShortCode;  // in lower case
    std::shared_ptr<Slots::Product> Product;
    std::optional<std::string> GsScriptData, PropertySetJson;
    std::shared_ptr<Slots::IAPStoreItem> IAPStoreItem;
};

// The products that can be bought, which both the backend and the app store know.
class StoreData : public Engine::Object {
public:
    static StoreData& Instance();

    // Fetches the products. If this is already running, `finished` is called at its end too.
    void UpdateStore(std::function<void(bool success)> finished = {});
    // Like `UpdateStore`, but uses the products that were fetched last.
    void UpdateStoreCallsCompleted(std::function<void(bool success)> finished);
    bool UpdatingStore() const { return _isUpdating; }
    Engine::Event<bool> StoreUpdated;

    const std::vector<std::shared_ptr<SlotsProduct>>& SlotsProducts() const { return _slotsProducts; }
    std::vector<std::shared_ptr<IAPStoreItem>> StoreItems() const;

    // These ignore case, and return null if there is no such product.
    std::shared_ptr<SlotsProduct> SlotsProductForShortCode(std::string_view shortCode, bool showError) const;
    std::shared_ptr<IAPStoreItem> StoreItemForShortCode(std::string_view shortCode, bool showError) const;

    std::vector<std::string> GetStoreLayout() const;  // the short codes of the products in the store window
    std::shared_ptr<VideoStoreItem> GetVideoStoreItems()
        const;  // a new object each time, which the caller may change

    Slots::StoreConfig& StoreConfig() { return _storeConfig; }

    // The picture of the product that is being bought, for the next prompt; may be null.
    std::shared_ptr<Engine::Picture> CurrentSprite;

private:
    void RebuildLists();
    void Finish(bool success);

    std::vector<std::shared_ptr<SlotsProduct>> _slotsProducts;
    Slots::StoreConfig _storeConfig;
    bool _isUpdating = false;
    std::vector<std::function<void(bool)>> _waiting;
};

}  // namespace Slots
