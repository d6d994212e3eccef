/*
 * Fills the two kinds of store tile and plays their transitions. After a tile has been copied,
 * SetupTile gives it its data and ends by making it appear. A click on a category goes back to the
 * container, which changes the content, while an offer opens its product view itself.
 */
#include "game/retention/rewards/store/RewardTile.h"

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/core/text/Format.h"
#include "game/effects/TransitionEventHelper.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/store/RealWorldRewardsStoreContainer.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {

DESCRIBED(RewardTile, LobbyTile);
DESCRIBED(RealWorldRewardsCategoryTile, RewardTile);
DESCRIBED(RealWorldRewardsTile, RewardTile);

void RewardTile::Appear(bool transitionIn) {
    // Without a transition the content is visible at once. With one it stays hidden until
    // ShowContentSoon shows it, 0.1 seconds after the opening event.
    _content->SetActive(!transitionIn);
    if (transitionIn) TransitionIn();
}

void RewardTile::TransitionIn() {
    _transitionHelper->FireOpenEvent();
    StartRoutine(ShowContentSoon());
}

Engine::Routine RewardTile::ShowContentSoon() {
    co_await Engine::Seconds(0.1);
    _content->SetActive(true);
}

// Only fires the event. The tile still exists afterwards, and Remove is what destroys it.
void RewardTile::TransitionOut() { _transitionHelper->FireCloseEvent(); }

void RewardTile::Remove() { Engine::Destroy(&Host()); }

// ---- A category ----

void RealWorldRewardsCategoryTile::SetupTile(std::shared_ptr<RewardTileCategoryInformation> info,
                                             RealWorldRewardsStoreContainer* container, bool transitionIn,
                                             const Pictures& pictures) {
    // The tile shares ownership of its data, so it stays valid when a new request clears the
    // factory's list while the tile is still closing.
    _info = std::move(info);
    _container = container;
    Host().SetName("Category " + _info->Name);
    // The image name of the category doubles as the tag of an authored picture. If there is one,
    // nothing has to load and the indicator goes away at once. Otherwise ShowPicture gets the name
    // together with the indicator.
    if (const auto own = pictures.find(_info->Image); own != pictures.end()) {
        _loadingIndicator->SetActive(false);
        _image->SetPicture(own->second);
    } else {
        StartRoutine(RewardTools::ShowPicture(_info->Image, _image, _loadingIndicator));
    }
    _text->SetText(_info->Name);
    // Called after the texts are set, so that the tile does not appear with those of its pattern.
    Appear(transitionIn);
}

void RealWorldRewardsCategoryTile::OnClick() { _container->CategoryTileOnClick(*this); }

// ---- An offer ----

void RealWorldRewardsTile::SetupTile(std::shared_ptr<RewardTileOfferInformation> offer, bool transitionIn) {
    rewardTileOfferInformation = offer;
    Host().SetName(Format("Offer {0}", offer->Identifier));
    StartRoutine(RewardTools::ShowPicture(offer->SmallImage, _image, _loadingIndicator));
    _titleText->SetText(offer->Name);
    _descriptionText->SetText(offer->ShortDescription);
    _priceText->SetText(ToText(offer->Cost, "n0"));
    // The sign carries a meaning: a stock of 5 shows "5", -1 shows "Unlimited", and 0 shows "SOLD
    // OUT!".
    _stockText->SetText(offer->Stock > 0   ? ToText(offer->Stock)
                        : offer->Stock < 0 ? "Unlimited"
                                           : "SOLD OUT!");
    Appear(transitionIn);
    // A negative stock has to pass as available here, so the test is for exactly zero.
    if (offer->Stock != 0) return;
    _stockText->SetColor(RewardTools::kWarningRed);
    _buyButton->SetButtonEnabled(false);
}

void RealWorldRewardsTile::HandleClick() {
    const auto& offer = rewardTileOfferInformation;
    // SetupTile disables only the buy button, so a click that arrives in another way is refused
    // here as well.
    if (offer->Stock == 0) return;
    RewardTools::PlaySound("rwr_store_individual_offer_tap_event");
    Overlays::ShowRealWorldRewardProductView(offer);
    AnalyticsDispatcher::Dispatch(AnalyticsDispatcher::CreateRealWorldRewardProductClickedEvent(*offer));
}

}  // namespace Slots
