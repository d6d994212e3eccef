/*
 * Checks how players reach the support, by the desk in the game or by e-mail, and what the support
 * learns about them. The tests act through the buttons or call SlotsUtils, then read the
 * conversation and the mails back from the service records. The last test stands apart and covers
 * the cache for parsed times.
 */
#include "engine/app/Device.h"
#include "engine/http/HttpExchange.h"
#include "engine/ui/InputField.h"
#include "game/backend/events/PurchaseRecords.h"
#include "game/platform_services/support/HelpshiftDelegates.h"
#include "game/platform_services/support/SendMailCrossPlatform.h"
#include "game/platform_services/support/SupportMetadata.h"
#include "game/state/DateTimeUtilities.h"
#include "game/state/SlotsGlobals.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/SlotsUtils.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/storage/ServiceRecord.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using namespace Engine::Driver;

class SupportTest : public GameTest {
protected:
    SupportTest() {
        WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
};

TEST_F(SupportTest, APlayerWritesToTheDeskAndIsKnownThere) {
    HelpshiftDelegates& desk = *HelpshiftDelegates::Instance();
    std::string sessions;
    const Engine::Object listener;
    desk.HelpshiftSessionBeganEvent.Add(&listener, [&] { sessions += "began "; });
    desk.HelpshiftSessionEndedEvent.Add(&listener, [&] { sessions += "ended "; });

    OverlayManager::Instance()->StartRoutine(SlotsUtils::LoadHelpshift());
    EXPECT_TRUE(Overlays::ShowingLoadingIndicator());
    Seconds(1);
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());
    Press("ContactButton");
    Press("Message");
    // The tag is typed on purpose: it has to appear in the conversation as plain text and not as
    // markup.
    Type("My lantern is <b>out");
    Press("SendButton");
    EXPECT_TRUE(
        TextOf("Messages").starts_with("You: My lantern is <b>out\nYour message is kept on this device"));
    Type("And it is cold");  // the field waits for the next sentence
    PressKey("enter");
    Type("Nearly forgotten");
    PressKey("back");
    Seconds(1);
    EXPECT_EQ(TextOf("Message/Line/Text"), "Nearly forgotten");  // the key has only left the field
    PressKey("back");
    Frames(2);
    EXPECT_EQ(sessions, "began ended ");

    const auto conversation = Services::ServiceRecord("support/conversation.jsonl").Read();
    // One message was sent with the button and one with the enter key. The text left in the field
    // must not be sent when the desk closes.
    ASSERT_EQ(conversation.size(), 2u);
    const auto& metadata = conversation[0].at("metadata").as_object();
    EXPECT_EQ(metadata.at("Coin Balance"), kOpening);
    EXPECT_EQ(metadata.at("Level"), 1);
    const std::string tags = boost::json::serialize(metadata.at("hs-tags"));
    // The quotation marks belong to the search, so that level1 is not found inside a longer tag
    // such as level10.
    for (const char* tag : {"lantern quay slots", "level1", "non spender", "new user", "android"})
        EXPECT_NE(tags.find('"' + std::string(tag) + '"'), tags.npos) << tag << " in " << tags;
}

TEST_F(SupportTest, TheSettingsLeadToTheQuestionsAndToTheConversation) {
    Press("SettingsButton");
    Press("SupportButton");
    Press("EmailSettingsButtonPanel/Button");
    WaitForObject("SupportDesk/Questions");
    Seconds(1);
    PressKey("back");
    Press("WriteToUs/Button");  // the key has closed the support desk, but not the settings
    Seconds(1);
    Press("Message");
    Type("Ahoy");
    Press("SendButton");
    Press("SupportDesk/BackButton");
    WaitUntilIdle();
    EXPECT_EQ(Services::ServiceRecord("support/conversation.jsonl").Read().size(), 1u);
}

