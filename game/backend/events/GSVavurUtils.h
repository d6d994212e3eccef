#pragma once

#include <functional>
#include <optional>
#include <string>

// The vault, and what the backend sells for its own currencies. Each callback may be none, and comes exactly
// once.
namespace Slots::GSVavurUtils {

void GetVavurData(std::function<void(bool)> callback);                 // the vault's rules, anew
void GetVavurDataVirtualFromGood(std::function<void(bool)> callback);  // from the list of goods instead

// With the receipt as JSON, or none; the second text is always none.
void PurchaseVirtualGood(
    const std::string& shortCode,
    std::function<void(std::optional<std::string>, std::optional<std::string>)> callback);

}  // namespace Slots::GSVavurUtils
