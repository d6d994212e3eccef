#include "engine/app/Device.h"
#include "game/core/facebook/Facebook.h"
#include "game/state/BasicGameInfo.h"
#include "services/social/FacebookSdk.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

class FacebookPromptsTest : public DialogTest {
protected:
    std::string AnswerBy(const std::string& button) {
        Zoom();
        Heard();
        Press(button);
        Zoom();
        return Heard();
    }
};

TEST_F(FacebookPromptsTest, EachButtonHasItsAnswer) {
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
        EXPECT_EQ(AnswerBy(button), "leaves by " + by + ", gone by " + by + ", ") << button;
    }
}

TEST_F(FacebookPromptsTest, CoinsAreOfferedAndPaid) {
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
    Facebook::Instance().LoginResponse(true);  // the answer to a login that was started elsewhere
    EXPECT_EQ(closed, 0);
    Press("OkayButton");
    Press("OkayButton");
    Facebook::Instance().LoginResponse(false);
    EXPECT_EQ(closed, 0);
    Press("OkayButton");
    Facebook::Instance().LoginResponse(true);
    Facebook::Instance().LoginResponse(true);
    Zoom();
    EXPECT_EQ(closed, 1);
    EXPECT_FALSE(Manager().ShowingOverlay());
}

TEST_F(FacebookPromptsTest, AnOldVersionLeadsToTheAppStoreAlone) {
    struct Browser : Engine::Device {
        bool OpenAddress(const std::string& address) override { return opened += address + " ", true; }
        static std::string& Opened() {
            static std::string all;
            return all;
        }
        std::string& opened = Opened();
    };
    Engine::ReplaceDevice(std::make_unique<Browser>());
    Overlays::ShowForceUpgradePrompt();
    Zoom();
    PressBack();
    Press("DownloadButton");
    Press("DownloadButton");
    Zoom();
    EXPECT_TRUE(Manager().ShowingOverlay());
    const std::string page = "/store/apps/details?id=com.korvane.lanternquayslots ";
    const std::size_t first = Browser::Opened().find(page);
    ASSERT_NE(first, std::string::npos);
    EXPECT_NE(Browser::Opened().find(page, first + 1), std::string::npos);
    Engine::ReplaceDevice(nullptr);
}

}  // namespace
}  // namespace Slots
