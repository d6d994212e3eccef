#include "game/store/purchase/LatePurchases.h"

#include "game/backend/data_retrieval/StoreData.h"
#include "game/state/store/StoreProduct.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

static std::shared_ptr<IAPStoreItem> ItemOf(const PurchaseReceipt& receipt) {
    const auto& items = receipt.PurchasedItems;
    const auto sold =
        items.empty() ? nullptr : StoreData::Instance().StoreItemForShortCode(items[0].ShortCode, false);
    auto item = sold ? std::make_shared<IAPStoreItem>(*sold) : std::make_shared<IAPStoreItem>();
    item->coinsAwarded = receipt.CoinsAwarded();
    return item;
}

void TellOfLatePurchase(const PurchaseReceipt& receipt) {
    if (receipt.CoinsAwarded().value_or(0) <= 0) return;
    if (const auto& news = LobbyNews::Instance())
        news->Tell([receipt] { Overlays::ShowPurchasePrompt(ItemOf(receipt)); });
}

}  // namespace Slots
