#pragma once

#include <boost/describe/enum.hpp>

#include <memory>
#include <string>

namespace Slots {

enum class ProductType { Consumable, Durable, Subscription };
BOOST_DESCRIBE_ENUM(ProductType, Consumable, Durable, Subscription)

// A product in the backend's catalogue.
struct ProductDefinition {
    std::string Id;  // the product's id in the app store
    ProductType Type = ProductType::Consumable;
    std::string CustomData;  // JSON from the catalogue; may be empty
};

// How the app store presents a product to this player.
struct ProductMetadata {
    std::string LocalizedPriceString, LocalizedTitle, LocalizedDescription;
    std::string IsoCurrencyCode;
    double LocalizedPrice = 0;
};

// A product that is bought with real money.
struct Product {
    std::shared_ptr<ProductMetadata> Metadata;
    std::shared_ptr<ProductDefinition> Definition;  // if null, the product cannot be bought
};

}  // namespace Slots
