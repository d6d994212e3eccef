/*
 * Tests the week of wins, in which a day's spins earn a gift that is collected on the following
 * day. The first part needs no game: it sets the shared server clock and asks a WelcomeBonusData
 * about its days, gifts and amounts. The second part plays the game and checks when the week's
 * window, its sign in the machine and its gift appear. Much of that concerns order, because the
 * daily wheel, the league and other dialogs also want the player's attention.
 */
#include <gmock/gmock.h>

#include "game/core/json/Record.h"
#include "game/state/ServerDateTime.h"
#include "game/state/rewards/WelcomeBonusData.h"
#include "game/ui/dialogs/Overlays.h"
#include "tests/game/retention/ReturningPlayer.h"

namespace Slots {
namespace {

using GiftStatus = WelcomeBonusData::GiftStatus;
using testing::ElementsAre, testing::IsEmpty;

struct WeekOfWinsTest : testing::Test {
    // The clock is shared by the whole process, so a moved one would disturb the tests that
    // follow.
    ~WeekOfWinsTest() override { ServerDateTime::Instance() = ServerDateTime(); }

    // In this test the week of wins begins on the first of May at nine o'clock.
    static void SetClock(int day, int hours, int minutes = 0) {
        using namespace std::chrono;
        ServerDateTime::Instance().SetOffset(sys_days(year(2024) / 5 / day) + std::chrono::hours(hours) +
                                             std::chrono::minutes(minutes));
    }
    static WelcomeBonusData Week() {
        // The five days are chosen to differ: the first is complete and collected, the second
        // stopped at 4 of 10 spins, the third has 12 of 10 and waits, and the last two have no
        // spins.
        return FromJson<WelcomeBonusData>(
            R"({"startDate": "2024-05-01T09:00:00Z", "bonusType": "newPlayer", "weekData": [
            {"daySpins": 10, "daySpinsRequired": 10, "isCollected": true},
            {"daySpins": 4, "daySpinsRequired": 10}, {"daySpins": 12, "daySpinsRequired": 10},
            {"daySpinsRequired": 10}, {"daySpinsRequired": 10}]})");
    }
};

TEST_F(WeekOfWinsTest, DaysBeginAtTheHourAtWhichTheWeekBegan) {
    const WelcomeBonusData week = Week();
    // One minute before nine only 47:59 hours have passed since the start, so it is still day
    // index 1. At 9:01 it is 48:01 hours, which makes it index 2.
    SetClock(3, 8, 59);
    EXPECT_EQ(week.GetCurrentDayIndex(), 1);
    EXPECT_FALSE(week.IsRewardReady()) << "tomorrow's spins";
    SetClock(3, 9, 1);
    EXPECT_EQ(week.GetCurrentDayIndexPlusOne(), 3);
    EXPECT_FALSE(week.IsRewardReady()) << "today's are collected tomorrow";

    // Now 75 hours have passed, which is day index 3. The days before it show the three ways in
    // which a day can end.
    SetClock(4, 12);
    std::vector<GiftStatus> statuses;
    for (int day = 0; day < 5; ++day) statuses.push_back(week.GetWelcomeBonusGiftStatus(day));
    EXPECT_THAT(statuses, ElementsAre(GiftStatus::Collected, GiftStatus::Missed, GiftStatus::Completed,
                                      GiftStatus::Current, GiftStatus::Future));
    EXPECT_TRUE(week.IsRewardReady());
    EXPECT_EQ(week.GetCollectingDayIndex(), 2);

    // After the five days there is no current day, and neither is there one in data that was never
    // filled.
    SetClock(20, 12);
    EXPECT_FALSE(week.GetCurrentWelcomeBonusWeekData());
    WelcomeBonusData unreadable;
    EXPECT_FALSE(unreadable.GetCurrentWelcomeBonusWeekData());
}

TEST_F(WeekOfWinsTest, AGiftIsAShareOfTheDaysBets) {
    WelcomeBonusWeekData day;
    day.CoinIn = 1000;
    // The shares of "C" add up while "VIP" is left out: 1000 * (0.05 + 0.1) = 150.
    day.Rewards = {{"C", 0.05f}, {"VIP", 0.5f}, {"C", 0.1f}};
    EXPECT_EQ(day.CalculateReward(), 150);
    day.CoinIn = 5;
    day.Rewards = {{"C", 0.5f}};
    EXPECT_EQ(day.CalculateReward(), 2) << "halves to even";
}

TEST_F(WeekOfWinsTest, DevelopersMoveItsBeginning) {
    WelcomeBonusData week = Week();
    SetClock(1, 12);
    // With the start a day earlier, noon on the first of May is 27 hours into the week, hence
    // index 1.
    week.UpdateWelcomeBonusStartDate(week.StartDateTime() - std::chrono::days(1));
    EXPECT_EQ(week.GetCurrentDayIndex(), 1);
    // That day has 4 spins, so lowering the goal from 10 to 4 completes it.
    week.UpdateCurrentDayWelcomeBonusRequiredSpins(4);
    EXPECT_TRUE(week.GetCurrentWelcomeBonusWeekData()->IsComplete());
}

