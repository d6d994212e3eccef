#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "game/startup/state/GlobalData.h"
#include "game/store/StoreProduct.h"

namespace Slots {

struct StoreConfig {
    bool ShowSaleBanner = false;

    bool IsSaleRunning() const { return false; }
};

// What the coin store sells.
class StoreData {
public:
    static StoreData& Instance() {
        static StoreData data;
        return data;
    }

    void UpdateStore(std::function<void()> finished) {
        GlobalData::Instance()->FetchProducts([finished = std::move(finished)](bool, const AggregateError*) {
            if (finished) finished();
        });
    }

    const Slots::StoreConfig* StoreConfig() const { return nullptr; }  // may be none
    std::vector<std::string> GetStoreLayout() const { return {}; }     // the short codes of its products
    std::shared_ptr<IAPStoreItem> StoreItemForShortCode(std::string_view /*shortCode*/,
                                                        bool /*showError*/) const {
        return nullptr;
    }
    std::shared_ptr<VideoStoreItem> GetVideoStoreItems()
        const;  // a new one each time, which the caller may change
};

}  // namespace Slots
