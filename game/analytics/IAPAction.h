#pragma once

#include <boost/describe/enum.hpp>

namespace Slots {

// The steps of a purchase with real money, and the places where it can begin. Reports contain the names of
// these enumerators.
enum class IAPAction { Click, Purchase, CancelUser, CancelError, ItemError };
BOOST_DESCRIBE_ENUM(IAPAction, Click, Purchase, CancelUser, CancelError, ItemError)

enum class IAPEntryPoint { Unknown, Store, IAM, PromoCarousel, PremiumWheel, Vault };
BOOST_DESCRIBE_ENUM(IAPEntryPoint, Unknown, Store, IAM, PromoCarousel, PremiumWheel, Vault)

}  // namespace Slots
