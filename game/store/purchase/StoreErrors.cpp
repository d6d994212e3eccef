/*
 * Registers the store errors that count as connection errors; this happens during static
 * initialisation, as a side effect of setting the flag.
 */
#include "game/store/purchase/StoreErrors.h"

#include "game/backend/GSUtils.h"

namespace Slots {

[[maybe_unused]] static const bool connectionErrors = GSUtils::AddConnectionExceptions({
    typeid(CouldNotRetrieveProductIdentifiersFromGameSparksException),
    typeid(CouldNotRetrieveCompletionSourceException),
    typeid(StoreProductsRetrievalException),
    typeid(ReceiptValidatorStoreConnectionException),
});

}  // namespace Slots
