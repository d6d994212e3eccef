/*
 * Plays the club windows through the game's own controls and also puts requests to the backend in
 * the name of other townsfolk. A "service" step prepares a failure or a delay for a coming request
 * of the given name, so it stands just before the press that sends that request. The helpers of
 * the fixture build the JSON for such requests and read the answers, while the tests compare
 * texts, coins and the stack of overlays. Several tests rely on WaitUntilIdle closing whatever
 * windows are still open.
 */
#include "engine/ui/Dropdown.h"
#include "game/backend/data_retrieval/IPlayerInformation.h"
#include "game/social/clubs/ClubWindow.h"
#include "game/state/player/Credit.h"
#include "game/state/social/Club.h"
#include "tests/game/social/QuayFixture.h"

namespace Slots {
namespace {

class ClubsTest : public QuayFixture {
protected:
    // Returns the code under error/club, or an empty string if the backend accepted the request.
    // The result is built as a string of its own before the answer it is read from goes away.
    static std::string RefusalOf(const std::string& person, const std::string& event,
                                 const std::string& json) {
        const auto answer = As(person, event, json);
        return answer.contains("error") ? answer.at("error").at("club").as_string().c_str() : "";
    }
    // The parts are joined without escaping, so a quotation mark or a backslash in a name would
    // spoil the JSON.
    static std::string Form(const std::string& name, const std::string& accessibility = "Public",
                            const std::string& emblem = "Emblem_Fish") {
        return R"({"ClubName": ")" + name + R"(", "ClubMotto": "", "Theme": "Casual", "Accessibility": ")" +
               accessibility + R"(", "Emblem": ")" + emblem + R"(", "MinLevel": 1, "InactivityLimit": 7})";
    }
    // The query is the text of a whole JSON object, such as {"query": "early"}, and is inserted as
    // it stands. The search is always made as jonas.
    static boost::json::array Search(const std::string& query) {
        return As("jonas", "SearchClubs", R"({"QueryObject": )" + query + "}").at("clubs").as_array();
    }
    // Takes the first club found for the text; at(0) throws if there is none. The id is serialized
    // together with its quotation marks, so it can be put straight into the new object.
    static std::string Named(const std::string& club) {
        return R"({"ClubId": )" + serialize(Search(R"({"query": ")" + club + "\"}").at(0).at("clubId")) + "}";
    }
    // Returns a player of the backend who has no club and at least this level.
    static std::string Loner(int level) {
        // The candidates are tried in this order, and each one tried collects lobby coins, because
        // that answer carries the player block with currency3, which is compared with the level.
        // Whoever gets no such block is passed over. Asking therefore changes the backend's data
        // for the people tried.
        for (const std::string name :
             {"mateo", "noor", "oona", "pip", "quentin", "rosa", "silas", "thea", "ulla", "vik"}) {
            const auto block = As(name, "CollectLobbyCoins", "{}");
            if (block.contains("player") && block.at("player").at("currency3").to_number<int>() >= level &&
                As(name, "GetClubByMemberId", R"({"MemberId": "town-)" + name + "\"}").at("club").is_null())
                return name;
        }
        throw std::runtime_error("all have a club");
    }
};

TEST_F(ClubsTest, APlayerJoinsAndDonatesAndPaysOnceWhateverBecomesOfTheAnswer) {
    Do("service SearchClubs refuse");
    Press("ClubsButton");
    Press("TryAgainButton");
    Look("club-search");
    // The delay has to be prepared before the first letter is written, so that it falls on the
    // search for "e" and not on the one for the full word.
    Do("service SearchClubs late 3");
    Write("SearchField", "e");
    Type("arly");
    Seconds(5);  // the answer to the search for "e" comes last, and must be ignored
    EXPECT_EQ(TextOf("ClubSearchWindow/NameText"), "The Early Tide");
    Press("The Early Tide/JoinButton");
    // Declining must leave the club open for joining, so the same button is pressed again.
    Press("DecisionControllerOverlay/NoButton");
    Press("The Early Tide/JoinButton");
    Look("club-join");
    Press("DecisionControllerOverlay/YesButton");
    EXPECT_EQ(TextOf("ClubViewWindow/TitleText"), "The Early Tide");
    EXPECT_EQ(TextOf("CountText"), "Crew: 8 of 10");

    const auto before = Coins();
    Press("DonateButton");
    Look("club-donation");
    // The refused donation must cost nothing, and the window must still allow another try with the
    // same button.
    Do("service PostClubDonation refuse");
    Press("GiveButton");
    Press("ErrorPrompt/OkayButton");
    EXPECT_EQ(Coins(), before);
    Press("GiveButton");
    Look("club-view");
    EXPECT_EQ(Coins(), before - 1000);
    // Each donation of 1000 coins adds 10 points here: 310 becomes 320, and the next two lead to
    // 330 and 340.
    EXPECT_EQ(TextOf("Rank/ExperienceText"), "320 / 500 XP");

    Press("DonateButton");
    // The donation is booked although its answer never arrives. The long wait gives the window
    // time to give up waiting and learn the new state.
    Do("service PostClubDonation silent");
    Press("GiveButton");
    Seconds(35);
    EXPECT_EQ(TextOf("Rank/ExperienceText"), "330 / 500 XP") << "the window has heard of it";

    Press("DonateButton");
    Do("service PostClubDonation broken");
    Press("GiveButton");
    Seconds(2);
    EXPECT_EQ(TextOf("Rank/ExperienceText"), "340 / 500 XP");
    WaitUntilIdle();
    // Three donations went through and one was refused, so exactly 3000 coins are gone. A donation
    // repeated after the lost or unreadable answer would show up here as a further 1000.
    EXPECT_EQ(Coins(), before - 3000);

    Press("ClubsButton");
    Press("LeaveButton");
    Look("club-leave");
    Press("DecisionControllerOverlay/YesButton");
    Seconds(2);
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
    // After leaving, the same button has to lead to the search again and not to the view of the
    // former club.
    Press("ClubsButton");
    WaitForObject("ClubSearchWindow");
}

