/*
 * Drives the running game by pressing its buttons and moving its clock, and compares what it shows
 * with what the backend has booked. The fixture restarts the game with changed content and leaves
 * it idle in the lobby. From there a test sets a standing or a fault, lets time pass, and presses
 * through the dialogs that follow. The order matters: a fault has to be set before the press that
 * sends the request, and a balance has to be read before WaitUntilIdle, which clears open dialogs
 * and takes their rewards on the way.
 */
#include <gmock/gmock.h>

#include "engine/scene/World.h"
#include "game/backend/events/GSDailyChallengesUtils.h"
#include "game/backend/events/GSLeagueUtils.h"
#include "game/backend/events/GSWeekOfWinsUtils.h"
#include "game/core/text/Format.h"
#include "game/lobby/preview/PreviewWindowController.h"
#include "game/machine_view/big_win/BigWinController.h"
#include "game/retention/challenges/DailyChallengesToastController.h"
#include "game/retention/challenges/DailyChallengesToastManager.h"
#include "game/social/leagues/LeagueLists.h"
#include "game/social/leagues/LeagueWeeklyRewardsOverlay.h"
#include "game/social/leagues/PlayerLeagueCell.h"
#include "game/social/leagues/PlayersLeague.h"
#include "game/state/GameState.h"
#include "game/state/player/SlotsGSPlayerState.h"
#include "game/state/social/LeagueConfig.h"
#include "game/state/social/LeagueRecords.h"
#include "game/state/social/TabType.h"
#include "game/ui/dialogs/OverlayManager.h"
#include "game/ui/dialogs/Overlays.h"
#include "services/backend/leagues/LeagueTable.h"
#include "tests/support/CutOffTexts.h"
#include "tests/support/GameTest.h"

// Plays weeks of leagues, challenges and wins in the real game. Set PICTURES to a folder to keep screenshots.
namespace Slots {
namespace {

using Engine::Driver::Do;
using Engine::Driver::Press;
using Engine::Driver::TextOf;
using Engine::Driver::WaitUntilIdle;
using Services::Fault;

// Holds a static flag for as long as the object lives. The destructor resets it, so the tests that
// run afterwards in the same process do not inherit it.
struct TestAccount {
    TestAccount() { LocalServices::IsTestAccount = true; }
    ~TestAccount() { LocalServices::IsTestAccount = false; }
};

// The order of the bases matters. Bases are constructed from left to right and destroyed in
// reverse, so the flag of TestAccount is already set when GameTest is constructed and is still set
// while GameTest is destroyed.
class LeagueWeeksTest : TestAccount, public GameTest {
protected:
    explicit LeagueWeeksTest(int level = 5) : GameTest(level) {
        // So that no daily wheel interrupts the days, and all of them have the same challenges.
        StartAgainWith(
            {{"property_sets/GameConfig.json",
              [](auto& config) { config["DailySpinConfiguration"].as_object()["enabled"] = false; }},
             {"challenges.json", [](auto& challenges) {
                  // Keeps the first entry of each group and drops the rest, so a test can look up
                  // its goal at a fixed path such as /groups/0/0/goals/0.
                  for (auto& group : challenges["groups"].as_array()) group.as_array().resize(1);
              }}});
        // The restart begins from the start of the game, so the lobby has to be awaited here. Many
        // tests press a lobby button as their first step.
        Engine::Driver::WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }

