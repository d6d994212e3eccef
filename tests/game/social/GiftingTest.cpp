/*
 * Plays the gifts window after a login through Facebook: collecting, sending and inviting. Friends
 * send their gifts straight through the backend with As, and the tests then compare the player's
 * coins with the configured amounts. A test has to call LogIn before it prepares a fault for the
 * gifts, because the login opens that window itself and would use the fault up. The pages for
 * sending and inviting are checked by the counts of the picker, which follow the text in the
 * search field.
 */
#include "engine/ui/Button.h"
#include "game/social/gifting/FriendPickerController.h"
#include "game/social/gifting/GiftingOverlay.h"
#include "tests/game/social/QuayFixture.h"

namespace Slots {
namespace {

class GiftingTest : public QuayFixture {
protected:
    const std::int64_t kGift = Offered("/GiftingConfig/friendGiftCoins"),
                       kOfTheHouse = Offered("/GiftingConfig/houseGiftCoins");
    // The value of FbIds is a string that itself contains a JSON array, hence the escaped
    // quotation marks inside.
    static constexpr const char* kToThePlayer = R"({"FbIds": "[\"100200300\"]"})";

    // After the login the game returns to the gifts by itself.
    static void LogIn() {
        Press("GiftsButton");
        Look("gifts-login");
        Press("LoginPage/LoginButton");
        WaitForScene("LoadingView");
        Press("FacebookSheet/AllowButton");
        WaitUntil(
            [] {
                if (Engine::TheWorld().FindComponent<GiftingOverlay>()) return true;
                WhatGoesOn();
                return false;
            },
            "the gifts are back", 60);
        Look("gifts-first");
        // This closes the gifts again, so the tests start from the lobby and open the window
        // themselves.
        WaitUntilIdle();
    }

    // The component is not tested for null, so the gifts window must be open when this is called.
    static FriendPickerController& Picker() {
        return *Engine::TheWorld().FindComponent<FriendPickerController>();
    }
    static std::size_t Count(FriendsFilterType filter) { return Picker().GetFilteredData(filter).size(); }
};

TEST_F(GiftingTest, EachGiftIsPaidOnceAndNoMoreThanTheDayAllows) {
    StartAgainWith({{"property_sets/GameConfig.json", [](auto& config) {
                         config["GiftingConfig"].as_object()["friendGiftsCollectLimit"] = 2;
                     }}});
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    LogIn();
    // Six gifts are sent but four arrive: the second one of jonas adds nothing, and hugo is not a
    // friend.
    for (const char* sender : {"jonas", "jonas", "wanda", "mira", "otto", "hugo"})
        As(sender, "SendGiftData", kToThePlayer);
    const auto before = Coins();

    Press("GiftsButton");
    Look("gifts-collect");
    const auto gifts = Engine::TheWorld().FindComponent<GiftingOverlay>()->Gifts->gifts;
    ASSERT_EQ(gifts.size(), 4u) << "one from each friend";
    // A gift can be collected only by the one it was sent to, even if another player knows its id.
    EXPECT_EQ(As("wanda", "CollectGiftData", R"({"GiftRecordId": ")" + gifts[0]->id + "\"}")
                  .at("result")
                  .at("success"),
              false);
    // The limit allows two of the four gifts from friends, and the gift of the house comes on top:
    // 2 + 1 = 3.
    EXPECT_EQ(TextOf("CollectTab/Bubble"), "3");

    Do("service CollectGiftData refuse");
    Press("Jonas Keel");
    Press("ErrorPrompt/OkayButton");
    // The answer takes 2 seconds. Meanwhile the window is told to close and the same gift is
    // tapped once more, yet it may be paid only once.
    Do("service CollectGiftData late 2");
    Press("Jonas Keel");
    PressKey("back");
    TapAtOnce("Jonas Keel");
    Seconds(3);
    EXPECT_EQ(Coins(), before + kGift);
    Press("Wanda Tide");
    Seconds(1);
    EXPECT_FALSE(WaitForObject("Otto Capstan").Get<Engine::Button>()->Interactable()) << "until tomorrow";
    Press("HouseGiftTile");
    Look("gifts-collected");
    WaitUntilIdle();
    // Jonas and Wanda make up the two gifts of the day. The gift of the house does not count
    // towards the limit.
    EXPECT_EQ(Coins(), before + 2 * kGift + kOfTheHouse);
    Press("GiftsButton");
    Look("gifts-of-tomorrow");
    WaitUntilIdle();

    // The same record is asked for twice by the same player, and only the first request may
    // succeed.
    for (const bool isFirst : {true, false})
        EXPECT_EQ(As("nell", "CollectGiftData", R"({"GiftRecordId": "vavur"})").at("result").at("success"),
                  isFirst);
}

