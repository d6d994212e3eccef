/*
 * Builds typed lists from a reply; a list that is missing or of another type gives an empty one,
 * so callers need no check of their own.
 */
#include "services/backend/client/GSResponse.h"

namespace Services {

std::vector<VirtualGood> ListVirtualGoodsResponse::VirtualGoods() const {
    std::vector<VirtualGood> goods;
    for (auto& good : BaseData().GetGSDataList("virtualGoods").value_or(std::vector<GSData>()))
        goods.emplace_back(std::move(good));
    return goods;
}

std::vector<std::string> BuyVirtualGoodResponse::TransactionIds() const {
    return BaseData().GetStringList("transactionIds").value_or(std::vector<std::string>());
}

std::vector<BoughtItem> BuyVirtualGoodResponse::BoughtItems() const {
    std::vector<BoughtItem> items;
    // An object without a code or quantity still gives an item, with that field empty.
    for (const auto& item : BaseData().GetGSDataList("boughtItems").value_or(std::vector<GSData>()))
        items.push_back({item.GetString("shortCode"), item.GetLong("quantity")});
    return items;
}

}  // namespace Services
