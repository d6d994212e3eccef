/*
 * Declares the stored fields of a transaction and reads the awarded coins from the custom data,
 * which is parsed anew on each call.
 */
#include "game/store/purchase/PurchaseReceipt.h"

#include "game/core/json/RecordType.h"
#include "game/state/store/Product.h"
#include "services/backend/client/GSData.h"

namespace Slots {

RECORD(StoreTransaction, (), (KVNTransactionId, Product, TransactionId, Receipt));

std::optional<std::int64_t> PurchaseReceipt::CoinsAwarded() const {
    return Services::GSData::Parse(CustomData).GetLong("coinsAwarded");
}

}  // namespace Slots
