#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// What has brought the player to the store, and from where. The analytics get their names.
enum class StoreEntryPoint { BuyButton, NoCoins, InsufficientCoins, PromoPrompt, CanceledPurchase };
BOOST_DESCRIBE_ENUM(StoreEntryPoint, BuyButton, NoCoins, InsufficientCoins, PromoPrompt, CanceledPurchase)

enum class StoreEntryType { Unknown, Lobby, Machine, PremiumWheel };
BOOST_DESCRIBE_ENUM(StoreEntryType, Unknown, Lobby, Machine, PremiumWheel)

}  // namespace Slots