TEST_F(ClubsTest, AnApplicationIsAnsweredOnTheOwnersNextVisit) {
    Press("ClubsButton");
    Write("SearchField", "salt");
    Press("Salt and Anchor/ApplyButton");
    Press("DecisionControllerOverlay/YesButton");
    EXPECT_EQ(TextOf("ErrorPrompt/TitleText"), "Application Sent");
    WaitUntilIdle();
    // The owner's answer comes during the pause. The button then opens the club itself, where it
    // opened the search before.
    Do("pause 400");
    WaitUntilIdle();
    Press("ClubsButton");
    EXPECT_EQ(TextOf("ClubViewWindow/TitleText"), "Salt and Anchor");
}

TEST_F(ClubsTest, TheClubThatHasAdmittedThePlayerComesAfterTheRefusalOfAnother) {
    Press("ClubsButton");
    Write("SearchField", "salt");
    Press("Salt and Anchor/ApplyButton");
    Press("DecisionControllerOverlay/YesButton");
    Press("ErrorPrompt/OkayButton");
    // The search window stays open during the pause, so it still offers to apply although the
    // player has been admitted meanwhile. The second application is therefore refused.
    Do("pause 400");
    Press("Salt and Anchor/ApplyButton");
    Press("DecisionControllerOverlay/YesButton");
    EXPECT_EQ(TextOf("ErrorPrompt/DescriptionText"), "You're already in a club.");
    Seconds(2);
    // While the prompt waits for its answer just one overlay may be on the stack. The view of the
    // club is on show once the prompt is closed.
    EXPECT_EQ(OverlayManager::Instance()->OverlayStack().size(), 1u);
    Press("ErrorPrompt/OkayButton");
    EXPECT_EQ(TextOf("ClubViewWindow/TitleText"), "Salt and Anchor");
}

TEST_F(ClubsTest, FoundingTellsARefusalAndThenCostsItsPrice) {
    // The price is changed to 700 in the configuration, which needs a new start. The coins are
    // read only after that start has settled.
    StartAgainWith({{"property_sets/GameConfig.json",
                     [](auto& config) { config["ClubSettings"].as_object()["coinCost"] = 700; }}});
    WaitForScene("Lobby HUD");
    WaitUntilIdle();
    const auto before = Coins();
    Press("ClubsButton");
    Press("FoundButton");
    // The existing club is written "Herring Gang", so names that differ only in upper and lower
    // case count as the same.
    Write("NameField", "herring gang");
    Write("MottoField", "Wide waters, warm hearts, and a wager on the way back home!!");
    Press("Emblem_Lantern");
    Look("club-creation");
    Press("CreateButton");
    EXPECT_EQ(TextOf("ErrorPrompt/DescriptionText"), "There is already a club of this name.");
    Press("ErrorPrompt/OkayButton");
    Write("NameField", " WWWWWWW");
    Do("service CheckNewClub late 0.3");
    // The answer is due after 0.3 seconds, and the key is pressed six frames after the tap, so the
    // request is still out when the form begins to leave.
    TapAtOnce("CreateButton");
    Frames(6);
    Do("key back");  // the answer comes while the form leaves, and nobody is asked to pay any more
    Seconds(2);
    EXPECT_EQ(OverlayManager::Instance()->TopOverlay()->Host().Name(), "ClubSearchWindow");
    Press("FoundButton");
    Write("NameField", " WWWWWWW");
    Press("CreateButton");
    Look("club-confirmation");
    Press("ConfirmButton");
    WaitForObject("ClubViewWindow");
    Look("club-own");
    EXPECT_EQ(TextOf("CountText"), "Crew: 1 of 10");
    // Only the confirmed founding is paid for. The refused name and the form that was left cost
    // nothing.
    EXPECT_EQ(Coins(), before - 700);
    EXPECT_EQ(OverlayManager::Instance()->OverlayStack().size(), 1u);
}

TEST_F(ClubsTest, WaitingClosesAListThatHasDroppedDownAndThenItsWindows) {
    for (const char* control : {"ClubsButton", "FoundButton", "ThemeDropdown"}) Press(control);
    // No window is closed by hand here. The wait itself has to deal with the open list first and
    // then with both windows.
    WaitUntilIdle();
    EXPECT_FALSE(OverlayManager::Instance()->ShowingOverlay());
}

