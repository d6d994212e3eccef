#pragma once

#include <boost/describe/enum.hpp>

#include <memory>
#include <string>

namespace Slots {

enum class ProductType { Consumable, Durable, Subscription };
BOOST_DESCRIBE_ENUM(ProductType, Consumable, Durable, Subscription)

// A product as the backend's catalogue knows it.
struct ProductDefinition {
    std::string Id;  // the app store's
    ProductType Type = ProductType::Consumable;
    std::string CustomData;  // JSON of the catalogue; may be empty
};

// A product as the app store shows it to this player.
struct ProductMetadata {
    std::string LocalizedPriceString, LocalizedTitle, LocalizedDescription;
    std::string IsoCurrencyCode;
    double LocalizedPrice = 0;
};

// Something that real money buys.
struct Product {
    std::shared_ptr<ProductMetadata> Metadata;
    std::shared_ptr<ProductDefinition> Definition;  // without one it cannot be bought
};

}  // namespace Slots
