/*
 * Runs a product cell once it has been placed: it starts the delayed animation that suits the
 * product's bonuses and hands purchases to the store's controller.
 */
#include "game/store/window/StoreProductDisplay.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/text/Format.h"
#include "game/state/store/StoreProduct.h"
#include "game/store/window/StoreSounds.h"
#include "game/store/window/StoreViewController.h"

namespace Slots {

DESCRIBED(StoreProductDisplay, Engine::Component);
DESCRIBED(BannerDisplay, Engine::Component);

void StoreProductDisplay::Initialize(const StoreProduct& product) {
    StartRoutine(TriggerAnimation(
        std::ranges::any_of(product.bonuses, [](const Bonus& bonus) { return bonus.amount > 0; })));
}

Engine::Routine StoreProductDisplay::TriggerAnimation(bool hasBonus) {
    co_await Engine::Seconds(_animationDelay);
    // A cell without an animator is allowed and simply stays still.
    if (!_animator) co_return;
    _animator->Rebind();
    _animator->SetTrigger(hasBonus ? storeBonusTrigger : storeBaseTrigger);
}

void StoreProductDisplay::OnGoToPurchase(const std::string& shortCode) {
    // The controller is looked up among the parents at each press, so a cell outside a store
    // ignores it.
    if (auto* store = GetInParents<StoreViewController>()) store->ProcessPurchase(shortCode, &Host(), {});
}

std::function<void(const std::string&)> StoreProductDisplay::PurchaseAction() {
    return Tied(this, [this](const std::string& shortCode) { OnGoToPurchase(shortCode); });
}

std::shared_ptr<Engine::Picture> StoreProductDisplay::BundleImage() const {
    const auto* image = bundleImageParent->GetInChildren<Engine::Image>();
    return image ? image->Picture() : nullptr;
}

void StoreProductDisplay::PlayStrikeoutSound() { PlayStoreSound("store_sale_new_03cross_out_amounts_event"); }

// Expects a whole percentage, not a fraction: 25 is shown as "25%".
void BannerDisplay::Setup(float percent) { bannerPercent->SetText(Format("{0}%", percent)); }

}  // namespace Slots
