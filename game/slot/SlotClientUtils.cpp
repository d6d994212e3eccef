#include "game/slot/SlotClientUtils.h"

#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IStoreInformation.h"
#include "game/store/StoreProduct.h"

namespace Slots {

std::shared_ptr<StoreProduct> SlotClientUtils::GetStoreProductFromShortCode(std::string_view shortCode) {
    for (const auto& product : ExternalDataRepository::Instance().StoreInformation().Products())
        if (product && product->shortCode == shortCode) return product;
    return nullptr;
}

}  // namespace Slots
