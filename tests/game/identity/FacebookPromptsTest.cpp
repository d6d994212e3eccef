/*
 * Opens the prompts around the Facebook login and the forced update, presses their buttons and
 * checks how each prompt closes, or that it stays. The prompts are shown one after another through
 * the shared overlay manager, so each has to be gone before the next is judged.
 */
#include "game/core/facebook/Facebook.h"
#include "game/state/BasicGameInfo.h"
#include "services/social/FacebookSdk.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

class FacebookPromptsTest : public DialogTest {
protected:
    // The result of the first Heard is dropped, so the text returned covers just what follows the
    // press.
    std::string AnswerBy(const std::string& button) {
        Zoom();
        Heard();
        Press(button);
        Zoom();
        return Heard();
    }
};

TEST_F(FacebookPromptsTest, EachButtonHasItsAnswer) {
    // The button names have to match those in the prompts letter by letter, "ConnectButon"
    // included.
    const struct {
        void (*show)();
        const char *button, *answer;
    } cases[] = {
        {Overlays::ShowFacebookIncentivePrompt, "NotNowButton", "close"},
        {Overlays::ShowFacebookIncentivePrompt, "ConnectButon", "right"},
        {Overlays::ShowFacebookLoginPrompt, "CloseButton", "close"},
        {Overlays::ShowFacebookLoginPrompt, "ConnectButon", "right"},
        {Overlays::ShowFacebookCanceledPrompt, "LoginButton", "left"},
        {Overlays::ShowFacebookCanceledPrompt, "OkayButton", "right"},
    };
    for (const auto& [show, button, answer] : cases) {
        show();
        const std::string by(answer);
        // For "close" the whole text is "leaves by close, gone by close, ", so a prompt that
        // closed twice or by another way would fail.
        EXPECT_EQ(AnswerBy(button), "leaves by " + by + ", gone by " + by + ", ") << button;
    }
}

TEST_F(FacebookPromptsTest, CoinsAreOfferedAndPaid) {
    // Has to be set before the prompt opens, since the prompt shows the amount on offer. The
    // prompt for the payment gets its amount as an argument instead.
    TheGameInfo().facebookLoginIncentive = 1'234'567;
    Overlays::ShowFacebookIncentivePrompt();
    EXPECT_EQ(TextOf("IncentiveCoins"), "1,234,567");
    AnswerBy("NotNowButton");
    Overlays::ShowFacebookIncentiveRecievePrompt(5000);
    EXPECT_EQ(TextOf("ValueText"), "5,000");
    AnswerBy("CollectButon");
    EXPECT_FALSE(Manager().ShowingOverlay());
}

// Two presses before the answer must close the prompt only once.
TEST_F(FacebookPromptsTest, MissingPermissionsCanBeGivenLater) {
    int closed = 0;
    Overlays::ShowFacebookPermissionsErrorPrompt([&] { ++closed; });
    Zoom();
    // No button has been pressed yet, so even a successful answer must leave the prompt open.
    Facebook::Instance().LoginResponse(true);  // the answer to a login that was started elsewhere
    EXPECT_EQ(closed, 0);
    Press("OkayButton");
    Press("OkayButton");
    // The failed login uses up both presses. The prompt stays, and the button has to work again
    // for the next try.
    Facebook::Instance().LoginResponse(false);
    EXPECT_EQ(closed, 0);
    Press("OkayButton");
    Facebook::Instance().LoginResponse(true);
    // A repeated success must not call the callback a second time.
    Facebook::Instance().LoginResponse(true);
    Zoom();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Manager().ShowingOverlay());
}

TEST_F(FacebookPromptsTest, AnOldVersionLeadsToTheAppStoreAlone) {
    Overlays::ShowForceUpgradePrompt();
    Zoom();
    // The back key must not get the player past this prompt, which the checks in the loop confirm.
    PressBack();
    // The second round shows that the button still works after a return from the store page.
    for (int time = 0; time < 2; ++time) {
        Press("DownloadButton");
        const Engine::SceneObject* page = Engine::TheScenes().Persistent().Find("UpdateSheet");
        ASSERT_TRUE(page);
        Click(*page->Find("Card/BackButton"));
        EXPECT_TRUE(Manager().ShowingOverlay());
    }
}

}  // namespace
}  // namespace Slots
