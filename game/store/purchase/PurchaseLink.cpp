/*
 * Carries out a purchase named by a short code and reports its steps to analytics. `MakePurchase`
 * looks up the item and starts the payment. A missing receipt leads to `HandleFailure`; otherwise
 * the game state is updated first, then the store, and the thank-you dialog follows. The callbacks
 * hold their own copies of `LinkPurchase`, so they don't depend on the caller's variables, and the
 * paths meet in `End`, which gives the outcome to the caller.
 */
#include "engine/tasks/Task.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/analytics/IAPAction.h"
#include "game/analytics/SlotsAnalyticsCommonParameters.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/store/purchase/LatePurchases.h"
#include "game/store/purchase/PurchaseReceipt.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/dialogs/Overlays.h"

// Purchases with real money, from the player's press to the thank-you dialog.
namespace Slots {
namespace {

using Finished = std::function<void(bool)>;

struct LinkPurchase {
    std::string shortCode;
    IAPEntryPoint entryPoint;
    std::shared_ptr<IAPStoreItem> item;  // null if the store does not sell it
    Finished finished;

    // Also works without an item, as for `ItemError`: the event then gets a null pointer beside
    // the short code.
    AnalyticsEvent Event(IAPAction action) const {
        return AnalyticsDispatcher::CreateIAPEvent(action, entryPoint, shortCode, item.get());
    }
    void End(bool success) const {
        // Cleared before the caller is told, so that a sprite set by `finished` would not be lost.
        StoreData::Instance().CurrentSprite = nullptr;
        if (finished) finished(success);
    }
};

void Fail(const LinkPurchase& purchase, const AggregateError* failure) {
    // `failure` is null if the store does not sell the item. That counts as unpaid and brings up
    // the app store's error prompt.
    TellOfFailedPurchase(failure, [purchase] { purchase.End(false); });
}

void HandleFailure(const LinkPurchase& purchase, const AggregateError* failure) {
    Overlays::HideLoadingIndicatorOverlay();
    // Players who cancelled know why nothing was bought, so they get no error prompt.
    if (SlotsUtils::HasCanceledIAP(failure)) {
        AnalyticsDispatcher::Dispatch(purchase.Event(IAPAction::CancelUser));
        return purchase.End(false);
    }
    const int most = SlotsAnalyticsCommonParameters::ParamValueLengthLimit;
    AnalyticsDispatcher::Dispatch(
        purchase.Event(IAPAction::CancelError)
            .AddParameter("errorString", SlotsUtils::GetIAPExceptionString(failure, most)));
    Fail(purchase, failure);
}

void HandleUpdatingAfterPurchase(const LinkPurchase& purchase, const AnalyticsEvent& event) {
    // The answer of the update is ignored: the purchase is credited by now, so the dialog is shown
    // either way.
    StoreData::Instance().UpdateStore([purchase, event](bool) {
        Overlays::HideLoadingIndicatorOverlay();
        Overlays::ShowPurchasePrompt(purchase.item, [purchase, event] {
            purchase.End(true);
            AnalyticsDispatcher::Dispatch(event);
        });
    });
}

}  // namespace

void DeepLinkActionManager::MakePurchase(const std::string& shortCode, IAPEntryPoint entryPoint,
                                         std::function<void(bool)> finishedIAP) {
    const LinkPurchase purchase{shortCode, entryPoint,
                                StoreData::Instance().StoreItemForShortCode(shortCode, true),
                                std::move(finishedIAP)};
    if (!purchase.item) {
        AnalyticsDispatcher::Dispatch(purchase.Event(IAPAction::ItemError));
        return Fail(purchase, nullptr);
    }
    AnalyticsDispatcher::Dispatch(purchase.Event(IAPAction::Click));
    Overlays::ShowLoadingIndicatorOverlay();
    GlobalData::Instance()->Purchase(
        purchase.item->GamesparksProduct,
        [purchase](const std::shared_ptr<PurchaseReceipt>& receipt, const AggregateError* failure) {
            // The receipt alone decides. If `failure` is null as well, it does not count as
            // cancelled, and the error text is empty.
            if (!receipt) return HandleFailure(purchase, failure);
            LinkPurchase paid = purchase;
            // The item is shared, so writing the receipt's coins into it would change it for its
            // other holders, too. The copy belongs to this purchase.
            paid.item = std::make_shared<IAPStoreItem>(*purchase.item);
            paid.item->coinsAwarded = receipt->CoinsAwarded();
            TheGameState().MakePurchase(*paid.item);
            // Made from `purchase`, not `paid`, so the event gets the item as the store listed it.
            AnalyticsEvent event = purchase.Event(IAPAction::Purchase);
            // Without an id the parameter is left out instead of being sent empty.
            if (const auto& transaction = receipt->StoreTransaction;
                transaction && !transaction->TransactionId.empty())
                event.AddParameter("transactionID", transaction->TransactionId);
            HandleUpdatingAfterPurchase(paid, event);
        });
}

// The initialiser does the registering; the variable exists only to run it. Nobody waits for a
// purchase from a link, hence the empty function.
[[maybe_unused]] static const bool linksToPurchase =
    DeepLinkActionManager::AddAction(DeepLinkNavigationLocation::iap, [](const DeepLinkData& link, UIAction) {
        DeepLinkActionManager::MakePurchase(DeepLinkActionManager::GetParameterString(link, "shortcode"),
                                            IAPEntryPoint::IAM, {});
    });

}  // namespace Slots
