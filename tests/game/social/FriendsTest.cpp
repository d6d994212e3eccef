/*
 * Plays the inbox, the profile, the friends and the lounge by short text steps, and checks what is
 * on show against what the backend has stored. Do runs the steps in order and lets windows move
 * after each press or key, so the delays given to "service" steps are measured against these
 * waits. AskAs and the "as" steps act for other townsfolk, with "$me" standing for the player.
 * Coins also compares the coins on show with the account, so each reading is a check in itself.
 * The derived fixtures start at other levels, or with a test account.
 */
#include <gmock/gmock.h>

#include "engine/input/Input.h"
#include "engine/scene/Content.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "game/backend/data_retrieval/ExternalDataRepository.h"
#include "game/backend/data_retrieval/IInboxAccess.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/core/text/Format.h"
#include "game/state/player/Credit.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/ui/dialogs/Overlay.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "game/ui/widgets/PlayerProfileIcon.h"
#include "tests/support/CutOffTexts.h"
#include "tests/support/GameTest.h"

namespace Slots {
namespace {

using Engine::Driver::TextOf;

class FriendsTest : public GameTest {
protected:
    // Expected sums are worked out from the configured gift, so they stay right when the
    // configuration changes. The member is set after the base class has been constructed.
    const std::int64_t kGift = Offered("/GiftingConfig/friendGiftCoins");

    explicit FriendsTest(int level = 1) : GameTest(level) { Do({"wait scene Lobby HUD", "wait idle"}); }

