#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Slots {

struct Product;

// The backend's data about a product, which are stored as the custom data of the product's definition.
struct GSCatalogCustomData {
    static std::optional<GSCatalogCustomData> Of(
        const Product& product);  // empty if there are none that can be read

    using Number = std::optional<std::int64_t>;
    using Text = std::optional<std::string>;

    Number BaseCurrency1Cost, BaseCurrency2Cost, BaseCurrency3Cost, BaseCurrency4Cost, BaseCurrency5Cost,
        BaseCurrency6Cost;
    Number Currency1Cost;  // the coins that the player gets, despite the name
    Number Currency2Cost, Currency3Cost, Currency4Cost, Currency5Cost, Currency6Cost;
    Text Description;
    std::optional<bool> Disabled;
    Number MaxQuantity;
    Text Name;
    Text PropertySetJson, CustomCurrencyCostsJson;
    Number SegmentedCurrency1Cost, SegmentedCurrency2Cost, SegmentedCurrency3Cost, SegmentedCurrency4Cost,
        SegmentedCurrency5Cost, SegmentedCurrency6Cost;
    std::string ShortCode;
    Text Tags, Type;
    Text GsScriptData;
};

}  // namespace Slots
