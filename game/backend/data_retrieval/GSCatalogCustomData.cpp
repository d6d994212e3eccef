/*
 * Turns the custom data text of a product's definition into a typed record: the field list tells
 * the JSON reader what to look for, and Of passes it the text.
 */
#include "game/backend/data_retrieval/GSCatalogCustomData.h"

#include "game/core/json/JSON.h"
#include "game/core/json/RecordType.h"
#include "game/state/store/Product.h"

namespace Slots {

RECORD(GSCatalogCustomData, (),
       (BaseCurrency1Cost, BaseCurrency2Cost, BaseCurrency3Cost, BaseCurrency4Cost, BaseCurrency5Cost,
        BaseCurrency6Cost, Currency1Cost, Currency2Cost, Currency3Cost, Currency4Cost, Currency5Cost,
        Currency6Cost, Description, Disabled, MaxQuantity, Name, PropertySetJson, CustomCurrencyCostsJson,
        SegmentedCurrency1Cost, SegmentedCurrency2Cost, SegmentedCurrency3Cost, SegmentedCurrency4Cost,
        SegmentedCurrency5Cost, SegmentedCurrency6Cost, ShortCode, Tags, Type, GsScriptData));

std::optional<GSCatalogCustomData> GSCatalogCustomData::Of(const Product& product) {
    // Both checks come before the parsing, so a missing definition is not dereferenced and an
    // empty text doesn't reach the JSON reader.
    if (!product.Definition || product.Definition->CustomData.empty()) return std::nullopt;
    return JSON::GetTemplatedTypeForJson<GSCatalogCustomData>(product.Definition->CustomData);
}

}  // namespace Slots