    // Needs to be in a machine. The wallet is compared after every single spin, so a difference is
    // reported at the spin that caused it and not at the end of the test. Zero times does nothing.
    static void Spin(int times = 1) {
        while (times-- > 0) {
            Press("SpinButton");
            WaitUntilIdle();
            ExpectWalletIsAccount();
        }
    }
    // Works from the lobby only, where the machine's button is, and returns once the machine is
    // idle.
    static void Enter() {
        Press("HarbourLights");
        WaitUntilIdle();
    }
    // Some minutes before, and in the lobby.
    static void ComeBackBeforeTheWeekEnds() {
        using namespace std::chrono_literals;
        Enter();
        Spin();
        // Dividing a duration by one second leaves the bare count that the pause command takes.
        // With three hours left in the week this is 10,800 - 900 = 9,900 seconds. So long a pause
        // ends in the lobby and not in the machine, which is why that scene is awaited next.
        Do("pause " + std::to_string((TheGameState().LeagueEndTime - 15min - Engine::Now()) / 1s));
        Engine::Driver::WaitForScene("Lobby HUD");
        WaitUntilIdle();
    }
    // Relies on about 15 minutes being left in the week, as ComeBackBeforeTheWeekEnds leaves them.
    // The first pause of 960 seconds is 16 minutes and so crosses the end by about a minute, with
    // the page still open. The second gives the next week ten minutes to arrive.
    static void KeepMyLeagueOpenUntilTheNextWeek() {
        Overlays::ShowDailyChallengesView();  // with its tutorial
        WaitUntilIdle();
        // The first opening has used up the tutorial, so this one can go straight to the wanted
        // tab.
        Overlays::ShowDailyChallengesView(true, {}, TabType::LeaguePlacement);
        Engine::Driver::Seconds(2);
        Do("pause 960");
        Engine::Driver::WaitForObject("LeaguePage/Ended");
        Do("pause 600");
    }
    // Stars count from 1 and the list from 0, so three stars read the entry /stars/2. If its
    // rankPayout were 50, the result would be 500. The payout belongs to the stars held during the
    // week, not to those reached by it.
    static std::int64_t RewardOfTheBest(int stars) {  // in the lowest league
        return 10 * Offered("/LeaguesConfig/leagues/0/stars/" + std::to_string(stars - 1) + "/rankPayout");
    }
    // The client keeps its own count of coins. Comparing it with the book finds a reward that was
    // shown but not booked, or booked but not shown.
    static void ExpectWalletIsAccount() { EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook()); }
    // The tests pass 99999 to finish a week in first place, which is what RewardOfTheBest assumes.
    static void SetPoints(const char* points) {
        GSLeagueUtils::SetDebugLeaguePoints(points, {});
        WaitUntilIdle();
    }
    // Seven days are 604,800 seconds. It waits for the lobby and two seconds more, but
    // deliberately not until idle: that would close the results of the week, which most callers
    // want to press through themselves.
    static void PassDays(int days) {
        Do("pause " + std::to_string(days * 86'400));
        Engine::Driver::WaitForScene("Lobby HUD");
        Engine::Driver::Seconds(2);
    }
    // Checks as well as takes pictures: no text in the top dialog may be cut off. The check is
    // skipped when no dialog is open, and it runs whether or not PICTURES is set.
    static void Look(const std::string& name) {
        Engine::Driver::Seconds(1);
        if (const auto top = OverlayManager::Instance()->TopOverlay())
            EXPECT_EQ(CutOffTexts(top->Host()), std::vector<std::string>()) << name;
        if (const char* folder = std::getenv("PICTURES"))
            Engine::Driver::SavePicture(std::filesystem::path(folder) / (name + ".png"));
    }
};

// One account goes through all three weeks, so each starts from the standing that the last one
// left. First place lifts the player by three stars, from Bronze.1 to Bronze.4. The weak week
// costs one star. First place again makes 3 + 3 = 6, one more than the five stars of a tier, and
// so leads to Silver.1.
TEST_F(LeagueWeeksTest, ThreeWeeksWithARiseAFallAndAReward) {
    // In the first week the player wins.
    Enter();
    Spin(3);
    // Each of the three spins brings at least one point.
    EXPECT_GE(OwnStanding()->LeaguePoints, 3);
    SetPoints("99999");
    PassDays(7);
    Look("standings");
    // Read while the reward is still unclaimed, so that the later difference is the reward and
    // nothing else.
    const auto before = TheGameState().w->GetCoins();
    ExpectWalletIsAccount();
    Press("ClaimButton");
    Look("reward");
    Press("TakeButton");
    Look("new-week");
    EXPECT_EQ(TheGameState().w->GetCoins(), before + RewardOfTheBest(1));
    EXPECT_EQ(TextOf("NewPerkText"), "You have a new perk! See League Benefits.");
    WaitUntilIdle();
    EXPECT_EQ(OwnStanding()->LBShortCode, "Bronze.4");
    ExpectWalletIsAccount();

    // In the second week the player has the perk and the benefit of the new league, and plays too little to
    // keep them.
    Enter();
    Press("Usual");
    EXPECT_EQ(Engine::Time().scale, 1.5f);
    Spin();
    Press("Super");
    PassDays(7);
    EXPECT_EQ(TextOf("LeagueNameText"), "Bronze League");
    WaitUntilIdle();
    EXPECT_EQ(OwnStanding()->LBShortCode, "Bronze.3");
    // The fall to Bronze.3 does not take the perk away again.
    EXPECT_THAT(SlotsGSPlayerState::CurPlayerState->PerksUnlocked, testing::ElementsAre("collect_all_gifts"));
    EXPECT_EQ(TheGameState().w->GetCoins(), Backend().CoinsInBook());

    // The third week leads to a new tier.
    SetPoints("99999");
    PassDays(7);
    // Has to be read before the wait, because here it is WaitUntilIdle that takes the reward. Read
    // afterwards, the book would already contain it.
    const auto poorer = Backend().CoinsInBook();
    WaitUntilIdle();
    EXPECT_EQ(OwnStanding()->LBShortCode, "Silver.1");
    EXPECT_EQ(Backend().CoinsInBook(), poorer + RewardOfTheBest(3));
    ExpectWalletIsAccount();
}

// Sends the same claim into different failures. The balance is read once, before the first
// attempt, so the last comparison covers all attempts together: refused, broken and late, they may
// add one reward in total.
TEST_F(LeagueWeeksTest, PaysTheRewardOnceWhateverBecomesOfTheAnswer) {
    SetPoints("99999");
    PassDays(7);
    const auto before = Backend().CoinsInBook();
    Press("ClaimButton");
    // Set after ClaimButton and before TakeButton, since it is the second press that asks for the
    // coins.
    Backend().SetFault("CollectLeagueReward", {Fault::kRefuse});
    Press("TakeButton");
    Press("CloseButton");
    WaitUntilIdle();
    EXPECT_EQ(Backend().CoinsInBook(), before);

    // The refused reward is not lost. It is offered again when the player returns the next day.
    PassDays(1);
    Press("ClaimButton");
    Backend().SetFault("CollectLeagueReward", {Fault::kBroken});
    Backend().SetFault("CollectLeagueReward", {Fault::kLate, 2});  // the game repeats this request by itself
    Press("TakeButton");
    Press("TakeButton");
    Press("SailOnButton");
    WaitUntilIdle();
    EXPECT_EQ(Backend().CoinsInBook(), before + RewardOfTheBest(1));
    ExpectWalletIsAccount();
}

TEST_F(LeagueWeeksTest, TheOldQuayPaysTheWeekAndShowsTheLeagueOnItsHourlyCoins) {
    SetPoints("99999");
    // Ends the week by a debug call instead of the clock, so the player is still in the usual
    // lobby and can change to the other one with the results outstanding.
    GSLeagueUtils::StartDebugLeagueProcessing({});
    WaitUntilIdle();
    const auto before = Backend().CoinsInBook();
    Press("OldQuaySign");
    Engine::Driver::WaitForScene("LobbyView");
    Engine::Driver::Seconds(2);
    Look("old-quay-reward");
    // Checked before the reward is taken, to show that the change of lobby itself leaves the coins
    // as they were.
    ExpectWalletIsAccount();
    Press("TakeButton");
    Press("SailOnButton");
    WaitUntilIdle();
    EXPECT_EQ(Backend().CoinsInBook(), before + RewardOfTheBest(1));
    ExpectWalletIsAccount();
    Look("old-quay-league");
    EXPECT_EQ(TextOf("LeagueBadge/LeagueText"), "Bronze League");
    EXPECT_EQ(TextOf("LeagueBadge/BonusText"), "+2%");
}

TEST_F(LeagueWeeksTest, TheBackendsBenefitsAreThoseThatTheGameShows) {
    const Services::Offers offers("build/content/backend", "content/machines");
    const Services::LeagueTable table(offers);
    using enum LeagueBenefitType;
    // Connects each kind of benefit in the game with its name in the backend's table. A new kind
    // is compared only after it has been added here.
    const std::pair<LeagueBenefitType, const char*> kinds[] = {{HOURLY_BONUS, "hourlyBonusCoins"},
                                                               {STORE_BONUS, "storeCoinBonus"},
                                                               {GIFT_BONUS, "giftCoinBonus"},
                                                               {DAILY_WHEEL_BONUS, "dailyWheelCoinBonus"},
                                                               {VIDEO_AD_BONUS, "videoAdBonus"}};
    for (int tier = 0; tier < 5; ++tier)
        for (int stars = 1; stars <= 5; ++stars) {
            *OwnStanding() = {tier, stars, 1, 0, table.CodeOf({tier, stars})};
            for (const auto& [type, name] : kinds)
                EXPECT_EQ(LeagueConfig::Instance()->GetLeagueBenefitsForPlayer(type),
                          table.Benefit({tier, stars}, name))
                    << OwnStanding()->LBShortCode << " " << name;
        }

    // The loop has left an invented standing in the client. This call sets a proper one before the
    // backend is asked to pay.
    GSLeagueUtils::DebugSetPlayerLeague("Ruby.3", {});
    WaitUntilIdle();
    SetPoints("1234567");
    // A little more than an hour, so that the hourly coins are ready to be collected.
    Do("pause 4000");
    Engine::Driver::WaitForScene("Lobby HUD");
    WaitUntilIdle();
    Look("premium-lobby");
    const auto before = Backend().CoinsInBook();
    // Multiplies before it divides, in whole numbers, so the fraction is dropped at the end: 250
    // coins give 3750 / 100 = 37. The button and the book must both round in this way.
    const auto hourly = Offered("/EconomyLobbyCoins/Coins/4"), bonus = hourly * 15 / 100;
    EXPECT_EQ(TextOf("CollectButton/Amount"), ToText(hourly + bonus, "n0"));
    Press("CollectButton");
    WaitUntilIdle();
    EXPECT_EQ(Backend().CoinsInBook(), before + hourly + bonus);
    ExpectWalletIsAccount();
}

TEST_F(LeagueWeeksTest, LeadsThroughItsTabsAndOutlivesTheirFailures) {
    Press("ChallengesButton");
    Look("tutorial");
    Press("LeadersTab");
    Engine::Driver::Seconds(1);
    EXPECT_EQ(Backend().TimesAsked("GetGlobalLeagueLeaders"), 0) << "it is not its turn";
    // The tutorial opens the tabs in this order. That is why the earlier press on LeadersTab sent
    // no request, while the same press works as the third step here.
    for (const char* tab : {"LeagueTab", "BenefitsTab", "LeadersTab"}) {
        Press(tab);
        Look(tab);
    }
    Press("DoneButton");
    Press("Players/Content/Name");
    Engine::Driver::Seconds(1);
    Engine::Driver::PressKey("back");
    Engine::Driver::Seconds(1);
    EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array{"LeagueTabController"})
        << "the key has closed the row's profile alone";
    // The refusal applies to the request that opening the tab sends. The button then asks again
    // and gets the list.
    Backend().SetFault("GetLeagueBucket", {Fault::kRefuse});
    Press("LeagueTab");
    Press("LeaguePage/TryAgainButton");  // the button is shown instead of an empty list
    Engine::Driver::WaitForObject("LeaguePage/OwnRow");
    Press("BenefitsTab");
    Press("HigherTierButton");
    EXPECT_EQ(TextOf("HeaderText"), "Silver Rewards");
    EXPECT_EQ(TextOf("DisplayNameText"), "Turbo Spin") << "Bronze has left no line behind";

    // Unlike a refused league list, which offers another try on its page, refused challenges close
    // the whole dialog. Only the error remains, and behind it the lobby.
    Backend().SetFault("GetDailyChallenges", {Fault::kRefuse});
    Press("ChallengesTab");
    Engine::Driver::Seconds(2);
    EXPECT_EQ(DriverSteps::State().at("dialogs"), boost::json::array{"ErrorPrompt"});
    WaitUntilIdle();
    EXPECT_EQ(TheGameState().CurrentLocation, GameLocation::Lobby);

    Press("ChallengesButton");
    Look("challenges");
    Press("GoSign");
    Engine::Driver::Seconds(1);
    EXPECT_TRUE(Engine::TheWorld().FindComponent<PreviewWindowController>());
}

// The rows hold markup, sixteen wide letters and the player's own display name. All three carry
// the id of somebody else, so none may be marked as the player's row, not even the one with the
// same name.
TEST_F(LeagueWeeksTest, ShowsHostileNamesPlainlyAndKnowsTheOwnRowByItsId) {
    const auto& player = *SlotsGSPlayerState::CurPlayerState;
    LeagueEndInfo info;
    for (const std::string& name :
         {std::string("<size=90>x</size>"), std::string(16, 'W'), player.displayName})
        info.LeagueBucket.push_back(std::make_shared<PlayerProfileLeagueData>(
            name, "", "", "somebody", nullptr,
            std::make_shared<LeagueData>(0, 1, 100, 999'999'999, "Bronze.1")));
    // Two billion still fits a signed 32-bit number, whose limit is 2,147,483,647, and is about as
    // wide as such a reward can be drawn.
    info.Reward = std::make_shared<LeagueEndReward>(2'000'000'000);
    auto& overlay = LeagueWeeklyRewardsOverlay::Open();
    overlay.Initialize(info, false, info.LeagueBucket, true);
    Look("hostile");
    for (const auto* row : overlay.Host().GetAllInChildren<PlayerLeagueCell>())
        EXPECT_FALSE(row->Host().Find("Own")->IsActive());
}

TEST_F(LeagueWeeksTest, TheResultsShowTheOwnRowAndEveryCrown) {
    const auto& player = *SlotsGSPlayerState::CurPlayerState;
    // Both ends of the list and two places between them, because the list has to scroll
    // differently for each.
    for (const int own : {1, 7, 12, 30}) {
        LeagueEndInfo info;
        for (int rank = 1; rank <= 30; ++rank)
            info.LeagueBucket.push_back(std::make_shared<PlayerProfileLeagueData>(
                "Rank " + std::to_string(rank), "", "", rank == own ? player.userId : "somebody", nullptr,
                std::make_shared<LeagueData>(0, 1, rank, 100, "Bronze.1")));
        auto& overlay = LeagueWeeklyRewardsOverlay::Open();
        overlay.Initialize(info, false, info.LeagueBucket, true);
        Look("results-" + std::to_string(own));
        const Engine::SceneObject& view = *overlay.Host().FindBelow("Players");
        const Engine::SceneObject& row = *view.FindBelow("Rank " + std::to_string(own));
        // Corner 0 is the lower edge and corner 1 the upper one. The row has to lie between the
        // edges of the list, with 0.1 allowed for rounding.
        EXPECT_GE(WorldCorners(row)[0].y, WorldCorners(view)[0].y - 0.1f) << own;
        EXPECT_LE(WorldCorners(row)[1].y, WorldCorners(view)[1].y + 0.1f) << own;
        // The first row must keep its crown even when the list has scrolled down to rank 30 and
        // the row is out of view.
        EXPECT_TRUE(view.FindBelow("Rank 1/GoldCrown")->IsActive()) << own;
        // Closed before the next round, so that Look examines the new dialog and dialogs do not
        // pile up.
        overlay.Leave();
        WaitUntilIdle();
    }
}

TEST_F(LeagueWeeksTest, BooksAChallengeAfterItsToastAlsoForWhoLeavesMeanwhile) {
    Enter();
    const auto spins = Offered("/groups/0/0/goals/0", "challenges.json");
    // Stops one spin short of the goal: a goal of 20 gives 19 spins here. The last spin is pressed
    // by hand, because Spin would wait until idle and the toast would be over.
    Spin(int(spins) - 1);
    Press("SpinButton");
    Do("wait object Done");
    Look("toast");
    Engine::Driver::PressKey("back");
    Engine::Driver::WaitForScene("Lobby HUD");
    WaitUntilIdle();
    // A lower bound: every spin brings at least one point, and the finished challenge adds those
    // of its tier, although the player left during the toast.
    EXPECT_GE(Backend().BalancesInBook().leaguePoints,
              spins + Offered("/tiers/0/leaguePoints", "challenges.json"));
    ExpectWalletIsAccount();
}

TEST_F(LeagueWeeksTest, TellsOfChallengesWhileAutoSpinRuns) {
    Enter();
    Engine::Driver::Hold("SpinButton", 2);
    // The number of spins until a toast is not fixed, so this wait gets a longer limit than the
    // others. Auto spin must still be on at the moment the toast is there.
    Engine::Driver::WaitUntil(
        [] { return OverlayManager::Instance()->OverlayExists<DailyChallengesToastController>(); }, "a toast",
        200);
    EXPECT_TRUE(TheGameState().IsAutoSpinMode);
}

TEST_F(LeagueWeeksTest, TellsOfAChallengeAfterTheCelebrationOfAWin) {
    const auto isCelebrating = [] { return Engine::TheWorld().FindComponent<BigWinController>() != nullptr; };
    Enter();
    Backend().SetOutcome("BigWin");
    Press("SpinButton");
    Engine::Driver::WaitUntil(isCelebrating, "the celebration");
    // Pushed only once the celebration is running, so the toast has a reason to wait. When it
    // appears, the celebration has to be over.
    Backend().Push({{"@class", ".ScriptMessage_DailyChallengesUpdate"},
                    {"data", boost::json::parse(R"({"updatedChallenges": [{"title": "Win", "goal": 2}]})")}});
    Engine::Driver::WaitUntil(
        [] { return OverlayManager::Instance()->OverlayExists<DailyChallengesToastController>(); },
        "a toast");
    EXPECT_FALSE(isCelebrating());
}

TEST_F(LeagueWeeksTest, ShowsWhatIsPushedInItsOrderAndOutlivesNonsense) {
    // The few frames after each push let the game take the message in before the next one is sent.
    const auto push = [](const char* data) {
        Backend().Push(
            {{"@class", ".ScriptMessage_DailyChallengesUpdate"}, {"data", boost::json::parse(data)}});
        Engine::Driver::Frames(5);
    };
    push("7");
    // One message yields three toasts, and not in the order of its text: the completed challenge
    // first, its replacement second, the updated ones last. The entry without a goal is skipped.
    // The later message with Fourth has to queue behind them.
    push(R"({"updatedChallenges": [{"title": "No goal"}, {"title": "Third", "goal": 8, "currentProgress": 1}],
             "completedChallenges": [{"completedChallenge": {"title": "First", "goal": 1, "challengeKey": "levelup"},
                                      "newChallenge": {"title": "Second", "goal": 2, "navigate": "Unknown"}}]})");
    push(R"({"updatedChallenges": [{"title": "Fourth", "goal": 2}]})");
    for (const char* title : {"First", "Second", "Third", "Fourth"}) {
        Do("wait object Blade");
        EXPECT_EQ(TextOf("Blade/TitleText"), title);
        EXPECT_EQ(OverlayManager::Instance()->OverlayStack().size(), 1u);
        // The captured handle becomes empty when its toast is gone. Without this wait the next
        // round could read the title of the same toast again.
        Engine::Driver::WaitUntil([toast = OverlayManager::Instance()->TopOverlay()] { return !toast; },
                                  "its end");
    }

    // Here the toasts are wanted together, so three overlays are open at once where the pushed
    // ones came singly.
    GSDailyChallengesUtils::GetDailyChallengesData(
        [](auto all) { DailyChallengesToastManager::Instance()->ShowAllDailyChallengesAsToasts(all); });
    Look("cascade");
    EXPECT_EQ(OverlayManager::Instance()->OverlayStack().size(), 3u);
    WaitUntilIdle();
}

TEST_F(LeagueWeeksTest, ANewWeekComesToWhoHasMyLeagueOpen) {
    ComeBackBeforeTheWeekEnds();
    KeepMyLeagueOpenUntilTheNextWeek();
    Engine::Driver::WaitForObject("LeagueWeeklyRewardsOverlay");
    Engine::Driver::Seconds(2);
    EXPECT_FALSE(Engine::TheWorld().FindComponent<LeagueEndedController>());
}

// In a machine the results do not interrupt the player as they do in the lobby. The open page
// changes to the new week by itself, and a note says that the results are waiting.
TEST_F(LeagueWeeksTest, ANewWeekComesToWhoHasMyLeagueOpenInAMachine) {
    ComeBackBeforeTheWeekEnds();
    Enter();
    KeepMyLeagueOpenUntilTheNextWeek();
    Engine::Driver::WaitUntil([] { return !Engine::TheWorld().FindComponent<LeagueEndedController>(); },
                              "the new week");
    Engine::Driver::Seconds(2);
    Look("league_in_machine");
    EXPECT_TRUE(Engine::TheWorld().FindComponent<PlayerLeagueCell>());
    Engine::Driver::WaitForObject("ResultsWait");
    WaitUntilIdle();

    Press("PlayerProfileButton");
    Engine::Driver::WaitForObject("LeaguePlacement");
    Engine::Driver::Seconds(2);
    EXPECT_EQ(Engine::Driver::TextOf("LeagueEndingTimer"), "") << "the old week's place is still to be told";
}

TEST_F(LeagueWeeksTest, CollectsTwoDaysOfTheWeekOfWinsThroughARefusal) {
    // The back key must stay usable after the refusal, or the player would be held in a dialog
    // whose request has failed.
    const auto failToCollect = [] {  // the gift stays where it is
        Backend().SetFault("CollectWeekOfWinsBonus", {Fault::kRefuse});
        Press("CollectGiftButton");
        Engine::Driver::Seconds(1);
        EXPECT_FALSE(OverlayManager::Instance()->TopOverlay()->blockSoftBackButton());
        Engine::Driver::PressKey("back");
    };
    // Earns one gift a day and leaves both uncollected. The gift of day 0 can be taken from day 1
    // on, where it is refused once. The second gift is refused after the spins of that day.
    for (int day = 0; day < 2; ++day) {
        PassDays(1);
        if (day == 1) failToCollect();  // the lobby greets the player with the first gift
        WaitUntilIdle();
        // Two spins are required. The first goes through Spin, the second is pressed by hand,
        // since waiting until idle would pass over the dialog that follows it.
        GSWeekOfWinsUtils::CheatWeekOfWinsSpinsRequired(2, {});
        WaitUntilIdle();
        Enter();
        Spin();
        Press("SpinButton");
        day == 0 ? Do("wait object Tomorrow") : failToCollect();
        WaitUntilIdle();
    }
    PassDays(1);
    const auto before = Backend().CoinsInBook();
    Look("week");
    Engine::Driver::PressKey("back");
    for (int gift = 0; gift < 2; ++gift) {
        Press("CollectGiftButton");
        Look("gift");
        Press("TakeButton");
    }
    Look("week-collected");
    WaitUntilIdle();
    // Both gifts, of 10 coins each, are still there after the refusals and are paid once.
    EXPECT_EQ(Backend().CoinsInBook(), before + 2 * 10);
    ExpectWalletIsAccount();
}

// Starts one level lower, because the leagues are introduced on reaching level 5, where the other
// tests begin.
class LeagueIntroductionTest : public LeagueWeeksTest {
protected:
    LeagueIntroductionTest() : LeagueWeeksTest(4) {}
};

TEST_F(LeagueIntroductionTest, ComesWithItsLevel) {
    Enter();
    const auto isCelebrated = [] {
        const auto top = OverlayManager::Instance()->TopOverlay();
        return top && top->Host().Name() == "LevelUpScript";
    };
    Press("MaxBet");
    // Waits before the spin and not after it. Once the book shows level 5 the loop ends at once,
    // with the celebration still to come.
    while (Backend().BalancesInBook().level < 5) {
        WaitUntilIdle();
        Press("SpinButton");
        Engine::Driver::Frames(10);
    }
    // The delayed answer is to arrive while the settings are open: they are opened after 5 seconds
    // and stay for 8 more. The celebration has to wait until they are closed.
    Do("service GetLeagueEndInfo late 8");
    Engine::Driver::Seconds(5);
    Press("SettingsButton");
    Engine::Driver::Seconds(8);
    EXPECT_FALSE(isCelebrated()) << "in front of the settings";
    Engine::Driver::PressKey("back");
    Engine::Driver::WaitUntil(isCelebrated, "the new level");
    Press("CloseButton");
    Do("wait object ContinueButton");
    Look("introduction");
    Press("ContinueButton");
    for (int page = 1; page <= 4; ++page) {
        Look("introduction-" + std::to_string(page));
        Press("NextButton");
    }
    Look("introduction-arrow");
    WaitUntilIdle();
    Spin();
    Press("ChallengesButton");
    Press("LeagueTab");
    Do("wait object OwnRow");
}

TEST(RankTextFormatTest, SaysRanksAsPeopleDo) {
    // Each text is both the input and the expected result, because atoi stops at the first letter:
    // "112th" is read as 112. The numbers ending in 11, 12 and 13 are the exceptions that take
    // "th".
    for (const char* rank :
         {"1st", "2nd", "3rd", "4th", "11th", "12th", "13th", "21st", "22nd", "101st", "112th"})
        EXPECT_EQ(RankTextFormat::Ordinal(std::atoi(rank)), rank);
}

}  // namespace
}  // namespace Slots