// ---- In the game ----

struct FirstWeekTest : ReturningPlayer {
    // Starts at level 1, so that the level that opens the week is reached in the machine during
    // the test.
    FirstWeekTest() : ReturningPlayer(1) {}
};

TEST_F(FirstWeekTest, IsShownOnTheWayBackFromTheMachineInWhichItsLevelWasReached) {
    Press("HarbourLights");
    WaitForScene("HarbourLights");
    while (Figure("level") < 2) {
        Press("SpinButton");
        WaitUntilIdle();
    }
    // The window comes on the first return to the lobby and must not come again on the second.
    for (const bool isShown : {true, false}) {
        Press("BackButton");
        WaitForScene("Lobby HUD");
        Seconds(4);
        EXPECT_EQ(IsShown("WelcomeBonusController"), isShown);
        WaitUntilIdle();
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
    }
}

// The lobby hears late that the player has arrived, and so greets when another dialog is open.
class GreetingWeekTest : public ReturningPlayer {
protected:
    GreetingWeekTest() : ReturningPlayer(1) {
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        // Plays until there is a key, because SmugglersCove is locked and one of the tests unlocks
        // it.
        while (Figure("keys") == 0) {
            Press("MaxBet");
            WaitUntilIdle();
            Press("SpinButton");
            WaitUntilIdle();
        }
    }

    // The delay has to be set before CollectButton leads to the lobby. The dialog is then opened
    // within the four seconds, and six seconds later the greeting is due but must not cover it.
    static void BeGreetedLateWith(const char* openedDialog) {
        ComeBackToWheel();
        Press("SpinButton");
        Do("service EnterLobby late 4");
        Press("CollectButton");
        WaitForScene("Lobby HUD");
        Press(openedDialog);
        Seconds(6);
        EXPECT_FALSE(IsShown("WelcomeBonusController"));
    }
};

TEST_F(GreetingWeekTest, WaitsForTheDialogToClose) {
    // Each round comes back a day later, so there is a new greeting to wait for.
    for (const char* dialog : {"SettingsButton", "SmugglersCove"}) {
        BeGreetedLateWith(dialog);
        PressKey("back");
        WaitForDialog("WelcomeBonusController");
    }
}

TEST_F(GreetingWeekTest, WaitsForTheReturnOfWhoLeavesThroughTheDialog) {
    BeGreetedLateWith("SmugglersCove");
    // Unlocking closes the dialog but takes the player into a machine, so the greeting is kept
    // until the lobby is reached again.
    Press("UnlockButton");
    Press("PlayButton");
    WaitForScene("SmugglersCove");
    WaitUntilIdle();
    Press("BackButton");
    WaitForDialog("WelcomeBonusController");
}

// Who enters a machine after the day's goal sees no sign of the week there until five in the morning.
struct LateNightTest : ReturningPlayer {};

TEST_F(LateNightTest, ShowsTheNextDayWherePlayGoesOn) {
    const auto enter = [] {
        Arrive();
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
    };
    const auto hasSignAfterSpin = [] {
        Press("SpinButton");
        WaitUntilIdle();
        return IsShown("WelcomeBonusProgressTracker");
    };
    // With two spins a day, the first spin below leaves the goal open and shows the sign, and the
    // second reaches it.
    StartAgainWith({{"property_sets/GameConfig.json",
                     [](auto& config) { config["WeekOfWinsConfig"].as_object()["spinsADay"] = 2; }}});
    Arrive();
    // Monday 18:00 plus 34.5 hours is Wednesday 4:30, half an hour before the day of the week
    // changes.
    ComeBackToWheel(kDay + 10 * kHour + kHour / 2);
    enter();
    EXPECT_TRUE(hasSignAfterSpin());
    hasSignAfterSpin();
    Press("BackButton");
    // The goal was already reached at this entry, so even a spin brings no sign.
    enter();
    EXPECT_FALSE(hasSignAfterSpin());
    for (int i = 0; i < 2; ++i) {
        // Two naps of twenty minutes lead from 4:30 to 5:10 and so into the next day. The frames
        // let the game look at the clock after each one.
        StayAway(kHour / 3);
        Frames(2);
    }
    EXPECT_TRUE(hasSignAfterSpin());
    EXPECT_EQ(TextOf("CurrentDayText"), "Day 2");
}

class CollectedWeekTest : public ReturningPlayer {};

