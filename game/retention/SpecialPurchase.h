#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "game/analytics/IAPAction.h"

namespace Slots {

class AnalyticsEvent;
struct PurchaseReceipt;

// Buying what has a show of its own instead of the store's prompt: a premium spin, the vault.
struct SpecialPurchase {
    // Behind the loading indicator. The callback comes once: with the receipt, whose coins have been
    // credited, or with none after a failure, of which the player has been told.
    void Buy(std::function<void(std::shared_ptr<PurchaseReceipt>)> finished) const;

    // What the buyer has made of the receipt.
    void ReportSuccess(const PurchaseReceipt& receipt) const;
    void ReportError(const std::string& reason) const;

    AnalyticsEvent Event(IAPAction action) const;

    std::string shortCode;
    IAPEntryPoint entryPoint;
    std::int64_t coins = 0;  // for the reports
};

}  // namespace Slots