// An e-mail contains what the support needs, but no secret that gives access to the account.
TEST_F(SupportTest, ALetterTellsOfDeviceAndAccountWithoutTheirSecrets) {
    SlotsUtils::OpenEmailToSupport(EmailType::Settings);
    SlotsUtils::OpenEmailToSupport(EmailType::Debug);
    const auto mails = Services::ServiceRecord("support/mails.jsonl").Read();
    ASSERT_EQ(mails.size(), 2u);
    EXPECT_EQ(mails[0].at("subject"), "Slots Support - General");
    const std::string body(mails[0].at("body").as_string()), debug(mails[1].at("body").as_string());
    EXPECT_TRUE(
        body.starts_with("Let us know how we can make the game more enjoyable:\n\n\n\nLantern Quay Slots "));
    EXPECT_TRUE(debug.starts_with("\n\n\n\nLantern Quay Slots "));
    // Line breaks on both sides make sure that the whole line matches and not just a part of it.
    for (const char* line :
         {"\nAccount: Guest\n", "\nMin Version: 0.1.0\n", "\nLast Ad Played: None\n", "\nFacebookFalse\n"})
        EXPECT_NE(body.find(line), body.npos) << line;

    EXPECT_FALSE(SlotsGlobals::GamesparksSessionID.empty());
    for (const std::string& letter : {body, debug})
        EXPECT_EQ(letter.find(SlotsGlobals::GamesparksSessionID), letter.npos);
    // The space becomes %20, the plus sign %2B and the ampersand %26, while the letters stay. An
    // ampersand left as it is would end the field in a mail address.
    EXPECT_EQ(SendMailCrossPlatform::MyEscapeURL("a b+c&d"), "a%20b%2Bc%26d");
}

TEST_F(SupportTest, SpendersAreToldApart) {
    // The amounts 100.01 and 1000.01 lie just above round sums and must already count for the
    // higher group. 5000 shows that there is no further group up to that amount.
    const std::pair<float, const char*> totals[] = {{0, "non spender"},
                                                    {0.5f, "low spender"},
                                                    {100.01f, "high spender"},
                                                    {1000.01f, "vip"},
                                                    {5000, "vip"}};
    SlotsUtils::hsResponse = std::make_shared<GSHelpshiftResponse>();
    for (const auto& [total, tag] : totals) {
        SlotsUtils::hsResponse->purchaseTotal = total;
        // The metadata are built anew in each round, because the tags have to follow the total
        // that was just set.
        const std::string tags = boost::json::serialize(SupportMetadata().at("hs-tags"));
        EXPECT_NE(tags.find('"' + std::string(tag) + '"'), tags.npos) << total << " in " << tags;
    }
}

TEST_F(SupportTest, WithoutANetworkThereIsNoDesk) {
    class Offline : public Engine::Device {
        Engine::Reachability Network() const override { return Engine::Reachability::kNone; }
    };
    // Has to be in place before the routine starts, as the routine then ends in an error prompt
    // instead of the desk.
    Engine::ReplaceDevice(std::make_unique<Offline>());
    OverlayManager::Instance()->StartRoutine(SlotsUtils::LoadHelpshift());
    WaitForObject("OkayButton");
    Seconds(1);
    EXPECT_FALSE(Overlays::ShowingLoadingIndicator());
    EXPECT_EQ(TextOf("TitleText"), "Cannot Connect To Server (100)");
    // Brings the network back before the button is pressed, since closing the prompt leads to the
    // loading scene.
    Engine::ReplaceDevice(nullptr);
    Press("OkayButton");
    WaitForScene("LoadingView");
}

TEST_F(SupportTest, AMomentIsReadOnce) {
    CachedDateTime cached;
    // The number is the same moment in milliseconds since 1970: 20,664 days and 50,700 seconds,
    // which are 14 hours and 5 minutes.
    const Engine::Instant sale = cached.GetDateTime("2026-07-30T14:05:00Z");
    EXPECT_EQ(sale, DateTimeUtilities::MillisecondsToDateTime(1'785'420'300'000));
    // This text is no date, yet it yields a moment. Five seconds later the same text must give the
    // same moment, so the first result was kept. Another text without a date is not covered by
    // that and gives a later one.
    const Engine::Instant first = cached.GetDateTime("soon");
    Seconds(5);
    EXPECT_EQ(cached.GetDateTime("soon"), first);
    EXPECT_GT(cached.GetDateTime(""), first);
}

}  // namespace
}  // namespace Slots
