/*
 * Fills the prompt for a purchase or a video reward and sends the coins to the top bar when it
 * closes. `Show` works out the amount and the kind of reward and keeps both in `_value` and
 * `_isIAP`. `DidFinishHidingPrompt` reads them later to choose how many coins to animate, so they
 * must stay unchanged while the prompt is open.
 */
#include "game/store/window/PurchasePrompt.h"

#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/backend/data_retrieval/StoreData.h"
#include "game/core/text/Format.h"
#include "game/machine_view/CoinsBarController.h"
#include "game/machine_view/TopBarController.h"
#include "game/slot/SlotClientUtils.h"
#include "game/state/GameState.h"
#include "game/state/GlobalData.h"
#include "game/state/rewards/AnnuityData.h"
#include "game/state/rewards/V4VCData.h"
#include "game/state/social/LeagueConfig.h"
#include "game/store/window/StoreCellCreators.h"
#include "game/store/window/StoreSounds.h"
#include "game/ui/dialogs/LobbyNews.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

DESCRIBED(PurchasePrompt, Overlay);

// Prefers the amount that the backend has reported. Without it the game calculates the amount itself.
static std::int64_t CoinsGranted(const StoreProduct& item, const StoreProduct* inLayout,
                                 const AnnuityPurchaseData* annuity) {
    // Tests whether an amount was reported, not its size, so a reported 0 is also final. An item
    // that reports 5000 gives 5000 even if the layout says 4000.
    if (item.coinsAwarded) return *item.coinsAwarded;
    if (inLayout) return inLayout->totalCoinAmount;
    if (annuity) return annuity->initialCoinReward;
    // A video item gets no league bonus, and neither does any item while there is no league
    // configuration; both give the plain total.
    const auto* leagues = dynamic_cast<const VideoStoreItem*>(&item) ? nullptr : LeagueConfig::Instance();
    return leagues ? leagues->GetLeagueBonusTotalApplied(item.totalCoinAmount, LeagueBenefitType::STORE_BONUS)
                   : item.totalCoinAmount;
}

static const AnnuityPurchaseData* AnnuityCalled(const std::string& shortCode) {
    const auto& known = TheGameState().AnnuityDataContainer;
    const AnnuityPurchaseData* annuity = known ? known->annuityPurchaseData.get() : nullptr;
    // The check for an empty code keeps an item without a code from matching an annuity that has
    // none either.
    return annuity && !shortCode.empty() && annuity->productShortCode == shortCode ? annuity : nullptr;
}

void PurchasePrompt::OverlayAwake() {
    CenterButton->OnClick().Add(this, &PurchasePrompt::CloseButtonPressed);
}

void PurchasePrompt::Show(std::shared_ptr<StoreProduct> storeItem, std::function<void()> onFinished) {
    finished = std::move(onFinished);
    const std::string& shortCode = storeItem->shortCode;
    const auto inLayout =
        shortCode.empty() ? nullptr : SlotClientUtils::GetStoreProductFromShortCode(shortCode);
    const AnnuityPurchaseData* annuity = AnnuityCalled(shortCode);
    _value = CoinsGranted(*storeItem, inLayout.get(), annuity);
    // An annuity counts as a purchase whatever the type of the item.
    _isIAP = annuity || dynamic_cast<const IAPStoreItem*>(storeItem.get());

    // Takes the shared picture and leaves null behind, so the next prompt can't show it by
    // mistake. Without one, the picture comes from the product's customization, preferably the
    // layout's.
    auto picture = std::exchange(StoreData::Instance().CurrentSprite, nullptr);
    if (!picture)
        picture = StandardBundleImage().RetrieveBundleImage(
            (inLayout ? inLayout : storeItem)->CustomizeProduct, StandardBundleImage::kCoinStack);
    if (picture) Icon->SetPicture(std::move(picture));

    if (_storeLeagueBonusObject) _storeLeagueBonusObject->SetActive(_isIAP);
    if (_v4vcLeagueBonusObject) _v4vcLeagueBonusObject->SetActive(!_isIAP);
    CoinsText->SetText(Format("{0:n0}\u00a0", _value));
    EarnedText->SetText(_isIAP ? "You have successfully purchased:" : "You have earned:");

    AddOverlayAnimation(nullptr, DarkBackdrop);
    ShowPrompt();
}

void PurchasePrompt::PlayCollectSound() { PlayStoreSound("store_collect_general_event"); }
void PurchasePrompt::DidFinishShowingPrompt() {
    LobbyNews::Instance()->Seen();
    PlayStoreSound("purchase_success_prompt_event");
}

void PurchasePrompt::DidFinishHidingPrompt() {
    Overlay::DidFinishHidingPrompt();
    // Runs before the search for the top bar, so the caller is told even if there is no bar to
    // animate.
    if (finished) finished();

    const auto& bars = _topBarControllerRetrievalIdentifier;
    auto* bar = bars ? bars->RetrieveObject<TopBarController>() : nullptr;
    if (!bar) return;
    // Only a video reward looks up its own number of coins to show. A purchase, or a video without
    // that data, lets the coins bar derive the number from `_value`.
    const auto videos =
        _isIAP ? nullptr : GlobalData::Instance()->GetData<V4VCData>(GlobalData::s_Store_NewData_V4VC);
    bar->AnimateCoins(videos ? videos->VisualCoins
                             : bar->CoinsBarController->NumberOfCoinsForStorePurchase(_value));
}

}  // namespace Slots
