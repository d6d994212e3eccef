#pragma once

#include <memory>
#include <string_view>

namespace Slots {

struct StoreProduct;

// Look-ups that many screens of a machine need.
namespace SlotClientUtils {

std::shared_ptr<StoreProduct> GetStoreProductFromShortCode(std::string_view shortCode);  // none: nullptr

}  // namespace SlotClientUtils
}  // namespace Slots
