#pragma once

#include <functional>
#include <optional>
#include <string>

// The vault, and goods that the backend sells for its own currencies. Callbacks may be empty, and are called
// exactly once.
namespace Slots::GSVavurUtils {

void GetVavurData(std::function<void(bool)> callback);                 // fetches the vault's rules
void GetVavurDataVirtualFromGood(std::function<void(bool)> callback);  // fetches them from the list of goods

// The callback gets the receipt as JSON, or nothing after a failure. The second text is always empty.
void PurchaseVirtualGood(
    const std::string& shortCode,
    std::function<void(std::optional<std::string>, std::optional<std::string>)> callback);

}  // namespace Slots::GSVavurUtils
