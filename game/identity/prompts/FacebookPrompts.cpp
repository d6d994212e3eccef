#include "engine/object/Described.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/facebook/Facebook.h"
#include "game/core/text/Format.h"
#include "game/state/BasicGameInfo.h"
#include "game/state/GameState.h"
#include "game/state/MasterSceneNames.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/IGameController.h"
#include "game/ui/dialogs/AfterDialog.h"
#include "game/ui/dialogs/AnswerPrompt.h"
#include "game/ui/dialogs/Overlays.h"

// The prompts around the Facebook login. `Overlays` opens them by the names of their classes.
namespace Slots {
namespace {

using Engine::Button;
using Engine::Label;
using Engine::Ref;

// Offers coins to a player who connects with Facebook.
class FacebookIncentivePrompt : public AnswerPrompt {
public:
    void OverlayAwake() override {
        CloseBy(NotNowButton, Close);
        CloseBy(ConnectButon, RightOrCenter);
    }
    void Show() {
        IncentiveCoins->SetText(ToText(TheGameInfo().facebookLoginIncentive, "n0"));
        AnswerPrompt::Show();
    }
    void CloseButtonPressed() { HidePrompt(Close); }
    void ConnectButtonPressed() { HidePrompt(RightOrCenter); }

private:
    Ref<Button> ConnectButon, NotNowButton;
    Ref<Label> IncentiveCoins;
    AUTHORED(FacebookIncentivePrompt, ConnectButon, NotNowButton, IncentiveCoins, Show, CloseButtonPressed,
             ConnectButtonPressed)
};
DESCRIBED(FacebookIncentivePrompt, AnswerPrompt);

const AsDialogLeaves<IGameController, FacebookIncentivePrompt> logInAtTheStart(
    [](IGameController& screen, auto&, Overlay::OverlayResultButtonType button) {
        if (button != Overlay::RightOrCenter) return;
        TheGameState().LoginState = LoginState::LoginToFacebook;
        screen.LoadScene(std::string(MasterSceneNames::s_LoadingView));
    });

// A line on the login page. Names the coins for connecting to players who can still get them.
class FacebookIncentiveText : public Engine::Component {
public:
    void OnEnabled() override {
        const auto& player = SlotsGSPlayerState::CurPlayerState;
        const std::int64_t coins =
            player && !player->hadFacebookAward ? TheGameInfo().facebookLoginIncentive : 0;
        Get<Label>()->SetText(coins > 0 ? Format(_text, ToText(coins, "n0")) : "");
    }

private:
    std::string _text;  // with "{0}" for the coins
    AUTHORED(FacebookIncentiveText, _text)
};
DESCRIBED(FacebookIncentiveText, Engine::Component);

// Asks the player to connect with Facebook.
class FacebookLoginPrompt : public AnswerPrompt {
public:
    void OverlayAwake() override {
        CloseBy(CloseButton, Close);
        CloseBy(ConnectButon, RightOrCenter);
    }
    void CloseButtonPressed() { HidePrompt(Close); }
    void ConnectButtonPressed() { HidePrompt(RightOrCenter); }

private:
    Ref<Button> CloseButton, ConnectButon;
    AUTHORED(FacebookLoginPrompt, CloseButton, ConnectButon, CloseButtonPressed, ConnectButtonPressed)
};
DESCRIBED(FacebookLoginPrompt, AnswerPrompt);

// Shows the coins that the player gets for connecting.
class FacebookIncentiveRecievePrompt : public AnswerPrompt {
public:
    void OverlayAwake() override { CloseBy(CollectButon, RightOrCenter); }
    void Show(std::int64_t coins) {
        AnswerPrompt::Show();
        ValueText->SetText(ToText(coins, "n0"));
    }
    void DidFinishHidingPrompt() override {
        AnswerPrompt::DidFinishHidingPrompt();
        LetCoinsFly();
    }

private:
    Ref<Button> CollectButon;
    Ref<Label> ValueText;
    AUTHORED(FacebookIncentiveRecievePrompt, CollectButon, ValueText, Show)
};
DESCRIBED(FacebookIncentiveRecievePrompt, AnswerPrompt);

// Shown if the player has cancelled the login, and can try again.
class FacebookCanceledPrompt : public AnswerPrompt {
public:
    void OverlayAwake() override {
        CloseBy(LoginButton, Left);
        CloseBy(OkayButton, RightOrCenter);
    }

private:
    Ref<Button> OkayButton, LoginButton;
    AUTHORED(FacebookCanceledPrompt, OkayButton, LoginButton)
};
DESCRIBED(FacebookCanceledPrompt, AnswerPrompt);

// Shown if the player has denied a permission that the game needs, and can log in once more.
class FacebookPermissionsErrorPrompt : public AnswerPrompt {
public:
    void OverlayAwake() override {
        OkayButton->OnClick().Add(this, &FacebookPermissionsErrorPrompt::LogInAgain);
        CloseButton->OnClick().Add(this, [this] { LeaveView(Close); });
    }
    void Show(std::function<void()> finished) {
        action = std::move(finished);
        AnswerPrompt::Show();
    }
    void LeaveView(OverlayResultButtonType result) {
        StopListening();
        HidePrompt(result);
        if (const auto callback = std::exchange(action, nullptr)) callback();
    }

    void OnDisabled() override { StopListening(); }  // needed because the back key can close the prompt, too

private:
    void LogInAgain() {
        StopListening();  // further presses must have no effect
        Facebook::Instance().LoginResponse.Add(this, &FacebookPermissionsErrorPrompt::LoginAnswered);
        Facebook::Instance().Login();
    }
    void LoginAnswered(bool success) {
        StopListening();
        if (success) LeaveView(RightOrCenter);
    }
    void StopListening() { Facebook::Instance().LoginResponse.RemoveListenersOf(this); }

    Ref<Button> OkayButton, CloseButton;
    std::function<void()> action;
    AUTHORED(FacebookPermissionsErrorPrompt, OkayButton, CloseButton, Show)
};
DESCRIBED(FacebookPermissionsErrorPrompt, AnswerPrompt);

// Tells the player that the accounts are connected.
class FacebookSuccessPrompt : public AnswerPrompt {
public:
    void OverlayAwake() override { OkayButton->OnClick().Add(this, &FacebookSuccessPrompt::OnOkayPressed); }
    void Show(std::function<void()> onClose) {
        _onOkayCallback = std::move(onClose);
        AnswerPrompt::Show();
    }

private:
    void OnOkayPressed() {
        if (const auto callback = std::exchange(_onOkayCallback, nullptr)) callback();
        Overlays::RemoveCurrentOverlay(*this);
    }

    Ref<Button> OkayButton;
    Ref<Label> OkayButtonText, TitleText, DescriptionText;
    std::function<void()> _onOkayCallback;
    AUTHORED(FacebookSuccessPrompt, OkayButton, OkayButtonText, TitleText, DescriptionText, Show)
};
DESCRIBED(FacebookSuccessPrompt, AnswerPrompt);

}  // namespace
}  // namespace Slots