// Gifts of strangers are dropped. What is opened in one window is gone from the other.
TEST_F(GiftingTest, TheInboxHasTheSameGifts) {
    LogIn();
    for (const char* sender : {"jonas", "jonas", "wanda", "hugo"}) As(sender, "SendGiftData", kToThePlayer);
    const auto before = Coins();
    for (const char* step : {"press InboxButton", "press GiftsTab", "press Jonas Keel/CollectButton",
                             "seconds 2", "key back", "wait idle"})
        Do(step);
    EXPECT_EQ(Coins(), before + kGift);
    EXPECT_EQ(TextOf("GiftsButton/Bubble"), "2") << "Wanda's and the house's";

    Press("GiftsButton");
    Seconds(2);
    const auto gifts = Engine::TheWorld().FindComponent<GiftingOverlay>()->Gifts->gifts;
    // The gift of jonas was collected in the inbox, so Wanda's alone is left. The gift of the
    // house is not part of this list.
    ASSERT_EQ(gifts.size(), 1u);
    for (const char* step :
         {"press Wanda Tide", "seconds 3", "key back", "wait idle", "press InboxButton", "press GiftsTab"})
        Do(step);
    EXPECT_EQ(Coins(), before + 2 * kGift);
    WaitForObject("EmptyNotice");
}

TEST_F(GiftingTest, AGiftWhoseAnswerCannotBeReadIsAskedForAgain) {
    LogIn();
    As("jonas", "SendGiftData", kToThePlayer);
    const std::int64_t before = Coins();
    Press("GiftsButton");
    Seconds(2);
    // The gift is booked but the answer is unreadable. Asking again must neither show an error nor
    // pay a second time.
    Do("service CollectGiftData broken");
    Press("Jonas Keel");
    Seconds(3);
    EXPECT_EQ(DriverSteps::State().at("dialogs").as_array().size(), 1u) << "the list alone, and no failure";
    WaitUntilIdle();
    EXPECT_EQ(Coins(), before + kGift);
}

TEST_F(GiftingTest, WhoHasHadAGiftOrAnInvitationLeavesTheList) {
    LogIn();
    Do("service GetGiftingData late 2");
    Press("GiftsButton");
    Press("SendGiftTab");  // before the list of the page has arrived
    Seconds(3);
    // All 12 friends are selected from the start, although the tab was opened before their data
    // had come.
    EXPECT_EQ(Count(FriendsFilterType::Selected), 12u);
    Look("gifts-send");
    // Finds "Wanda Tide", but no name that has "ti" only inside a word.
    Write("SearchFriendsInputField", "ti");
    EXPECT_EQ(Count(FriendsFilterType::All), 1u);
    EXPECT_EQ(Count(FriendsFilterType::Selected), 0u);
    const auto giftsOf = [](const char* friendly) {
        return As(friendly, "GetGiftingData", "{}").at("giftData").at("gifts").as_array().size();
    };
    // The gifts are counted before and after sending, so the test does not depend on how many each
    // friend already has.
    const auto ofWanda = giftsOf("wanda"), ofJonas = giftsOf("jonas");
    Press("Wanda Tide");
    Press("SendPage/ConfirmButton");
    Seconds(2);
    Look("gifts-request");
    Press("FacebookRequestSheet/AllowButton");
    Press("ClearTextButton");
    // Of the 12 friends only Wanda has left the list. The count for jonas shows that no one
    // outside the search was sent anything.
    EXPECT_EQ(Count(FriendsFilterType::All), 11u);
    EXPECT_EQ(giftsOf("wanda"), ofWanda + 1);
    EXPECT_EQ(giftsOf("jonas"), ofJonas);

    Press("InviteFriendsTab");
    Look("gifts-invite");
    EXPECT_EQ(Count(FriendsFilterType::Selected), 8u);
    Press("InvitePage/ConfirmButton");
    Look("gifts-invitation");
    // Denying the request must leave all eight selected, so that the same button can be tried
    // again.
    Press("FacebookRequestSheet/DenyButton");
    Seconds(1);
    EXPECT_EQ(Count(FriendsFilterType::Selected), 8u) << "nobody was invited";
    Press("InvitePage/ConfirmButton");
    Press("FacebookRequestSheet/AllowButton");
    WaitForObject("InvitePage/EmptiedAllFriends");
    Look("gifts-invited");
    Press("GiftingOverlay/BackButton");
    // The window is opened afresh to show that the invitations are remembered beyond the page that
    // sent them.
    Press("GiftsButton");
    Press("InviteFriendsTab");
    Look("gifts-all-invited");
    EXPECT_EQ(Count(FriendsFilterType::All), 0u);
}

TEST_F(GiftingTest, ShowsAHostileNameAsPlainText) {
    StartWithARogue();
    LogIn();
    As("rogue", "SendGiftData", kToThePlayer);
    Press("GiftsButton");
    Look("gifts-hostile");
    EXPECT_EQ(TimesShownPlainly(kHostileName), 1);
    Press("SendGiftTab");
    // The character "<" is searched for literally, which leaves the rogue's name on the page to be
    // counted.
    Write("SearchFriendsInputField", "<");
    Look("gifts-hostile-picker");
    EXPECT_EQ(TimesShownPlainly(kHostileName), 1);
}

TEST_F(GiftingTest, WithoutItsDataTheDialogSaysSoAndCloses) {
    LogIn();
    Do("service GetGiftingData refuse");
    Press("GiftsButton");
    EXPECT_EQ(TextOf("ErrorPrompt/TitleText"), "Cannot Connect To Server (31)");
    Press("ErrorPrompt/OkayButton");
    Seconds(1);
    // Closing the prompt must take the gifts window with it, since there is nothing to show in it.
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

}  // namespace
}  // namespace Slots
