/*
 * Lists the members of a product's record and of its two parts, metadata and definition.
 */
#include "game/state/store/Product.h"

#include "game/core/json/RecordType.h"

namespace Slots {

RECORD(ProductDefinition, (), (Id, Type, CustomData));
RECORD(ProductMetadata, (),
       (LocalizedPriceString, LocalizedTitle, LocalizedDescription, IsoCurrencyCode, LocalizedPrice));
RECORD(Product, (), (Metadata, Definition));

}  // namespace Slots
