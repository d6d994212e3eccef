/*
 * Tests a simulated town around one player: friends, mail, gifts, clubs, names and the deletion of
 * accounts. A test sends events to a local backend, as the logged-in player with AskEvent or as
 * one of the town's people with As, and judges by the answers. Days or a whole year pass at once,
 * by moving the held clock. Some tests stop the backend, change or read its files and start it
 * again, to tell what is stored from what is only in memory. Live does without the backend and
 * drives a Town on a book of its own.
 */
#include <gmock/gmock.h>

#include <unistd.h>

#include "services/backend/friends/Names.h"
#include "services/backend/town/Town.h"
#include "services/data_protection/DataCopy.h"
#include "tests/services/backend/LocalGame.h"
#include "tests/support/ChangedContent.h"

namespace Services {
namespace {

using boost::json::object;

// Gifts of Facebook friends, as older books keep them.
struct FirstGift {
    std::string id, sender;
    Seconds sent = 0;
};
// Boost.Describe knows only the members listed here, so a field added to the struct has to be
// added to this list as well.
BOOST_DESCRIBE_STRUCT(FirstGift, (), (id, sender, sent))
struct FirstGiftBox {
    std::vector<FirstGift> gifts;
    std::int64_t received = 0;
};
BOOST_DESCRIBE_STRUCT(FirstGiftBox, (), (gifts, received))
constexpr Personal<FirstGiftBox> kFirstGiftBox{"facebook gifts"};

class TownTest : public testing::Test, protected LocalGame {
protected:
    // 25 July 2026, 17:20 UTC. Live counts its moments from here, so moment 0 is the first CatchUp
    // of a new book.
    static constexpr Seconds kFounding = 1'785'000'000;

    // The process id keeps test programs that run side by side apart. Leftovers under the same id
    // must go before Start, or the player wouldn't be new.
    TownTest()
        : LocalGame(std::filesystem::path(testing::TempDir()) / ("town-" + std::to_string(::getpid()))) {
        std::filesystem::remove_all(_folder);
        Start();
        LogIn();
    }
    ~TownTest() override {
        Stop();
        std::filesystem::remove_all(_folder);
    }

    // HoldClock takes an absolute moment, so the step is added to Now: Pass(4 * kDay) and then
    // Pass(365 * kDay) end on day 369.
    static void Pass(Seconds time) { Engine::HoldClock(Engine::Now() + std::chrono::seconds(time)); }
    GSData As(const char* name, const char* event, const object& attributes = {}) {
        return _backend->AskAs(name, event, boost::json::serialize(attributes));
    }
    // Asks anew on each call and keeps the inbox's order, which tests rely on when they take
    // at(0).
    std::vector<GSData> Messages(std::string_view type) {
        auto messages = *AskEvent("GetInboxMessages").GetGSData("result").GetGSDataList("messages");
        std::erase_if(messages,
                      [&](const GSData& message) { return message.GetString("messageType") != type; });
        return messages;
    }
    std::ptrdiff_t TimesAnnounced(const std::string& header) {
        return std::ranges::count(Messages("ANNOUNCEMENT"), header,
                                  [](const GSData& message) { return message.GetString("headerText"); });
    }
    std::vector<std::string> FriendIds(const std::string& player) {
        std::vector<std::string> ids;
        const auto info = AskEvent("GetFriendsInfo", {{"PlayerId", player}}).GetGSData("FriendsInfo");
        const auto friends = *info.GetGSDataList("friendsList");
        for (const auto& one : friends) ids.push_back(*one.GetString("playerId"));
        return ids;
    }
    // Answers as the player. The sender must have asked before; a new player's inbox starts with
    // two requests.
    void Accept(const char* sender) {
        AskEvent("ResolveFriendRequest",
                 {{"RecipientPlayerId", _person}, {"SenderPlayerId", sender}, {"ResolveAction", "accept"}});
    }
    object Update(const std::string& name, const char* avatar = "") const {
        return {{"PlayerProfile",
                 {{"card", {{"playerId", _person}, {"displayName", name}, {"avatarItemTypeId", avatar}}},
                  {"profile", {{"gender", "Female"}, {"ageRange", "25 to 34"}}}}}};
    }

