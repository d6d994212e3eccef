// Shows an offer in full size, and asks players to connect with Facebook before the checkout if they have
// not.
#include "engine/object/Described.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/text/Format.h"
#include "game/identity/LoginViewController.h"
#include "game/retention/rewards/RewardTools.h"
#include "game/retention/rewards/dialogs/RewardDialog.h"
#include "game/state/GameState.h"
#include "game/state/rewards/RewardTiles.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/ButtonDisableHandler.h"

namespace Slots {
namespace {

// Only players who are connected with Facebook can buy rewards. When the store opens, it asks politely; a buy
// button insists.
class FacebookLoginPromptRealWorldRewards : public RewardDialog {
public:
    // The action is only stored here. It runs in GoOn after a successful login with Facebook, and
    // is dropped if the player declines.
    void Show(bool hardAsk, std::function<void()> onLoggedInAction, std::string popupType) {
        IsHardAsk = hardAsk;
        OnLoggedInAction = std::move(onLoggedInAction);
        POPUP_TYPE = std::move(popupType);
        Open("rwr_facebook_window_appear_event");
    }
    void SetCurrentRewardId(std::string id) { CurrentRewardId = std::move(id); }

    void ConnectButtonPressed() {
        RewardTools::PlaySound("rwr_facebook_connect_button_event");
        RewardTools::TellAnswer(POPUP_TYPE, "Connect");
        // The kind of login is set before StartLogin. The question then gives way to the login
        // view inside the same dialog, so this dialog stays open until OnLoginComplete or a
        // refusal.
        TheGameState().LoginState = LoginState::LoginToFacebook;
        _question->SetActive(false);
        LoginViewController->Host().SetActive(true);
        LoginViewController->StartLogin();
    }
    void PassButtonPressed() { Decline("rwr_facebook_deny_connection_button_event"); }
    void CloseButtonPressed() override {
        // Ignored while a login is running. This holds for the back key too, because the base
        // class sends it through this method.
        if (!LoginViewController->IsLoggingIn()) Decline("rwr_window_down_event");
    }

    void OnLoginComplete(bool didMerge) {
        // The completion of the login does not say whether Facebook was used, so GoOn runs in
        // either case and checks that itself.
        if (didMerge) TheGameState().GotoRewardsStore = true;
        StartRoutine(GoOn());
    }

private:
    // The one way out without a login, whether by a button, the back key or a guest login.
    // Clearing RewardsStoreItemId drops the offer that was remembered for the store.
    void Decline(std::string_view sound) {
        Leave(Close, sound);
        TheGameState().RewardsStoreItemId.clear();
        RewardTools::TellAnswer(POPUP_TYPE, "Dismiss");
    }

    // Runs after the prompts of the login. The login also allows the player to continue as a guest.
    Engine::Routine GoOn() {
        // Prompts of the login may still lie over this dialog. Waiting until it is on top keeps it
        // from leaving, or starting the next step, underneath them.
        co_await Engine::Until([this] { return IsOnTop(); });
        // A player who went on as a guest counts as having declined. The sound is empty since no
        // button of this dialog was pressed.
        if (!Facebook::Instance().UserLoggedIn()) co_return Decline({});
        LoginViewController->Host().SetActive(false);
        // Leave comes first because the action may open the next dialog. The action can be empty,
        // and calling an empty std::function would throw.
        Leave(RightOrCenter, {});
        if (OnLoggedInAction) OnLoggedInAction();
    }

    // The member has the same name as its type and hides it inside the class, hence the namespace
    // in front of the type.
    Engine::Ref<Slots::LoginViewController> LoginViewController;
    Engine::Ref<Engine::SceneObject> _question;
    AUTHORED(FacebookLoginPromptRealWorldRewards, LoginViewController, _question, Show, ConnectButtonPressed,
             PassButtonPressed, OnLoginComplete)

    std::string POPUP_TYPE, CurrentRewardId;
    bool IsHardAsk = false;
    std::function<void()> OnLoggedInAction;
};
DESCRIBED(FacebookLoginPromptRealWorldRewards, RewardDialog);

// Presents one offer. Its buy button leads to the checkout directly, or by way of the login prompt
// above.
class RWR_OfferDetailView : public RewardDialog {
public:
    void Show(std::shared_ptr<RewardTileOfferInformation> offer) {
        RewardOfferInformation = offer;
        StartRoutine(RewardTools::ShowPicture(offer->LargeImage, rewardImage, LoadingIndicator));
        TitleText->SetText(offer->Name);
        CostText->SetText(ToText(offer->Cost, "n0"));
        LongDescriptionText->SetText(offer->LongDescription);
        // The price turns red only if the player cannot afford it, while the button also depends
        // on the stock. A sold-out offer that is affordable thus keeps its normal price color but
        // has a disabled button. Only a stock of exactly 0 counts as sold out; a negative number
        // leaves the button enabled.
        const bool canPay = TheGameState().w->CheckRuror(offer->Cost);
        if (!canPay) CostText->SetColor(RewardTools::kWarningRed);
        BuyButton->SetButtonEnabled(canPay && offer->Stock != 0);
        Open("rwr_store_individual_offer_open_event", true);
    }

    void BuyButtonPressed() {
        if (Facebook::Instance().UserLoggedIn()) return GoToCheckout();
        // This view stays open beneath the login prompt, so a player who declines returns to the
        // offer. After a login the prompt runs the action, and GoToCheckout closes the view.
        const auto ask =
            Overlays::ShowFacebookLoginRealWorldHardAskPrompt(Tied(this, [this] { GoToCheckout(); }));
        // The call returns a general overlay. The cast gives null if it is another kind or none at
        // all, and then the identifier is not passed on.
        if (auto* prompt = dynamic_cast<FacebookLoginPromptRealWorldRewards*>(ask.Get()))
            prompt->SetCurrentRewardId(std::to_string(RewardOfferInformation->Identifier));
    }

private:
    // Reached from the buy button or from the login prompt. The offer is shared with the checkout,
    // so it outlives this view, and the flag is true for virtual items only.
    void GoToCheckout() {
        Leave(RightOrCenter, {});
        Overlays::ShowRealWorldRewardsCollectInfoDialog(
            RewardOfferInformation, RewardOfferInformation->PurchaseType == TileRewardType::VirtualItem);
    }

    Engine::Ref<ButtonDisableHandler> BuyButton;
    Engine::Ref<Engine::Image> rewardImage;
    Engine::Ref<Engine::Label> TitleText, CostText, LongDescriptionText;
    Engine::Ref<Engine::SceneObject> LoadingIndicator;  // shown until the picture has been downloaded
    AUTHORED(RWR_OfferDetailView, BuyButton, rewardImage, TitleText, CostText, LongDescriptionText,
             LoadingIndicator, Show, BuyButtonPressed)

    std::shared_ptr<RewardTileOfferInformation> RewardOfferInformation;
};
DESCRIBED(RWR_OfferDetailView, RewardDialog);

}  // namespace
}  // namespace Slots
