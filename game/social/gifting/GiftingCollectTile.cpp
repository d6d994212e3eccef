/*
 * Shows a gift as a tile and carries out its collection. A touch locks the dialog and asks the
 * backend for the coins; the answer is then booked in the gift, the dialog's counters and the
 * player state, before the tile plays its animation. The gift data is shared and outlives its
 * tile's use, since a tile may show another gift by the time the answer comes. The two small
 * components at the end play the sounds that belong to the animations.
 */
#include "game/social/gifting/GiftingCollectTile.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/audio/AudioManager.h"
#include "game/backend/ServerErrors.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/events/GSGiftingUtils.h"
#include "game/core/text/Format.h"
#include "game/social/gifting/CollectGiftingPage.h"
#include "game/social/gifting/GiftingOverlay.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueConfig.h"
#include "game/ui/dialogs/Overlays.h"

namespace Slots {

DESCRIBED(GiftingCollectTile, Engine::Component);
DESCRIBED(VavurGiftingCollectTile, GiftingCollectTile);

// ---- Display ----

void GiftingCollectTile::Setup(CollectGiftingPage& page, std::shared_ptr<FriendGiftData> gift) {
    // Page and gift are set before the tile is activated, because OnEnabled calls
    // SetAnimationState, which reads both.
    collectGiftingPage = &page;
    _gift = std::move(gift);
    Host().SetActive(_gift != nullptr);
    if (!_gift) return;
    // A tile without a name label also keeps its object name.
    if (NameText) {
        Host().SetName(_gift->senderName);
        NameText->SetText(_gift->senderName);
    }
    CoinsText->SetText(ToText(_gift->coins, "n0"));
    SetAnimationState();
    UpdateState();
}

void GiftingCollectTile::UpdateState() {
    if (!_gift) return;
    if (PlayerPortrait)
        PlayerPortrait->SetOverridePicture(
            collectGiftingPage->GiftingOverlay->PortraitOf(_gift->senderProfileUrl));
    // Restarts the animation only for a tile that the limit has just disabled. A collected tile is
    // never among them, so its running "Collect" animation isn't cut off.
    if (CanBeDisabled()) SetAnimationState();
}

// The house's gift is exempt, as it doesn't count towards giftsAvailable.
bool GiftingCollectTile::CanBeDisabled() const {
    return !_gift->collected && !IsVavur() && collectGiftingPage->GiftingOverlay->Gifts->giftsAvailable <= 0;
}

void GiftingCollectTile::SetAnimationState() {
    if (!_gift) return;
    Button->SetInteractable(!_gift->collected && !CanBeDisabled());
    // An inactive tile skips the animation here and catches up in OnEnabled.
    if (Host().IsActiveInHierarchy())
        Animator->Play(_gift->collected ? "CollectIdle" : CanBeDisabled() ? "Disabled" : "Idle");
}

// ---- Collecting ----

void GiftingCollectTile::Collect() {
    GiftingOverlay& dialog = *collectGiftingPage->GiftingOverlay;
    // CollectingGift belongs to the dialog, so a request from one tile blocks all the others, and
    // also the tabs and the close button.
    if (!dialog.IsShowing() || dialog.CollectingGift || _gift->collected) return;
    AudioManager::Instance()->TriggerOneShot("gifting_collect_gift_01_initial_tap_event");
    dialog.CollectingGift = true;
    Animator->Play("Pending");
    Overlays::ShowLoadingIndicatorOverlay();
    // The callback holds the gift itself, so the data stays valid even if the tile gets another
    // gift or disappears.
    GSGiftingUtils::CollectGiftData(*_gift, [tile = Engine::Ref(this), page = collectGiftingPage,
                                             gift = _gift](std::optional<std::int64_t> payout) {
        // Must come before the tile is touched: the animation methods read the amount and the
        // collected flag that are set here.
        FinishedCollectingGift(page, *gift, payout);
        // The list reuses its tiles when it is scrolled.
        const bool isStillShown = tile && tile->_gift == gift;
        // After a failure SetAnimationState takes the tile out of "Pending" and makes it touchable
        // again.
        if (isStillShown) payout ? tile->PlayCollectionAnimation() : tile->SetAnimationState();
        LetCoinsFly(isStillShown ? &tile->Host() : nullptr);
    });
}

// The coins are credited by now, even if the dialog has been closed meanwhile.
void GiftingCollectTile::FinishedCollectingGift(Engine::Ref<CollectGiftingPage> page, FriendGiftData& gift,
                                                std::optional<std::int64_t> payout) {
    // Comes before the check of the page, or the loading indicator would stay on screen when the
    // page is gone.
    Overlays::HideLoadingIndicatorOverlay();
    if (!page) return;
    GiftingOverlay& dialog = *page->GiftingOverlay;
    // Released before the failure is handled, so that the player can try again.
    dialog.CollectingGift = false;
    if (!payout) return Overlays::ShowLoadingFailedPrompt(ServerErrors::Gifting, false);

    // Sent while gift.coins still holds the amount offered; the next step overwrites it with what
    // the backend paid.
    AnalyticsDispatcher::Dispatch(
        AnalyticsDispatcher::CreateBasicEvent("gift")
            .AddParameter("giftAction", "Receive")
            .AddParameter("coinOut", gift.coins)
            .AddParameter("leagueRankCoinBonus", WithLeagueBonus(gift.coins, LeagueBenefitType::GIFT_BONUS)));
    gift.coins = *payout;
    gift.collected = true;
    // The house's gift has its own flag, while a friend's gift uses up one of the available ones.
    // At 0 the remaining friends' tiles become disabled at their next update.
    if (gift.IsOfTheHouse())
        dialog.Gifts->canRedeemVavur = false;
    else
        --dialog.Gifts->giftsAvailable;
    SlotsGSPlayerState::CurPlayerState->giftingData = dialog.Gifts;  // the lobby's badge counts these gifts
    ExternalDataRepository::Instance().InboxAccess().RetrieveInboxItems({});  // and the inbox's badge too
    page->CheckGiftsLimit();
}

// Expects the payout to be booked already, so the label changes from the offered amount to the
// paid one.
void GiftingCollectTile::PlayCollectionAnimation() {
    Button->SetInteractable(false);
    CoinsText->SetText(ToText(_gift->coins, "n0"));
    Animator->Play("Collect");
}

// ---- The sounds of the animations ----

class OpenGiftAnimationEvents : public Engine::Component {
public:
    void OpenGiftStartAudio() {
        AudioManager& audio = *AudioManager::Instance();
        // The tile's type decides: a friend's gift has one sound, the house's gift has two that
        // start together.
        if (!ParentObject->IsVavur())
            return void(audio.TriggerOneShot("gifting_collect_gift_02_friend_anim_event"));
        audio.TriggerOneShot("gifting_collect_gift_02b_vavur_anim_event");
        audio.TriggerOneShot("gifting_collect_gift_02c_vavur_chirp_event");
    }

private:
    Engine::Ref<GiftingCollectTile> ParentObject;
    AUTHORED(OpenGiftAnimationEvents, ParentObject, OpenGiftStartAudio)
};
DESCRIBED(OpenGiftAnimationEvents, Engine::Component);

// Needs no reference to a tile, unlike its counterpart above, since its sound doesn't depend on
// the gift.
class SendGiftAnimationEvents : public Engine::Component {
public:
    void SendGiftStartAudio() {
        AudioManager::Instance()->TriggerOneShot("vavur_gift_give_smallpeepo_random_event");
    }

    AUTHORED(SendGiftAnimationEvents, SendGiftStartAudio)
};
DESCRIBED(SendGiftAnimationEvents, Engine::Component);

}  // namespace Slots
