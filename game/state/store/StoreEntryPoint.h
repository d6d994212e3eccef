#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// Why and where the player has opened the store. The analytics receive these names.
enum class StoreEntryPoint { BuyButton, NoCoins, InsufficientCoins, PromoPrompt, CanceledPurchase };
BOOST_DESCRIBE_ENUM(StoreEntryPoint, BuyButton, NoCoins, InsufficientCoins, PromoPrompt, CanceledPurchase)

enum class StoreEntryType { Unknown, Lobby, Machine, PremiumWheel };
BOOST_DESCRIBE_ENUM(StoreEntryType, Unknown, Lobby, Machine, PremiumWheel)

}  // namespace Slots