    // Each list of moments is a separate run of the backend, with its own seed. Returns the content of the
    // book afterwards.
    std::vector<std::string> Live(const char* name, const std::vector<std::vector<Seconds>>& runs) {
        const Offers offers(_offers, "content/machines");
        std::uint64_t seed = 7;
        for (const auto& moments : runs) {
            // Book, accounts and town are built anew for each run, so a later run knows only what
            // the file holds. The seed rises from 7: three runs have 7, 8 and 9, and a result that
            // hung on the seed would differ from that of a single run.
            PlayerBook book(_folder / name);
            Accounts accounts(book, offers, _mint, {}, {});
            Town town(book, offers, accounts, seed++);
            for (const Seconds moment : moments) town.CatchUp(kFounding + moment);
        }
        Database book(_folder / name);
        auto rows = book.Prepare(
            "SELECT id || ' ' || coins || ' ' || experience || ' ' || level || ' ' || league_points || "
            "details FROM player "
            "UNION SELECT player || name || state FROM machine UNION SELECT shelf || name || value FROM "
            "record");
        std::vector<std::string> all;
        while (rows.Next()) all.emplace_back(rows.Text(0));
        return all;
    }
};

// The town must not care how often it catches up, nor about restarts in between. Both books end an
// hour short of seven days, one after two steps, the other after 51 in three runs.
TEST_F(TownTest, AWeekInOneStepEndsLikeAWeekInMany) {
    std::vector<std::vector<Seconds>> runs(3);
    // A step is 12034 seconds. Dividing by three days picks the run: moment 252714 goes into run
    // 0, the next one, 264748, into run 1. The bound of 6 days and 22 hours keeps the index below
    // 3 and the moment pushed afterwards the latest.
    for (Seconds moment = 0; moment < 6 * kDay + 22 * kHour; moment += 3 * kHour + 1234)
        runs[std::size_t(moment / (3 * kDay))].push_back(moment);
    runs.back().push_back(7 * kDay - kHour);
    const auto once = Live("once.db", {{0, 7 * kDay - kHour}}), often = Live("often.db", runs);
    // A failure shows the first differing row instead of two whole books. If one book is merely
    // longer, its extra row meets an empty string.
    const auto [one, other] = std::ranges::mismatch(once, often);
    EXPECT_EQ(one == once.end() ? "" : *one, other == often.end() ? "" : *other);
    // Two books of an idle town would be equal as well, so the week must have added rows to those
    // of the founding.
    EXPECT_GT(once.size(), Live("new.db", {{0}}).size()) << "nothing has happened";
}

// After 400 days the spins must still fit a single week: the bounds come to 35 and 2520.
TEST_F(TownTest, PlaysOnlyTheLastWeekOfALongAbsence) {
    const auto spinsOfJonas = [&] {
        const auto lines = *AskEvent("GetPlayerProfile", {{"PlayerId", "town-jonas"}})
                                .GetGSData("playerProfile")
                                .GetGSDataList("statistics");
        EXPECT_EQ(lines[0].GetString("value"), "this device");
        return *lines[1].GetLong("value");
    };
    Pass(400 * kDay);
    EXPECT_THAT(spinsOfJonas(), testing::AllOf(testing::Ge(7 * 5), testing::Le(7 * 6 * 60)));
    EXPECT_EQ(TimesAnnounced("Welcome to Lantern Quay!"), 0) << "mail is kept for a week";
}

// The second round lands a year after the first and must count 1 again, not 2, as last year's
// letter is long gone. The second look shows that asking doesn't deliver the news again.
TEST_F(TownTest, NewsComesOnItsDayOnceAndAgainTheNextYear) {
    const std::string news = "The kraken was seen";  // on the 29th of July, four days from now
    EXPECT_EQ(TimesAnnounced(news), 0);
    for (const Seconds time : {4 * kDay, 365 * kDay}) {
        Pass(time);
        for (int look = 0; look < 2; ++look) EXPECT_EQ(TimesAnnounced(news), 1);
    }
}

TEST_F(TownTest, WhatWasShownCountsAsSeen) {
    // The answer carries the state from before its own marking: the first call still reports four
    // unseen messages, and the next one none.
    const auto unseen = [&](const char* shown) {
        const auto inbox = AskEvent("GetInboxMessages", {{"MarkAsSeen", shown}}).GetGSData("result");
        return std::ranges::count_if(*inbox.GetGSDataList("messages"), [](const GSData& message) {
            return message.GetBoolean("hasBeenSeen") == false;
        });
    };
    EXPECT_EQ(unseen("GIFT"), 4);
    EXPECT_EQ(unseen("DEFAULT"), 0);
    // After a restart the marks can only come from the stored book.
    Stop();
    Start();
    LogIn();
    EXPECT_EQ(unseen(""), 0);
}

TEST_F(TownTest, MailOfTheHighestLeagueHasItsLook) {
    for (const char* person : {"anselm", "pip"})
        As(person, "SendFriendRequest",
           {{"SenderPlayerId", "town-" + std::string(person)}, {"RecipientPlayerId", _person}});
    const auto requests = Messages("FRIENDREQUEST");
    EXPECT_EQ(requests.at(0).GetString("displayType"), "DEFAULT");
    EXPECT_EQ(requests.at(1).GetString("displayType"), "VIP");
}

// The level is set straight in the stored book, so no rise in level happens while the backend
// runs. The portrait must come without one.
TEST_F(TownTest, MachinesBringTheirPortraitsHoweverTheyOpened) {
    Stop();
    {
        PlayerBook book(_folder / "accounts.db");
        book.FindPlayer(_person)->balances.level = 5;
        book.Keep("", "");
    }
    Start();
    LogIn();
    const auto inventory =
        AskEvent("GetPlayerInventory", {{"MarkAsSeen", "False"}, {"TypeFilter", "avatar"}});
    EXPECT_THAT(inventory.Json(), testing::HasSubstr("ProfileImg_PearlDiver"));
}

// The founder gives nothing for five weeks, far beyond the club's limit of seven days, yet stays
// first in the list. The other club changes its crew, but keeps its founder too.
TEST_F(TownTest, APrivateClubGetsItsCrewAndItsFounderStaysAsLongAsHeLikes) {
    const auto clubOf = [&](const std::string& person) {
        return AskEvent("GetClubByMemberId", {{"MemberId", person}}).GetGSData("club");
    };
    const auto crewOf = [&](const std::string& person) {
        std::vector<std::string> ids;
        const auto members = *clubOf(person).GetGSDataList("members");
        for (const auto& member : members) ids.push_back(*member.GetString("playerId"));
        return ids;
    };
    AskEvent("CreateClub", {{"ClubName", "Closed Circle"},
                            {"ClubMotto", ""},
                            {"Theme", "Casual"},
                            {"Accessibility", "Private"},
                            {"Emblem", "Emblem_Fish"},
                            {"MinLevel", 1},
                            {"InactivityLimit", 7}});
    const auto firstCrew = crewOf("town-jonas");
    std::string told;
    for (int week = 0; week < 5; ++week) {
        Pass(7 * kDay);
        AskEvent("EnterLobby");
        EXPECT_LE(TimesAnnounced("New on board"), 1) << "one letter, however many came";
        // Collected week by week, because mail is gone after seven days; in the end the text must
        // name all members but the player.
        for (const auto& message : Messages("ANNOUNCEMENT")) told += *message.GetString("bodyText");
    }
    const auto crew = crewOf(_person);
    EXPECT_GE(crew.size(), 3u);
    EXPECT_EQ(crew[0], _person) << "the player has given nothing for weeks";
    const auto members = *clubOf(_person).GetGSDataList("members");
    for (const auto& member : members)
        if (member.GetString("playerId") != _person)
            EXPECT_THAT(told, testing::HasSubstr(*member.GetString("displayName")));
    EXPECT_NE(crewOf("town-jonas"), firstCrew) << "who gives nothing has to leave";
    EXPECT_EQ(crewOf("town-jonas")[0], "town-jonas");

    AskEvent("LeaveClub");
    EXPECT_FALSE(clubOf(_person));
    EXPECT_EQ(crewOf(crew[1])[0], crew[1]) << "the club goes on";
}

// Follows the club's name to where it gets written: the list of clubs, a letter to a newcomer and
// the files on disk. The club must outlast its founder's account under another name.
TEST_F(TownTest, AClubOutlivesItsFounderWithoutTheWordsThatHeWrote) {
    const auto clubs = [&] {
        std::map<std::string, std::string> names;
        const auto found = *AskEvent("SearchClubs", {{"QueryObject", object{}}}).GetGSDataList("clubs");
        for (const auto& club : found) names[*club.GetString("clubId")] = *club.GetString("name");
        return names;
    };
    const auto before = clubs();
    const std::string id = *AskEvent("CreateClub", {{"ClubName", "Okapi Circle"},
                                                    {"ClubMotto", "Okapi was here"},
                                                    {"Theme", "Casual"},
                                                    {"Accessibility", "Private"},
                                                    {"Emblem", "Emblem_Fish"},
                                                    {"MinLevel", 1},
                                                    {"InactivityLimit", 7}})
                                .GetGSData("club")
                                .GetString("clubId");
    // The order matters: Pip has to be in the club before the founder leaves, so that someone
    // remains to write to the next newcomer.
    As("pip", "PostClubApplication", {{"ClubId", id}});
    AskEvent("EnterLobby");
    AskEvent("LeaveClub");  // from now on, Pip writes to those who join
    As("noor", "PostClubApplication", {{"ClubId", id}});
    As("pip", "EnterLobby");
    EXPECT_THAT(As("noor", "GetInboxMessages").Json(), testing::HasSubstr("Okapi Circle"));

    AskEvent("GDPRRequestDelete");
    auto after = clubs();
    // For an unknown id, operator[] makes an empty name, so this fails both when the club is gone
    // and when its name is blank. The other clubs must be unchanged.
    EXPECT_NE(after[id], "");
    after.erase(id);
    EXPECT_EQ(after, before);
    const auto ofNoor = As("noor", "GetClubByMemberId", {{"MemberId", "town-noor"}});
    EXPECT_EQ(ofNoor.GetGSData("club").GetString("clubId"), id);
    Stop();
    // The raw bytes are searched, so text left in unused space of a database counts too. Hence the
    // Stop before it.
    for (const auto& file : std::filesystem::directory_iterator(_folder))
        EXPECT_EQ(Engine::ReadFile(file.path())->find("Okapi"), std::string::npos) << file.path();
    Start();
}

// Five minutes settle all four requests, whether accepted or not. At least two must become
// friendships, and the first of them must hold on the other side too.
TEST_F(TownTest, WhoeverIsAskedAnswersWithinFiveMinutes) {
    for (const char* person : {"town-pip", "town-otto", "town-kit", "town-yara"})
        AskEvent("SendFriendRequest", {{"SenderPlayerId", _person}, {"RecipientPlayerId", person}});
    const auto open = [&] {
        return AskEvent("GetFriendsInfo", {{"PlayerId", _person}})
            .GetGSData("FriendsInfo")
            .GetGSDataList("friendsRequestsOut")
            ->size();
    };
    EXPECT_EQ(open(), 4u);
    Pass(5 * kMinute);
    EXPECT_EQ(open(), 0u);
    ASSERT_GE(FriendIds(_person).size(), 2u);
    EXPECT_THAT(FriendIds(FriendIds(_person)[0]), testing::Contains(_person));
}

// Asking someone who has already asked makes a friendship without an answer. One deletion then
// empties the list of two, so the crossed request was gone already.
TEST_F(TownTest, CrossedRequestsMakeFriendsAndDeletingOneDeclines) {
    ASSERT_EQ(Messages("FRIENDREQUEST").size(), 2u);
    AskEvent("SendFriendRequest", {{"SenderPlayerId", _person}, {"RecipientPlayerId", "town-mira"}});
    AskEvent("DeleteInboxMessage", {{"MessageId", *Messages("FRIENDREQUEST").at(0).GetString("messageId")}});
    EXPECT_THAT(Messages("FRIENDREQUEST"), testing::IsEmpty());
    EXPECT_THAT(FriendIds(_person), testing::ElementsAre("town-mira"));
}

// Four attempts to collect follow one another: finn's, the player's, the same again and the one
// for all gifts. Only the second may pay, so the book ends at kCoins + paid.
TEST_F(TownTest, GiftsGoOnceADayAndPayOnce) {
    const Coins paid = Offered("/GiftingConfig/friendGiftCoins");
    Accept("town-mira");
    const auto send = [&] { return AskEvent("SendInboxGifts").GetGSData("result").GetBoolean("giftsSent"); };
    EXPECT_EQ(send(), true);
    EXPECT_EQ(send(), false);
    EXPECT_EQ(_backend->CoinsInBook(), kCoins) << "the house pays";
    Pass(2 * kDay);
    EXPECT_EQ(send(), true);
    const object gift = {{"MessageId", *Messages("GIFT").at(0).GetString("messageId")}};
    EXPECT_TRUE(As("finn", "CollectInboxGift", gift).ContainsKey("error"));
    EXPECT_EQ(AskEvent("CollectInboxGift", gift).GetGSData("result").GetLong("compoundCoins"), paid);
    EXPECT_TRUE(Ask(Event("CollectInboxGift", gift)).HasErrors());
    EXPECT_TRUE(Ask(Event("CollectAllInboxGifts", {{"PlayerId", _person}})).HasErrors())
        << "without the perk";
    EXPECT_EQ(_backend->CoinsInBook(), kCoins + paid);
}

// Three days of gifts from two friends, with mira sending twice a day, show as two messages.
// Collecting one leaves 1, not 2: that friend's next gift waits for the following day.
TEST_F(TownTest, ADayHasOneGiftFromEachFriend) {
    Accept("town-mira");
    Accept("town-finn");
    const auto waiting = [&] { return Messages("GIFT").size(); };
    for (int day = 0; day < 3; ++day) {
        for (const char* friendly : {"mira", "finn", "mira"}) As(friendly, "SendInboxGifts", {});
        Pass(kDay);
    }
    ASSERT_EQ(waiting(), 2u) << "the older days' gifts wait for their turn";
    AskEvent("CollectInboxGift", {{"MessageId", *Messages("GIFT").at(0).GetString("messageId")}});
    EXPECT_EQ(waiting(), 1u);
    Pass(kDay);
    EXPECT_EQ(waiting(), 2u);
}

// Three gifts in the older form are put into the player's book. The one from seven days ago is
// past the time mail is kept, so two arrive, and the second visit must not bring them again.
TEST_F(TownTest, GiftsOfOlderBooksComeIntoTheInbox) {
    _backend->Errands()("", [&](Errand& errand) {
        const Seconds old = errand.now - 7 * kDay;
        errand.book.Open(_person).Change(kFirstGiftBox) = {
            {{"1", "town-otto", old}, {"2", "town-otto", errand.now}, {"3", "town-jonas", errand.now}}, 3};
        return object();
    });
    Frames(10);
    Stop();
    Start();
    LogIn();
    for (int visit = 0; visit < 2; ++visit) {
        AskEvent("EnterLobby");
        EXPECT_EQ(Messages("GIFT").size(), 2u);
    }
}

TEST_F(TownTest, GiftsPushNoMessageOutOfAFullInbox) {
    Accept("town-mira");
    const auto letters = Messages("READMESSAGE").size();
    for (int gift = 0; gift < 101; ++gift) AskEvent("DebugAllFriendsSendInboxGifts");
    EXPECT_EQ(Messages("READMESSAGE").size(), letters);
    EXPECT_EQ(Messages("FRIENDREQUEST").size(), 1u);
    EXPECT_EQ(Messages("GIFT").size(), 1u);
}

// Mira tries the player's own events, false senders, a repeated request, herself as recipient and
// debug events. Refusals aren't enough: the checks after the loop show that requests and friends
// are as before.
TEST_F(TownTest, NobodyDoesWhatIsAnothers) {
    AskEvent("UpdatePlayerProfile", Update("Marina"));
    const auto request = *Messages("FRIENDREQUEST").at(0).GetString("messageId");
    const auto answer = [](std::string recipient, std::string sender) {
        return object{
            {"RecipientPlayerId", recipient}, {"SenderPlayerId", sender}, {"ResolveAction", "accept"}};
    };
    const object mine = {{"PlayerId", _person}};
    const std::pair<const char*, object> attempts[] = {
        {"GetFriendCode", mine},
        {"GetInboxMessages", mine},
        {"SendInboxGifts", mine},
        {"CollectAllInboxGifts", mine},
        {"GetPlayerInventory", {{"PlayerId", _person}, {"TypeFilter", "ring"}}},
        {"UpdatePlayerProfile", Update("Stolen")},
        {"DeleteInboxMessage", {{"MessageId", request}}},
        {"CollectInboxGift", {{"MessageId", request}}},
        {"ResolveFriendRequest",
         answer(_person, "town-mira")},  // Mira's own request, answered in the player's name
        {"ResolveFriendRequest", answer("town-mira", _person)},  // a request that was never sent
        {"SendFriendRequest", answer("town-pip", _person)},
        {"SendFriendRequest", answer(_person, "town-mira")},  // the same request twice
        {"SendFriendRequest", answer("town-mira", "town-mira")},
        {"SendFriendRequest", answer("' OR 1=1 --", "town-mira")},
        {"DebugMakeFriends", {{"PlayerId", "town-mira"}, {"RecipientPlayerId", _person}}},
        {"DebugAddRandomFriends", {{"PlayerId", "town-mira"}, {"PlayerCount", 99}}},
        {"DebugClearFriends", {}},
        {"DebugAllFriendsSendInboxGifts", {}}};
    for (const auto& [event, attributes] : attempts) {
        const GSData refusal = As("mira", event, attributes).GetGSData("error");
        // An error that has an eventKey doesn't count as a refusal here, nor does an answer
        // without an error.
        EXPECT_TRUE(refusal && !refusal.ContainsKey("eventKey")) << event << " " << attributes;
    }
    EXPECT_EQ(Messages("FRIENDREQUEST").size(), 2u);
    EXPECT_THAT(FriendIds(_person), testing::IsEmpty());
    // Others see the list of friends but not the open requests, and the name in the profile but
    // neither gender nor age range.
    EXPECT_THAT(As("pip", "GetFriendsInfo", mine).GetGSData("FriendsInfo").Keys(),
                testing::ElementsAre("friendsList"));
    EXPECT_THAT(As("pip", "GetPlayerProfile", mine).Json(),
                testing::AllOf(testing::HasSubstr("Marina"),
                               testing::Not(testing::ContainsRegex("Female|25 to 34"))));
    EXPECT_TRUE(Ask(Event("UpdatePlayerProfile", Update("Marina", "ProfileImg_Captain"))).HasErrors())
        << "not owned";
    // Nobody can log in as one of the town's people, even with tokens made out for that id.
    EXPECT_TRUE(Ask(Login("town-mira", TokensOf("town-mira"))).HasErrors());
}

TEST_F(TownTest, RefusesHostileNames) {
    const Offers offers(_offers, "content/machines");
    // The length counts letters, not bytes: "Seventeen letters" has 17 and fails, while the
    // umlauts below are 16 letters in 32 bytes and pass. Without its outer spaces, "ab" is too
    // short. Spaces, dots and capitals don't hide a blocked word.
    for (const char* name :
         {"", "  ab ", "Seventeen letters", "<b>Bold", "Ann{0}", "Two\nlines", "Ann\u202Enna", "A\u200Bnn",
          "\u3164\u3164\u3164", "Ann\xC3", "Ann\xC0\xBC", "Ann\xED\xA0\x80", "A d M i N", "id.iot 7",
          // The fonts lack these letters.
          "海の男", "مريم", "Ann★", "Ann😀"})
        EXPECT_EQ(AcceptedName(name, PlayerNameLength(offers), offers), std::nullopt) << name;
    for (const char* name : {"Ann", "ÄÖÜÄÖÜÄÖÜÄÖÜÄÖÜß", "O'Neil \"Jr\"", "../../etc", "Мария – №1", "Ελένη!"})
        EXPECT_EQ(AcceptedName(" " + std::string(name) + " ", PlayerNameLength(offers), offers), name);
    EXPECT_EQ(Ask(Event("UpdatePlayerProfile", Update("<b>"))).Errors().GetString("error"),
              "Blacklisted name");

    // A device's name that is too long is cut to 16 letters instead of being refused, and a later
    // one doesn't replace it.
    for (const char* device : {"Jörg's very long telephone", "A later one"})
        AskEvent("SetPlayerDisplayName", {{"DisplayName", device}});
    const auto code = AskEvent("GetFriendCode", {{"PlayerId", _person}}).GetString("friendCode").value_or("");
    std::string typed;
    for (const char letter : code) typed += char(std::tolower(letter));
    EXPECT_EQ(As("pip", "GetPlayerProfileCardForFriendCode", {{"FriendCode", typed}})
                  .GetGSData("playerProfileCard")
                  .GetString("displayName"),
              "Jörg's very long");
}

// Keeping a name isn't choosing it: the update passes although such letters are refused in new
// names, and the rest of the profile is saved too. One more star makes it a new name.
TEST_F(TownTest, AnOldNameStaysThatCouldNotBeChosenAnyMore) {
    const std::string old = "海の男★";
    Stop();
    {
        PlayerBook book(_folder / "accounts.db");
        book.FindPlayer(_person)->ChangeDetails().displayName = old;
        book.Keep("", "");
    }
    Start();
    LogIn();
    const auto saved = AskEvent("UpdatePlayerProfile", Update(old)).GetGSData("result");
    EXPECT_EQ(saved.GetGSData("playerProfileCard").GetString("displayName"), old);
    EXPECT_EQ(saved.GetGSData("playerProfile").GetString("gender"), "Female");
    EXPECT_TRUE(Ask(Event("UpdatePlayerProfile", Update(old + "★"))).HasErrors());
}

// The merge keeps the data of _person under the id of other. Mira's friends and mail must then
// name the new id and not the old one, and after the deletion not the new one either.
TEST_F(TownTest, MergingAndForgettingMendBothSides) {
    Accept("town-mira");
    AskEvent("SendInboxGifts");
    const std::string other = NewGuid();
    ASSERT_FALSE(Ask(Login(other, TokensOf(other))).HasErrors());
    LogEventRequest merge("MergeAccountData");
    merge.AddString("ApplicationToken", Token(TokenMint::kApplication, "game"));
    merge.AddString("PersonToken1", Token(TokenMint::kFormerPerson, _person));
    merge.AddString("PersonToken2", Token(TokenMint::kPerson, other));
    ASSERT_FALSE(Ask(merge.AddString("UseDataFrom", _person)).HasErrors());
    const auto ofMira = [&] {
        return As("mira", "GetFriendsInfo", {{"PlayerId", "town-mira"}})
            .GetGSData("FriendsInfo")
            .Members()
            .at("friendsList");
    };
    const auto sendersToMira = [&] { return As("mira", "GetInboxMessages").Json(); };
    for (const auto& known : {boost::json::serialize(ofMira()), sendersToMira()})
        EXPECT_THAT(known,
                    testing::AllOf(testing::HasSubstr(other), testing::Not(testing::HasSubstr(_person))));

    // The copy is asked for by the old id, which must lead to the merged account. Its result is
    // read after a frame, once the errand has run.
    const auto copy = _backend->Errands()("", [this](Errand& errand) -> object {
        return {{"text", CopyOfData(errand, _person)}};
    });
    Frames(1);
    EXPECT_THAT(std::string(copy.Result().at("text").as_string()),
                testing::HasSubstr("Your account's id is " + other));

    LogEventRequest forget("GDPRRequestDelete");
    for (const auto& [name, token] : TokensOf(other)) forget.AddString(name, token.as_string());
    ASSERT_FALSE(Ask(forget).HasErrors());
    EXPECT_THAT(boost::json::serialize(ofMira()) + sendersToMira(), testing::Not(testing::HasSubstr(other)));
}

}  // namespace
}  // namespace Services
