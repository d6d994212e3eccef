/*
 * Carries one in-app purchase from the click to the callback, with an analytics event for the
 * click and for a failure. `Buy` looks up the product by its short code, hands it to the global
 * purchase and waits for the answer. A receipt is booked first and then passed on, while a failure
 * is sorted into cancelled or failed before the callback hears of it. `Buy` itself sends no
 * purchase event: that is left to its caller. The events all come from `Event`, so they carry the
 * same entry point, short code and coins.
 */
#include "game/retention/SpecialPurchase.h"

#include "engine/tasks/Task.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/analytics/SlotsAnalyticsCommonParameters.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/player/Credit.h"
#include "game/state/store/Product.h"
#include "game/store/purchase/LatePurchases.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/crash_reports/Answers.h"

namespace Slots {
namespace {

// Answers whether it is paid all the same.
bool TellOfFailure(const SpecialPurchase& purchase, const Engine::AggregateError* failure) {
    // The text is sent as the value of an analytics parameter in either case below, hence the
    // limit.
    const std::string reason =
        SlotsUtils::GetIAPExceptionString(failure, SlotsAnalyticsCommonParameters::ParamValueLengthLimit);
    // A cancellation is reported as the player's own act and counts as unpaid. It returns early,
    // so that neither `ReportError` nor `TellOfFailedPurchase` runs for it.
    if (SlotsUtils::HasCanceledIAP(failure)) {
        AnalyticsDispatcher::Dispatch(
            purchase.Event(IAPAction::CancelUser).AddParameter("errorString", reason));
        if (purchase.entryPoint == IAPEntryPoint::PremiumWheel)  // perhaps something smaller is welcome
            TheGameState().SceneLoadAction = SceneLoadActionType::Store;
        return false;
    }
    purchase.ReportError(reason);
    return TellOfFailedPurchase(failure);
}

void BookReceipt(const PurchaseReceipt& receipt, const Product& product) {
    // The test asks whether the receipt names coins at all; one that names none is settled without
    // a credit from here.
    if (const auto coins = receipt.CoinsAwarded())
        Credit({.coins = *coins});
    else
        Settle();
    // The log entry reads from both parts of the product. If either is absent, the purchase is
    // still booked, just not logged here.
    if (product.Metadata && product.Definition)
        Services::Answers::LogPurchase({product.Metadata->LocalizedPrice, product.Metadata->IsoCurrencyCode,
                                        true, product.Metadata->LocalizedTitle, "coins",
                                        product.Definition->Id});
    StoreData::Instance().UpdateStore();
}

}  // namespace

void SpecialPurchase::Buy(std::function<void(std::shared_ptr<PurchaseReceipt>, bool)> finished) const {
    const auto sold = StoreData::Instance().SlotsProductForShortCode(shortCode, true);
    const auto product = sold ? sold->Product : nullptr;
    AnalyticsDispatcher::Dispatch(Event(IAPAction::Click));
    Overlays::ShowLoadingIndicatorOverlay();
    // Clears what an earlier attempt may have left: a cancelled premium wheel purchase sets this
    // to `Store`.
    TheGameState().SceneLoadAction = SceneLoadActionType::None;
    // The callback holds copies of the purchase and of the product pointer, so the caller's object
    // may be gone when the answer comes.
    GlobalData::Instance()->Purchase(product, [purchase = *this, product, finished = std::move(finished)](
                                                  const auto& receipt, const auto* failure) {
        Overlays::HideLoadingIndicatorOverlay();
        if (receipt) BookReceipt(*receipt, *product);
        // With a receipt, `||` stops at once, so `TellOfFailure` does not run and the second
        // argument is true. Without one, its answer decides: a cancellation gives null and false.
        finished(receipt, receipt || TellOfFailure(purchase, failure));
    });
}

void SpecialPurchase::ReportSuccess(const PurchaseReceipt& receipt) const {
    AnalyticsEvent event = Event(IAPAction::Purchase);
    // A missing or empty transaction ID is left out of the event instead of being sent as an empty
    // value.
    if (const auto& transaction = receipt.StoreTransaction;
        transaction && !transaction->TransactionId.empty())
        event.AddParameter("transactionID", transaction->TransactionId);
    AnalyticsDispatcher::Dispatch(event);
}

void SpecialPurchase::ReportError(const std::string& reason) const {
    AnalyticsDispatcher::Dispatch(Event(IAPAction::CancelError).AddParameter("errorString", reason));
}

AnalyticsEvent SpecialPurchase::Event(IAPAction action) const {
    const auto item = StoreData::Instance().StoreItemForShortCode(shortCode, false);
    // The amount must be on the item before the event is created from it. Without an item, the
    // event is created with null in its place.
    if (item) item->totalCoinAmount = coins;
    return AnalyticsDispatcher::CreateIAPEvent(action, entryPoint, shortCode, item.get());
}

}  // namespace Slots