TEST_F(ClubsTest, TheBackKeyClosesAListBeforeItsWindow) {
    for (const char* control : {"ClubsButton", "FoundButton", "ThemeDropdown"}) Press(control);
    // The reference is valid only as long as the creation window exists, so the list is asked for
    // the last time before the second press of the key.
    const auto& list = *WaitForObject("ThemeDropdown").Get<Engine::Dropdown>();
    ASSERT_TRUE(list.IsOpen());
    Do("key back");
    Seconds(1);
    EXPECT_FALSE(list.IsOpen());
    EXPECT_EQ(OverlayManager::Instance()->TopOverlay()->Host().Name(), "ClubCreationWindow");
    Do("key back");
    Seconds(1);
    EXPECT_EQ(OverlayManager::Instance()->TopOverlay()->Host().Name(), "ClubSearchWindow");
}

TEST_F(ClubsTest, WhoLogsInDoesNotInheritTheClubOfThePlayerBefore) {
    TheClubPlayer().JoinedClub(Search("{}").at(0).at("clubId").as_string().c_str());
    WaitUntilIdle();
    // Without this check the test would also pass if the club had never been loaded, and would
    // prove nothing about the new login.
    ASSERT_TRUE(TheClubPlayer().ClubInformation());
    TheClubPlayer().Initialize({});
    WaitUntilIdle();
    Press("ClubsButton");
    WaitForObject("ClubSearchWindow");
}

TEST_F(ClubsTest, ShowsAHostileNameAsPlainText) {
    // The rogue must be among the townsfolk before anything can be asked in its name. Its donation
    // makes it the most valuable member, which gives the name a second place in the window.
    StartWithARogue();
    As("rogue", "JoinClub", Named("early"));
    As("rogue", "PostClubDonation", R"({"CoinAmount": 1000})");
    Press("ClubsButton");
    Write("SearchField", "early");
    Press("The Early Tide/JoinButton");
    Press("DecisionControllerOverlay/YesButton");
    Look("club-hostile");
    EXPECT_EQ(TimesShownPlainly(kHostileName), 2);  // among the members, and as the most valuable one
}

TEST_F(ClubsTest, TheBackendRefusesWhoHasNoRight) {
    const std::string loner = Loner(15);
    // The order matters, as all cases work on the same backend. The first donation of mira takes
    // the coins that the second lacks, and the application to "salt" is the reason why the one to
    // "herring" is refused. An empty code means that the request is accepted.
    const std::tuple<std::string, const char*, std::string, const char*> cases[] = {
        {"jonas", "CreateClub", Form("Second Home"), "ALREADY_MEMBER"},
        {"jonas", "JoinClub", Named("herring"), "ALREADY_MEMBER"},
        {"jonas", "PostClubDonation", R"({"CoinAmount": -1000})", "BAD_AMOUNT"},
        {"mira", "PostClubDonation", R"({"CoinAmount": 25000})", ""},
        {"mira", "PostClubDonation", R"({"CoinAmount": 25000})", "TOO_FEW_COINS"},
        {loner, "PostClubDonation", R"({"CoinAmount": 1000})", "NO_MEMBER"},
        {loner, "JoinClub", Named("salt"), "NOT_PUBLIC"},
        {loner, "JoinClub", R"({"ClubId": "../club-1"})", "UNKNOWN"},
        {loner, "CreateClub", Form("<b>Bold</b>"), "BAD_NAME"},
        {loner, "CreateClub", Form("海の家"), "BAD_NAME"},
        {loner, "CreateClub", Form("Fine Name", "Public", "../coin"), "BAD_OPTION"},
        {loner, "PostClubApplication", Named("salt"), ""},
        {loner, "PostClubApplication", Named("herring"), "ALREADY_APPLIED"},
        {loner, "CreateClub", Form("Secret Cove", "Hidden"), ""},
    };
    for (const auto& [person, event, json, refusal] : cases)
        EXPECT_EQ(RefusalOf(person, event, json), refusal) << json;

    // It had 310 points, the donation brought 325, and a level takes 500.
    EXPECT_EQ(Search(R"({"query": "early"})").at(0).at("clubLevel"), 1);
    // The hidden club was founded by the last case, yet the search does not find it, and jonas is
    // not told that the loner belongs to it.
    EXPECT_TRUE(Search(R"({"query": "secret"})").empty());
    EXPECT_TRUE(
        As("jonas", "GetClubByMemberId", R"({"MemberId": "town-)" + loner + "\"}").at("club").is_null());
    // The percent sign is searched for as a plain character; as a wildcard it would match every
    // club.
    EXPECT_TRUE(Search(R"({"query": "%"})").empty());
    EXPECT_EQ(Search(R"({"order": 1, "limit": 1})").at(0).at("name"), "The Compass Circle");
    EXPECT_EQ(Search(R"({"order": -1, "limit": 1})").at(0).at("name"), "Herring Gang");
    EXPECT_EQ(Search(R"({"accessibility": "Private", "skip": 1})").size(), 1u);
}

}  // namespace
}  // namespace Slots
