/*
 * Follows a link from its text to its effect. DeepLinkListener parses the address and calls its
 * delegate, either with the link or for the default action; DeepLinkActionManager then acts on the
 * link or passes it to the handler of the scene. The fixture plays both delegate and handler, and
 * collects their calls and the purchase events in one string, which Open returns and empties.
 */
#include "engine/object/Log.h"
#include "game/analytics/AnalyticsDispatcher.h"
#include "game/analytics/IAPAction.h"
#include "game/audio/AudioManager.h"
#include "game/backend/GSUtils.h"
#include "game/lobby/LobbyViewController.h"
#include "game/state/UIAction.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/deep_links/DeepLinkActionManager.h"
#include "game/ui/deep_links/DeepLinkListener.h"
#include "tests/game/ui/dialogs/DialogTest.h"

namespace Slots {
namespace {

// The location and the parameters of a link; "nothing" if it is not a link into the game.
std::string Read(const std::string& url) {
    const auto link = DeepLinkListener::ProcessDeepLinkUrl(url);
    // Both functions have to agree on what a link is, with one exception: an address that repeats
    // a key counts as a link but yields no data.
    EXPECT_EQ(link.has_value() || url.find("x=1&x") != url.npos, DeepLinkListener::IsDeepLinkURL(url)) << url;
    if (!link) return "nothing";
    std::string text = boost::describe::enum_to_string(link->DeepLinkNavigationLocation, "");
    for (const auto& [key, value] : link->ParameterStrings) text += " " + key + "=" + value;
    return text;
}

TEST(DeepLinkListenerTest, ReadsLinksAndNothingElse) {
    // The rows show how lenient the parser is. A value ends at the first character it doesn't
    // accept, so "abc-1" becomes "abc"; "&" may stand in for "?"; pairs without a key or a value
    // are skipped; and the word before the location isn't checked. An unknown location still gives
    // a link, with "none", whereas a missing one gives no link. The explicit length 26 keeps the
    // zero byte and the "y" behind it in the string; the "y" is then ignored.
    const std::vector<std::pair<std::string, std::string>> links{
        {"lqs://navigate/store", "store"},
        {"lqs://navigate/machine?id=HarbourLights&x=2", "machine id=HarbourLights x=2"},
        {"lqs://navigate/machine?id=abc-1&y=2", "machine id=abc y=2"},
        {"lqs://navigate/iap&shortcode=a", "iap shortcode=a"},
        {"lqs://navigate/store?x=&=1&&y", "store"},
        {"lqs://open/store", "store"},
        {"lqs://navigate/shop", "none"},
        {"lqs://navigate/store?x=1&x=2", "nothing"},
        {"lqs:/navigate/store", "nothing"},
        {"xyz://navigate/store", "nothing"},
        {" lqs://navigate/store", "nothing"},
        {"lqs://navigate", "nothing"},
        {"lqs://navigate/", "nothing"},
        {"lqs:///store", "nothing"},
        {"", "nothing"},
        {std::string("lqs://navigate/store?x=1\0y", 26), "store x=1"},
        {"lqs://navigate/store?" + std::string(100'000, '&'), "store"},
    };
    // Cut to 80 characters, or the row with 100,000 separators would flood the message of a
    // failure.
    for (const auto& [url, meaning] : links) EXPECT_EQ(Read(url), meaning) << url.substr(0, 80);
}

class DeepLinkTest : public DialogTest,
                     public IDeepLinkDelegate,
                     public IDeepLinkHandler,
                     public Engine::Object {
protected:
    DeepLinkTest() {
        // Both roles are static pointers, so the fixture of each test puts itself in place before
        // any link is opened.
        DeepLinkListener::DeepLinkDelegate = this;
        DeepLinkActionManager::DeepLinkHandler = this;
        AnalyticsDispatcher::DispatchAction.Add(this, [this](const AnalyticsEvent& event) {
            if (event.Name == "iap") told += std::string(event.Parameters.at("iapAction").as_string()) + " ";
        });
    }

    void OnDeepLinkDefaultAction() override { told += "default "; }
    void OnDeepLinkNavigationAction(const DeepLinkData& link) override {
        // Goes through the real manager, so the tests see its decision and not one made here.
        DeepLinkActionManager().GoToLocation(link, UIAction::DeepLink);
    }
    void HandleSpecialDeepLink(const DeepLinkData& link, UIAction uiAction) override {
        EXPECT_EQ(uiAction, UIAction::DeepLink);
        told += std::string("handler: ") +
                boost::describe::enum_to_string(link.DeepLinkNavigationLocation, "") + " ";
    }
    Engine::Ref<TopBarController> GetTopBarController() override { return {}; }

    std::string Open(const std::string& url) {
        DeepLinkListener::Instance()->URLOpened(url);
        return std::exchange(told, {});
    }
    std::string told;
};

TEST_F(DeepLinkTest, WhatDependsOnTheSceneIsForItsHandler) {
    EXPECT_EQ(Open("lqs://navigate/machine?id=a"), "handler: machine ");
    EXPECT_EQ(Open("lqs://navigate/gifting"), "handler: gifting ");
    // A known location that needs no handler and an unknown one both leave the record empty; an
    // address that is no link ends in the default action.
    EXPECT_EQ(Open("lqs://navigate/notificationSettings"), "");
    EXPECT_EQ(Open("lqs://navigate/nowhere"), "");
    EXPECT_EQ(Open("https://elsewhere.example"), "default ");

    // A link must not reach the handler of a scene that is about to be left.
    SlotsUtils::LoadScenes({"OverlayView"});
    EXPECT_EQ(Open("lqs://navigate/machine?id=a"), "");
}

TEST_F(DeepLinkTest, NonsenseFromOutsideDoesNoHarm) {
    // Problems logged while the fixture was set up must not count towards the three expected
    // below.
    Engine::LoggedProblems().clear();
    EXPECT_EQ(Open("lqs://navigate/reward"), "");
    EXPECT_EQ(Open("lqs://navigate/v4vc?value=abc"), "");
    // Too large even for 64 bits, so the conversion itself fails, unlike "abc", which has no
    // digits at all.
    EXPECT_EQ(Open("lqs://navigate/v4vc?value=99999999999999999999999"), "");
    EXPECT_EQ(Engine::LoggedProblems().size(), 3u);
    EXPECT_FALSE(Manager().ShowingOverlay());
    EXPECT_EQ(Open("lqs://navigate/store"), "");  // no bar is there that could open the store
}

TEST_F(DeepLinkTest, NobodySellsAnUnknownProduct) {
    EXPECT_EQ(Open("lqs://navigate/iap?shortcode=GOLD"), "ItemError ");
    std::optional<bool> hasIt;
    DeepLinkActionManager::MakePurchase("GOLD", IAPEntryPoint::Store, [&](bool success) { hasIt = success; });
    Zoom();
    EXPECT_EQ(TextOf("TitleText"), "App Store Error");
    // Asks whether there is an answer yet, not what it is: an optional that holds false would fail
    // here. The answer comes only with the button.
    EXPECT_FALSE(hasIt);
    Press("OkayButton");
    EXPECT_EQ(hasIt, false);
}

TEST_F(DeepLinkTest, TheLinkThatHasOpenedTheGameComesOnce) {
    DeepLinkListener::LaunchedURL = "lqs://navigate/machine?id=a";
    DeepLinkListener::DeepLinkListenerReady();
    // The link is not delivered within the call but in the next frame.
    EXPECT_EQ(std::exchange(told, {}), "");
    Frames(1);
    EXPECT_EQ(std::exchange(told, {}), "handler: machine ");
    // The launch link has been used up, so a second call reports the default action.
    DeepLinkListener::DeepLinkListenerReady();
    Frames(1);
    EXPECT_EQ(told, "default ");  // the loading sequence waits for this answer
}

}  // namespace
}  // namespace Slots
