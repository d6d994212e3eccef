#include "engine/tasks/MainThread.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/backend/events/AskBackend.h"
#include "game/core/collections/Lists.h"
#include "game/core/tasks/VexelSafeAsyncManager.h"
#include "game/core/text/Format.h"
#include "game/state/GlobalData.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/Credit.h"
#include "game/state/store/Product.h"
#include "game/store/IIAPStoreManager.h"
#include "game/store/purchase/LatePurchases.h"
#include "game/ui/SlotsUtils.h"

// The products of the app store.
namespace Slots {

void GlobalData::FetchProducts(std::function<void(bool, const AggregateError*)> finished) {
    if (!SlotsGlobals::Manager) {
        Engine::MainThread::Post([finished = std::move(finished)] { SafeInvoke(finished, false, nullptr); });
        return;
    }
    SlotsGlobals::VexelSafeAsyncManager->AddTaskCompletionInstruction(
        SlotsGlobals::Manager->FetchProducts(),
        Tied(this,
             [this, finished](const std::vector<std::shared_ptr<Product>>& products) {
                 Products = products;
                 SafeInvoke(finished, HasProducts(), nullptr);
             }),
        [finished](const AggregateError& error) { SafeInvoke(finished, false, &error); });
}

std::string GlobalData::GetProductPriceString(const Product* product, std::optional<double> price) const {
    // The app store's price comes first. Only test builds, which skip the app store, prefer `price` if there
    // is one.
    if (product && product->Metadata && !(price && SlotsUtils::SkipIAP()))
        return product->Metadata->LocalizedPriceString;
    return price ? "$" + ToText(std::max(0., *price - 0.01), "0.00") : SlotsUtils::DEFAULT_PRICE;
}

void GlobalData::Purchase(
    std::shared_ptr<Product> product,
    std::function<void(std::shared_ptr<PurchaseReceipt>, const AggregateError*)> finished) {
    if (!product || !SlotsGlobals::Manager) return SafeInvoke(finished, nullptr, nullptr);
    // An exception that the manager throws at once also becomes a failed task, so that the callback always
    // runs.
    SlotsGlobals::VexelSafeAsyncManager->AddTaskCompletionInstruction(
        ThenTryWith(Task<>::Completed(), [&] { return SlotsGlobals::Manager->InitiatePurchase(product); }),
        [finished, payment = Payment(true)](const std::shared_ptr<PurchaseReceipt>& receipt) {
            payment.Answered();
            LeaveWordOfPurchase(*receipt);
            AnalyticsDispatcher::DispatchTransactionEvent(*receipt);
            SafeInvoke(finished, receipt, nullptr);
        },
        [finished](const AggregateError& error) {
            // Reads the account again, because the backend may have booked the purchase.
            if (!SlotsUtils::HasCanceledIAP(&error)) Settle();
            SafeInvoke(finished, nullptr, &error);
        });
}

}  // namespace Slots