// Each arrival in the lobby, the first of them after the daily wheel, opens one window at most.
TEST_F(CollectedWeekTest, GreetsByOneWindowAtATime) {
    // Gathers the names of the windows that open in the lobby until nothing has gone on for 60
    // frames in a row; any activity starts the count again. A gap between two windows is thus not
    // mistaken for the end. The loading indicator is an overlay, too, but no greeting.
    const auto greetings = [] {
        std::set<std::string> windows;
        for (int still = 0; still < 60; Frames(1)) {
            still = WhatGoesOn().empty() ? still + 1 : 0;
            const auto top = OverlayManager::Instance()->TopOverlay();
            if (top && TheGameState().InLobbyScene()) windows.insert(top->Host().Name());
        }
        windows.erase("LoadingIndicator");
        return windows;
    };
    const auto returnFromMachine = [] {
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
        Press("SpinButton");
        WaitUntilIdle();
        Press("BackButton");
    };
    returnFromMachine();  // the spin counts for the league
    Arrive();
    // After one day the week of wins comes first and the league waits for the return from a
    // machine. Six more days complete the league's week, and its result then comes before the week
    // of wins.
    for (const auto& [days, atFirst, later] :
         {std::tuple(1, "WelcomeBonusController", "LeagueTabController"),
          std::tuple(6, "LeagueWeeklyRewardsOverlay", "WelcomeBonusController")}) {
        ComeBackToWheel(days * kDay);
        EXPECT_THAT(greetings(), ElementsAre(atFirst));
        // Collecting coins in the lobby is no new arrival, so the window that is still due must
        // not open yet.
        Press("CoinCollect/CollectButton");
        Seconds(5);
        EXPECT_THAT(greetings(), IsEmpty()) << "it would be the third after the wheel";
        returnFromMachine();
        EXPECT_THAT(greetings(), ElementsAre(later));
    }
}

// It is the second day, the first of the week, and its gift is earned.
class EarnedGiftTest : public ReturningPlayer {
protected:
    // One spin a day is enough here, so the single spin at the end earns the gift, which can be
    // collected from the next day on. The player is left in the machine.
    EarnedGiftTest() {
        StartAgainWith({{"property_sets/GameConfig.json",
                         [](auto& config) { config["WeekOfWinsConfig"].as_object()["spinsADay"] = 1; }}});
        Arrive();
        ComeBackToWheel();
        Arrive();
        Enter();
        Press("SpinButton");
        WaitUntilIdle();
    }
    static void Enter() {
        Press("HarbourLights");
        WaitForScene("HarbourLights");
        WaitUntilIdle();
    }
};

// The gift was announced for that day.
TEST_F(EarnedGiftTest, ComesBeforeTheResultOfTheLeaguesWeek) {
    Press("BackButton");
    Arrive();
    // One day has passed in the constructor, so this completes seven and the league's result is
    // due as well. The gift goes first, and the result follows on the next return from a machine.
    ComeBackToWheel(6 * kDay);
    Press("SpinButton");
    Press("CollectButton");
    Press("PremiumPrompt/CloseButton");
    WaitForObject("CollectGiftButton");
    Arrive();
    Enter();
    Press("BackButton");
    WaitForDialog("LeagueWeeklyRewardsOverlay");
}

// The store opens for whoever has cancelled the purchase of a premium spin.
TEST_F(EarnedGiftTest, ComesWhenThatStoreIsClosed) {
    Press("BackButton");
    Arrive();
    ComeBackToWheel();
    Press("SpinButton");
    Press("CollectButton");
    Press("BuyButton");
    // Cancelling leaves the premium prompt open; closing that prompt then brings up the store, and
    // the gift has to wait until the store is closed, too.
    Press("CancelButton");
    Press("PremiumPrompt/CloseButton");
    WaitForDialog("StoreViewController");
    Press("CloseButton");
    WaitForObject("CollectGiftButton");
}

TEST_F(EarnedGiftTest, WaitsForNoAnswerAboutTheLeague) {
    Press("BackButton");
    Arrive();
    ComeBackToWheel();
    // The answer about the league's end never comes, and the gift must appear all the same.
    Do("service GetLeagueEndInfo silent");
    Press("SpinButton");
    Press("CollectButton");
    Press("PremiumPrompt/CloseButton");
    WaitForObject("CollectGiftButton");
}

TEST_F(EarnedGiftTest, IsUnwrappedInTheMachineAlthoughTheAnswerIsLost) {
    // The player stays there until the next day, so no greeting unwraps the gift.
    for (int nap = 0; nap < 12 * 3; ++nap) {
        StayAway(kHour / 3);
        Frames(1);  // two naps without a look at the game would be one
    }
    Press("SpinButton");  // makes today's spins, too
    WaitForObject("CollectGiftButton");

    const auto before = Figure("account");
    // The first answer is lost after the request, and 35 seconds leave time to ask again. The
    // overlay must still open, with the coins in the account.
    Do("service CollectWeekOfWinsBonus silent");
    Press("CollectGiftButton");
    Seconds(35);
    WaitForObject("WelcomeBonusRewardOverlay");
    EXPECT_GT(Figure("account"), before);
    Press("TakeButton");
    Seconds(1);
    // The gift is gone once taken, so it cannot be collected a second time.
    EXPECT_FALSE(IsShown("CollectGiftButton"));
    EXPECT_TRUE(IsShown("Praise")) << "today's spins are made";
    ExpectBalancesAgree();
}

}  // namespace
}  // namespace Slots