    // Runs the steps, and after each waits until nothing moves any more.
    static void Do(std::initializer_list<std::string> steps) {
        // The wait of 0.8 seconds follows only steps that begin with "press" or "key". A step such
        // as "service" takes no time of its own, so it can be placed directly before the request
        // it is meant for.
        for (const auto& step : steps) {
            Engine::Driver::Do(step);
            if (step.starts_with("press") || step.starts_with("key")) Engine::Driver::Seconds(0.8);
        }
    }
    // Searches the whole world once and does not wait, which makes it fit for checking that
    // something is absent. Inactive objects do not count. The name may be a path such as "Mira
    // Saltmarsh/RespondButton".
    static bool Shows(const std::string& name) {
        bool isThere = false;
        Engine::TheWorld().Root().ForEach([&](Engine::SceneObject& object) {
            isThere |= object.IsActiveInHierarchy() && Engine::Content::IsCalled(object, name);
        });
        return isThere;
    }
    // Joins the names with single spaces, the top dialog last, for example
    // "PlayerProfileController ErrorPrompt". The string is empty when no dialog is open.
    static std::string Dialogs() {
        std::string names;
        const auto state = DriverSteps::State();
        for (const auto& name : state.at("dialogs").as_array())
            names += (names.empty() ? "" : " ") + std::string(name.as_string());
        return names;
    }
    // Any reading fails the test if the coins differ from the account, even where the caller
    // ignores the result.
    static std::int64_t Coins() {
        const auto state = DriverSteps::State();
        EXPECT_EQ(state.at("coins"), state.at("account"));
        return state.at("coins").to_number<std::int64_t>();
    }
    static void Write(const std::string& field, const std::string& text) {
        Engine::Driver::WaitForObject(field).Get<Engine::InputField>()->SetText(text);
    }
    // Sends only the request. The two become friends when the player accepts it in the inbox, or
    // has asked the same person before.
    static void MakeFriend(const std::string& name) {
        Backend().AskAs(name, "SendFriendRequest",
                        R"({"SenderPlayerId": "town-)" + name + R"(", "RecipientPlayerId": "$me"})");
    }
    // Looks at the top overlay alone, so one must be open.
    static std::vector<std::string> CutOff() {
        return CutOffTexts(OverlayManager::Instance()->TopOverlay()->Host());
    }
};

TEST_F(FriendsTest, ANewFriendSendsCoinsWhichAreBookedOnce) {
    EXPECT_EQ(TextOf("InboxButton/Badge"), "4");
    Do({"press InboxButton", "press Mira Saltmarsh/RespondButton", "press YesButton",
        "press Finn Halyard/RespondButton", "press YesButton", "press BackButton", "pause 259200",
        "wait idle"});
    // Read after the pause and before collecting, so that only the gift is measured and nothing
    // that came in during the absence.
    const auto before = Coins();
    Do({"press InboxButton", "press GiftsTab", "press Mira Saltmarsh/CollectButton"});
    EXPECT_EQ(Coins(), before + kGift);

    Do({"service SendInboxGifts refuse", "press SendGiftsButton", "press OkayButton"});
    EXPECT_EQ(Backend().TimesAsked("SendInboxGifts"), 1) << "closing the prompt sends nothing";
    Do({"press SendGiftsButton"});
    EXPECT_TRUE(Shows("GiftCountdownTimer"));

    EXPECT_FALSE(Shows("Mira Saltmarsh/CollectButton")) << "the gifts of other days are for other days";
    // The collect button and the back button take 0.8 seconds each, so the window is left after
    // about 1.6 seconds and the answer comes at 3. The coins must be booked all the same, and the
    // 8 seconds leave time for it.
    Do({"service CollectInboxGift late 3", "press Finn Halyard/CollectButton", "press BackButton",
        "seconds 8"});
    EXPECT_EQ(Coins(), before + 2 * kGift) << "the window had gone";
}

TEST_F(FriendsTest, RowsGoWhileARequestIsOut) {
    // The first deletion is answered after 6 seconds. The three presses that follow it take about
    // 2.4, so the other rows change while that request is still out, and its late answer must not
    // disturb them.
    Do({"press InboxButton", "service DeleteInboxMessage late 6",
        "press A letter from the harbour master/DeleteButton", "press Welcome to Lantern Quay!/DeleteButton",
        "press Finn Halyard/RespondButton", "press NoButton", "seconds 6"});
    EXPECT_FALSE(Shows("A letter from the harbour master") || Shows("Welcome to Lantern Quay!") ||
                 Shows("Finn Halyard"));
    EXPECT_EQ(ExternalDataRepository::Instance().InboxAccess().UnreadInboxItemCount(), 0) << "all were seen";

    for (const std::string answer : {"NoButton", "YesButton"}) {
        // Two refusals are prepared for each button, so that a second attempt at the same request
        // would be refused as well. Whichever answer was given, the row has to come back with its
        // button.
        Do({"service ResolveFriendRequest refuse", "service ResolveFriendRequest refuse",
            "press Mira Saltmarsh/RespondButton", "press " + answer, "seconds 3"});
        EXPECT_TRUE(Shows("Mira Saltmarsh/RespondButton")) << "she can still be answered";
    }
    // The backend accepts the friendship but its answer is lost. After the wait the row must be
    // gone, as a second answer would have nothing left to resolve.
    Do({"service ResolveFriendRequest silent", "press Mira Saltmarsh/RespondButton", "press YesButton",
        "seconds 35"});
    EXPECT_FALSE(Shows("Mira Saltmarsh/RespondButton")) << "she is a friend, and only the answer was lost";
}

TEST_F(FriendsTest, NoFailureLeavesAWindowWaiting) {
    Do({"service GetInboxMessages refuse", "press InboxButton"});
    EXPECT_EQ(Dialogs(), "InboxOverlayController");
    Do({"press TryAgainButton", "service GetPlayerProfile refuse", "press Mira Saltmarsh/PlayerProfileIcon"});
    EXPECT_EQ(Dialogs(), "InboxOverlayController");
    // This time the profile is opened without a fault, which also shows that the refusal before it
    // left the icon usable.
    Do({"press Mira Saltmarsh/PlayerProfileIcon", "key back"});
    EXPECT_EQ(Dialogs(), "InboxOverlayController") << "the key closes only the top one";

    // The press waits 0.8 seconds before the key is sent, so the profile arrives about 0.15
    // seconds into the closing of the inbox. It must not open over the empty lobby.
    Do({"service GetPlayerProfile late 0.95", "press Mira Saltmarsh/PlayerProfileIcon", "key back"});
    EXPECT_EQ(Dialogs(), "") << "the profile comes while the window leaves";

    Do({"service GetPlayerProfile broken", "press PlayerProfileButton"});
    EXPECT_EQ(Dialogs(), "ErrorPrompt");
    // A list of friends that cannot be loaded must not take the profile away: the page stays, and
    // friends can still be added.
    Do({"press OkayButton", "press PlayerProfileButton", "service GetPlayerProfileCards refuse",
        "press FriendsTab"});
    EXPECT_EQ(Dialogs(), "PlayerProfileController");
    EXPECT_TRUE(Shows("AddFriendButton"));
    // When the cards of friends are refused, the lounge falls back on random players by itself.
    // When the recent players are refused, it offers another try.
    Do({"key back", "service GetPlayerProfileCards refuse", "press LoungeButton"});
    EXPECT_EQ(TextOf("ParentHeader"), "Random Players");
    Do({"key back", "service GetRecentPlayerProfileCards refuse", "press LoungeButton",
        "press TryAgainButton"});
    EXPECT_EQ(TextOf("ParentHeader"), "Random Players");
}

TEST_F(FriendsTest, AnEditCountsOnlyWhenItIsStored) {
    Do({"press PlayerProfileButton", "press EditProfileButton"});
    const std::string first = TextOf("HeaderPlayerName");
    // Looks the button up anew at each call, since the editor is left and opened again in between.
    const auto canSave = [] {
        return Engine::Driver::WaitForObject("SaveButton").Get<Engine::Button>()->Interactable();
    };
    EXPECT_FALSE(canSave());
    // Leaving by the back button drops both the name and the other change, so the editor opens
    // with the stored name and has nothing to save.
    Write("NameField", "Unsaved");
    Do({"press ButtonMale", "press EditProfileBackButton", "press EditProfileButton"});
    EXPECT_EQ(TextOf("NameField"), first);
    EXPECT_FALSE(canSave());

    // A name with a mark in it is refused, and the prompt lies above the editor, so the name can
    // be corrected and saved without starting again.
    Write("NameField", "<size=900%>Hi");
    Do({"press SaveButton"});
    EXPECT_EQ(Dialogs(), "PlayerProfileController ErrorPrompt");
    Do({"press OkayButton"});
    Write("NameField", "Marina");
    Do({"press ProfileImg_Gull/Icon", "press SaveButton"});
    EXPECT_EQ(TextOf("PlayerName"), "Marina");
    // The card is requested as pip, so it shows what the backend has stored for others to see and
    // not what the window remembers.
    const auto card =
        Backend().AskAs("pip", "GetPlayerProfile", R"({"PlayerId": "$me"})").at("playerProfile").at("card");
    EXPECT_EQ(card.at("avatar"), "ProfileImg_Gull");
    EXPECT_EQ(card.at("ring"), "No_Ring") << "none was chosen";
    EXPECT_EQ(Engine::Driver::WaitForObject("PlayerProfileButton/Avatar").Get<Engine::Image>()->Picture(),
              Engine::Picture::Find("ProfileImg_Gull"));

    // The code is copied by holding it down, not by a short press.
    Do({"hold ParentFriendCode 2.2"});
    EXPECT_EQ(TextOf("CopyHint"), "Copied");
}

TEST_F(FriendsTest, FindsAFriendByTheCode) {
    // The code is asked of the backend, as it is not known beforehand.
    const auto code =
        Backend().AskAs("otto", "GetFriendCode", R"({"PlayerId": "town-otto"})").at("friendCode");
    Do({"press PlayerProfileButton", "press FriendsTab"});
    EXPECT_TRUE(Shows("FriendsPage/EmptyNotice"));
    Do({"press AddFriendButton"});
    // An unknown code and the player's own code are both searched for, and neither may offer a
    // profile to view.
    for (const std::string& wrong :
         {std::string("NOBODY"), ExternalDataRepository::Instance().PlayerFriendCode}) {
        Write("CodeField", wrong);
        Do({"press FindButton"});
        EXPECT_FALSE(Shows("ViewButton"));
    }
    Write("CodeField", code.as_string().c_str());
    Do({"press FindButton", "press ViewButton", "press InviteButton", "press OkayButton"});
    EXPECT_FALSE(Shows("InviteButton"));
    // The player has already invited otto, so his request in return makes them friends without any
    // button being pressed. The tab is changed and opened again before the new friend is looked
    // for.
    Do({"as otto SendFriendRequest {\"SenderPlayerId\": \"town-otto\", \"RecipientPlayerId\": \"$me\"}",
        "key back", "press ProfileTab", "press FriendsTab"});
    EXPECT_TRUE(Shows("Otto Capstan"));
    EXPECT_FALSE(Shows("FriendsPage/EmptyNotice"));
}

// The backend does not accept such names from players, so the test writes one into its data.
TEST_F(FriendsTest, ShowsHostileNamesAsPlainTextInEveryWindow) {
    const std::string name = "<size=400>WWWWWW";
    StartAgainWith(
        {{"townsfolk.json", [&](auto& town) {
              town["people"].as_array().push_back({{"id", "rogue"}, {"name", name}, {"visitsADay", 1}});
          }}});
    Do({"wait scene Lobby HUD", "wait idle"});
    MakeFriend("rogue");
    // Checks the top window only, so each window has to be opened just before its check.
    const auto check = [&](const char* window) {
        int shown = 0;
        for (const auto* label :
             OverlayManager::Instance()->TopOverlay()->Host().GetAllInChildren<Engine::Label>())
            if (label->Text().starts_with(name)) {
                ++shown;
                // The name has 16 characters. If the label took the first 10 as a size mark, only
                // the six letters W would be counted.
                EXPECT_GE(label->LetterCount(), int(name.size())) << window << " reads it as a mark";
            }
        // Without this a window that does not show the name at all would pass.
        EXPECT_GT(shown, 0) << window;
        // No text may be cut off except the one with "A letter". An empty list passes as well.
        EXPECT_THAT(CutOff(), testing::Each(testing::HasSubstr("A letter")))
            << window;  // opened, so that the name can be read
    };
    Do({"press InboxButton"});
    check("the inbox");
    Do({"press " + name + "/PlayerProfileIcon"});
    check("the profile");
    Do({"press StatsTab"});
    check("the statistics");
    // The request is accepted before the gift is sent, so that the rogue is a friend by the time
    // the gifts are checked.
    Do({"key back", "press " + name + "/RespondButton", "press YesButton", "as rogue SendInboxGifts",
        "press GiftsTab"});
    check("the gifts");
    Do({"key back", "press LoungeButton"});
    check("the lounge");
    Do({"key back", "press PlayerProfileButton", "press FriendsTab"});
    check("the friends");
}

TEST_F(FriendsTest, AnAvatarIsNeverAPath) {
    auto& icon = *Engine::Driver::WaitForObject("PlayerProfileButton").Get<PlayerProfileIcon>();
    // Empty and unknown names, paths that lead upwards, and addresses with ".." or a query must
    // all end at the default picture.
    for (const char* avatar :
         {"", "../coin", "no such picture", "https://host/../picture", "https://host/me?x=1/picture"}) {
        icon.SetPlayerAvatarIcon(avatar);
        Engine::Driver::Frames(5);
        EXPECT_EQ(icon.Host().Find("Avatar")->Get<Engine::Image>()->Picture(),
                  Engine::Picture::Find("ProfileImg_Default"))
            << avatar;
    }
}

// Holds the flag for as long as the object lives, and puts it back to false even when a test
// fails.
struct WithTestAccount {
    WithTestAccount() { LocalServices::IsTestAccount = true; }
    ~WithTestAccount() { LocalServices::IsTestAccount = false; }
};
// The order of the bases matters. WithTestAccount is constructed first, so the flag is already set
// when FriendsTest starts the game, and it is destroyed last, after the game has ended.
class GiftsInALeagueTest : WithTestAccount, public FriendsTest {
protected:
    GiftsInALeagueTest() : FriendsTest(5) {}
};

TEST_F(GiftsInALeagueTest, ItsPerkCollectsAllAndItsBonusIsPaidAsShown) {
    Do({"press InboxButton", "press Mira Saltmarsh/RespondButton", "press YesButton",
        "press Finn Halyard/RespondButton", "press YesButton", "as mira SendInboxGifts",
        "as finn SendInboxGifts", "press GiftsTab", "press CollectAllLock"});
    EXPECT_EQ(TextOf("PerkText"), "Unlock this button at Bronze League 2 Star");
    // Pressing the lock only explains the perk. Nothing may have been asked of the backend yet.
    EXPECT_EQ(Backend().TimesAsked("CollectAllInboxGifts"), 0);

    GSLeagueUtils::DebugSetPlayerLeague("Silver.2", {});
    Do({"wait idle"});
    Settle();
    Do({"wait idle", "press InboxButton", "press GiftsTab"});
    EXPECT_EQ(TextOf("LeagueBonusText"), "League Bonus (+5%)");
    // Five percent is a twentieth, rounded down by the integer division: a gift of 1010 would
    // become 1060.
    const std::int64_t withBonus = kGift + kGift / 20;
    EXPECT_EQ(TextOf("BonusGiftAmount"), ToText(withBonus, "n0"));
    const auto before = Coins();
    Do({"press CollectAllButton"});
    // Two friends have sent a gift, so the bonus is paid twice. The coins must be there while the
    // prompt is still open, so that they do not depend on its button.
    EXPECT_EQ(Coins(), before + 2 * withBonus) << "before the prompt is answered";
    Do({"press OkayButton"});
    EXPECT_TRUE(Shows("EmptyNotice"));

    Do({"key back", "press PlayerProfileButton"});
    EXPECT_EQ(TextOf("LeagueController/LeagueRank"), "Silver");
}

class ProfileIntroductionTest : public FriendsTest {
protected:
    ProfileIntroductionTest() : FriendsTest(2) {}
};

TEST_F(ProfileIntroductionTest, ComesAtLevelThreeAndGivesTheMachineBack) {
    Do({"press HarbourLights", "wait idle"});
    // The number of spins up to level three is not fixed, so the loop ends at the level or after
    // 300 spins. If the level was not reached, the wait below fails.
    for (int spin = 0; spin < 300 && SlotsGSPlayerState::CurPlayerState->Level < 3; ++spin)
        Do({"wait idle", "press SpinButton"});
    // Either the celebration or the introduction may be on show by now, so both are accepted.
    Engine::Driver::WaitUntil([] { return Dialogs().starts_with("LevelUpScript") || Shows("Tutorial"); },
                              "the level is celebrated", 120);
    Do({"press LevelUpScript/CloseButton", "press Goal", "press NextButton", "press EditButton"});
    EXPECT_TRUE(Shows("ProfileImg_Cat")) << "the editor is open, with the level's portrait";
    Do({"press Panel/BackButton"});
    EXPECT_TRUE(Shows("PlayerProfileButton/Tutorial/RippleEffect"));
    // A spin has to work again after the introduction, and the hint at the profile button must be
    // gone by then.
    Do({"wait idle", "seconds 3", "press SpinButton", "wait idle"});
    EXPECT_FALSE(Shows("PlayerProfileButton/Tutorial"));
    // Called only for its comparison of the coins with the account after all the spins.
    Coins();
}

TEST_F(ProfileIntroductionTest, CanBeLeftAtItsFirstStep) {
    bool isOver = false;
    // Started directly, without playing up to the level. The callback refers to a local variable,
    // so the introduction has to be over before the test returns.
    Overlays::ShowPlayerProfileOverlayTutorial(SlotsGSPlayerState::CurPlayerState, [&] { isOver = true; });
    Do({"wait object Goal", "press Tutorial/CloseButton", "seconds 1"});
    EXPECT_TRUE(isOver);
    EXPECT_EQ(Dialogs(), "");
}

}  // namespace
}  // namespace Slots
