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

// A product of the app store under the backend's short code.
struct SlotsProduct {
    std::string ShortCode;  // in small letters
    std::shared_ptr<Slots::Product> Product;
    std::optional<std::string> GsScriptData, PropertySetJson;
    std::shared_ptr<Slots::IAPStoreItem> IAPStoreItem;
};

// What can be bought: the products that both the backend and the app store know.
class StoreData : public Engine::Object {
public:
    static StoreData& Instance();
    static void Forget();  // as at a new start

    // Asks for the products. Who asks while that is under way hears of its end, too.
    void UpdateStore(std::function<void(bool success)> finished = {});
    void UpdateStoreCallsCompleted(
        std::function<void(bool success)> finished);  // with those that were fetched
    bool UpdatingStore() const { return _isUpdating; }
    Engine::Event<bool> StoreUpdated;

    const std::vector<std::shared_ptr<SlotsProduct>>& SlotsProducts() const { return _slotsProducts; }
    std::vector<std::shared_ptr<IAPStoreItem>> StoreItems() const;

    // In any case; none if nobody sells it.
    std::shared_ptr<SlotsProduct> SlotsProductForShortCode(std::string_view shortCode, bool showError) const;
    std::shared_ptr<IAPStoreItem> StoreItemForShortCode(std::string_view shortCode, bool showError) const;

    std::vector<std::string> GetStoreLayout() const;  // the short codes that the store window shows
    std::shared_ptr<VideoStoreItem> GetVideoStoreItems()
        const;  // a new one each time, which the caller may change

    Slots::StoreConfig& StoreConfig() { return _storeConfig; }

    // Of what is being bought, for the prompt that follows; may be none.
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
