#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "game/state/rewards/AnnuityData.h"
#include "game/state/store/StoreProduct.h"

// The coin store's layout, as the backend sends it.
namespace Slots {

struct CustomizeStoreWindow {  // names of decorations in a content bundle
    std::string header, frame, assetBundle, background;
};

struct SaleTimer {
    std::string startTime, endTime;
};

struct StoreBonusCollect : StoreProduct {  // free coins
    std::string NextBonusCollectTime;
    std::int32_t NextBonusCollectCoins = 0;
};

struct Annuity : StoreProduct {
    std::shared_ptr<CurrentAnnuityData> currentAnnuityData;
    std::shared_ptr<AnnuityPurchaseData> annuityPurchaseData;
};

struct StoreLayout {
    struct Config {
        bool animate = false;
        std::string StoreTitle;
        std::shared_ptr<Slots::CustomizeStoreWindow> CustomizeStoreWindow;
        std::shared_ptr<Slots::StoreBonusCollect> StoreBonusCollect;
        std::shared_ptr<Slots::SaleTimer> SaleTimer;  // null if there is no sale
    };
    std::shared_ptr<Config> StoreConfig;
    std::shared_ptr<Slots::Annuity> Annuity;
    std::vector<std::shared_ptr<StoreProduct>> Products;  // in the order on the screen
};

struct CustomizeStore {
    std::shared_ptr<Slots::StoreLayout> StoreLayout;
};

}  // namespace Slots
