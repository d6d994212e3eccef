// The prompts that show the result of a purchase. The checkout has updated all balances by then.
#include <boost/algorithm/string/replace.hpp>

#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/events/EventChannels.h"
#include "game/core/text/Format.h"
#include "game/machine_view/TopBarController.h"
#include "game/platform_services/support/HelpshiftDelegates.h"
#include "game/retention/rewards/RewardRequests.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/dialogs/RewardDialog.h"
#include "game/state/player/Credit.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/retrieval/RetrievalIdentifier.h"

namespace Slots {

// Describes the enumerators for reflection. The macro has to stand in the namespace of the enum,
// and a new enumerator must be added to this list as well.
BOOST_DESCRIBE_ENUM(RWRPurchaseErrorType, CONNECTION_ERROR, ERROR_NO_CHARGE, ERROR_CHARGED,
                    ERROR_PURCHASE_LIMIT)

namespace {

// Tells the player why a purchase failed and whether it was charged, and offers the way to
// support.
class RealWorldRewardPurchaseFailedPrompt : public RewardDialog {
public:
    void Show(RWRPurchaseErrorType type) {
        using enum RWRPurchaseErrorType;
        // Each text is switched by its own comparison, so one at most is visible. An error type
        // without a line here would open the prompt with no explanation.
        ConnectionErrorText->SetActive(type == CONNECTION_ERROR);
        NotChargedErrorText->SetActive(type == ERROR_NO_CHARGE);
        ChargedErrorText->SetActive(type == ERROR_CHARGED);
        SpentTooMuchErrorText->SetActive(type == ERROR_PURCHASE_LIMIT);
        // The prompt closes itself as soon as a support session begins, not when the button is
        // pressed. The empty sound makes Leave silent.
        HelpshiftDelegates::Instance()->HelpshiftSessionBeganEvent.Add(this,
                                                                       [this] { Leave(RightOrCenter, {}); });
        Open({}, true);
    }

    // The prompt stays open while the support screen loads, and remains usable if no session
    // begins.
    void ContactSupportButtonPressed() { StartRoutine(SlotsUtils::LoadHelpshift()); }

private:
    Engine::Ref<Engine::SceneObject> NotChargedErrorText, ChargedErrorText, SpentTooMuchErrorText,
        ConnectionErrorText;
    AUTHORED(RealWorldRewardPurchaseFailedPrompt, NotChargedErrorText, ChargedErrorText,
             SpentTooMuchErrorText, ConnectionErrorText, Show, ContactSupportButtonPressed)
};
DESCRIBED(RealWorldRewardPurchaseFailedPrompt, RewardDialog);

// Thanks the player. When it closes, the coins and keys that were bought fly to the top bar.
class RealWorldRewardRedeemedPrompt : public RewardDialog {
    using Offer = std::shared_ptr<RewardTileOfferInformation>;

public:
    // For virtual rewards. The items are kept in the member because CloseButtonPressed needs them
    // for the animation of the keys.
    void Show(Offer offer, RWRVirtualItems items) {
        VirtualItems = std::move(items);
        // Chooses the verb: one item with amount 1 gives "is", one with amount 500 or two items
        // give "are". An empty list gives "is"; the test for emptiness must come before the access
        // to the first item.
        const bool areSeveral =
            VirtualItems.size() > 1 || (!VirtualItems.empty() && VirtualItems[0]->Amount > 1);
        Thank(*offer, Format("Thank you for your purchase\n\nHere {0} your {1}", areSeveral ? "are" : "is",
                             offer->Name));
    }

    // For physical rewards. VirtualItems stays empty here, so no keys fly on closing. The label
    // holds the template with its markers until Thank overwrites it with the finished text.
    void Show(Offer offer, std::string emailAddress) {
        std::string body = bodyText->Text();
        boost::algorithm::replace_all(body, "<ITEM>", offer->Name);
        boost::algorithm::replace_all(body, "<NUMBER>", ToText(offer->Cost, "n0"));
        boost::algorithm::replace_all(body, "<EMAIL>", emailAddress);
        Thank(*offer, std::move(body));
    }

    void CloseButtonPressed() override {
        Leave(Close, "rwr_store_buying_purchase_complete_continue_event");
        // Sent after Leave has started to hide the prompt, and before the top bar is looked up, so
        // it goes out even when there is no bar.
        SendTo(LoadRealWorldRewardsIdentifier);
        LetCoinsFly();
        // The top bar may be absent. Then the ruror text and the keys are skipped, while the call
        // for the coins has already been made.
        auto* bar = _topBarControllerRetrievalIdentifier->RetrieveObject<TopBarController>();
        if (!bar) return;
        bar->UpdateRUrorText();
        // Each entry of type "Keys" starts its own animation with its own amount; the amounts are
        // not added up.
        for (const auto& item : VirtualItems)
            if (item->ItemTypeId == "Keys") bar->AnimateKeys(item->Amount);
    }

private:
    // Both versions of Show end here, once they have built their text.
    void Thank(const RewardTileOfferInformation& offer, std::string body) {
        bodyText->SetText(std::move(body));
        StartRoutine(RewardTools::ShowPicture(offer.LargeImage, _rewardImage, _loadingIndicator));
        Open("rwr_store_buying_purchase_complete_window_event");
    }

    Engine::Ref<Engine::Label> bodyText;
    Engine::Ref<Engine::Image> _rewardImage;
    Engine::Ref<Engine::SceneObject> _loadingIndicator;
    std::shared_ptr<RetrievalIdentifier> _topBarControllerRetrievalIdentifier;
    std::shared_ptr<EventIdentifier> LoadRealWorldRewardsIdentifier;
    // Show is overloaded, so each entry spells out the signature it means; the bare name would be
    // ambiguous.
    AUTHORED(RealWorldRewardRedeemedPrompt, bodyText, _rewardImage, _loadingIndicator,
             _topBarControllerRetrievalIdentifier, LoadRealWorldRewardsIdentifier,
             (void(Offer, RWRVirtualItems))Show, (void(Offer, std::string))Show)

    RWRVirtualItems VirtualItems;
};
DESCRIBED(RealWorldRewardRedeemedPrompt, RewardDialog);

}  // namespace
}  // namespace Slots
