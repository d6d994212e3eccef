#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "game/analytics/IAPAction.h"

namespace Slots {

class AnalyticsEvent;
struct PurchaseReceipt;

// A purchase that is followed by a show of its own instead of the store's prompt: a premium spin or the
// vault.
struct SpecialPurchase {
    // Buys the product while the loading indicator is shown. The callback runs exactly once. On success it
    // gets the receipt, whose coins are credited by then. After a failure it gets null, and the player sees
    // an error. If it is paid all the same, the coins follow, and the offer must end.
    void Buy(std::function<void(std::shared_ptr<PurchaseReceipt>, bool isPaid)> finished) const;

    // For the caller of `Buy`, who reports whether the receipt could be used.
    void ReportSuccess(const PurchaseReceipt& receipt) const;
    void ReportError(const std::string& reason) const;

    AnalyticsEvent Event(IAPAction action) const;

    std::string shortCode;
    IAPEntryPoint entryPoint;
    std::int64_t coins = 0;  // used in reports only
};

}  // namespace Slots
