#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// How far a purchase with real money has come, and from where the player has come to it. Reports name the
// members.
enum class IAPAction { Click, Purchase, CancelUser, CancelError, ItemError };
BOOST_DESCRIBE_ENUM(IAPAction, Click, Purchase, CancelUser, CancelError, ItemError)

enum class IAPEntryPoint { Unknown, Store, IAM, PromoCarousel, PremiumWheel, Vault };
BOOST_DESCRIBE_ENUM(IAPEntryPoint, Unknown, Store, IAM, PromoCarousel, PremiumWheel, Vault)

}  // namespace Slots
