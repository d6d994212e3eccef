/*
 * Plays short scripts against a running game and checks what each step does and how its failure
 * reads. Failure writes the steps to a script in the data folder, plays it and turns an exception
 * into its text, so an empty string means success. AddButton supplies targets that share one click
 * counter. The last test closes and reopens the application to compare its clock and random
 * numbers.
 */
#include <gmock/gmock.h>

#include <fstream>

#include "engine/object/Clock.h"
#include "engine/scene/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "tests/support/PlayTest.h"

using namespace Engine;
using testing::EndsWith;
using testing::HasSubstr;

namespace {

class DriverTest : public PlayTest {
protected:
    // A button of 200 by 100 units in the middle of the screen, which counts its clicks.
    Button& AddButton(const std::string& name) {
        // Buttons get no position of their own, so they lie on top of each other; the one added
        // later covers the earlier, as Cover does with Okay.
        SceneObject& object = TheScenes().Active().AddChild(name);
        object.place.size = {200, 100};
        object.Add<Image>();
        Button& button = object.Add<Button>();
        button.OnClick().Add(&button, [this] { ++clicks; });
        return button;
    }

    // The error of a script with these steps; empty if it succeeds.
    std::string Failure(const std::string& steps) {
        std::filesystem::create_directories(settings.data);
        const auto script = settings.data / "test.script";
        std::ofstream(script) << steps;
        try {
            Driver::Play(script);
        } catch (const std::exception& failure) {
            return failure.what();
        }
        return "";
    }

    int clicks = 0;
};

TEST_F(DriverTest, PressesOnlyWhatAPlayerCouldPress) {
    AddButton("Okay");
    SceneObject& cover = AddButton("Cover").Host();
    EXPECT_THAT(Failure("press Okay"), HasSubstr("is covered by"));
    EXPECT_EQ(clicks, 0);

    cover.SetActive(false);
    EXPECT_EQ(Failure("press Okay"), "");
    EXPECT_EQ(clicks, 1);

    // From here on each obstacle is added to the one before. Okay ends up disabled and off the
    // screen and Cover is inactive, which leaves Cancel as the one button the last errors can
    // offer.
    TheWorld().Find("Okay")->Get<Button>()->SetInteractable(false);
    EXPECT_THAT(Failure("press Okay"), HasSubstr("cannot be pressed now"));
    TheWorld().Find("Okay")->SetPosition({5000, 0});
    EXPECT_THAT(Failure("press Okay"), HasSubstr("lies where nothing can be touched"));
    AddButton("Cancel");
    for (const std::string step : {"press", "tap", "wait object"})
        EXPECT_THAT(Failure(step + " Nobody"),
                    EndsWith("\"Nobody\" is not there. Now can be pressed: Cancel"));
    EXPECT_EQ(clicks, 1);
}

TEST_F(DriverTest, NamesTheLineOfAStepThatFails) {
    const std::string script = (settings.data / "test.script").string();
    EXPECT_EQ(Failure("# Only frames.\n\n  frames 2\n dance wildly"),
              script + ":4: dance wildly: there is no such step");
    EXPECT_EQ(Failure("seconds many"), script + ":1: seconds many: a number is needed, not \"many\"");
    EXPECT_THAT(Failure("wait scene Lobby HUD"),
                HasSubstr(":1: wait scene Lobby HUD: the scene has not come"));
}

TEST_F(DriverTest, TakesStepsOfTheGame) {
    std::vector<std::string> done;
    Driver::AddStep("coins", [&](const std::string& rest) { done.push_back(rest); });
    Driver::AddStep("coins of", [&](const std::string& rest) { done.push_back("of " + rest); });
    // The longer name wins: "coins of Anna" goes to "coins of", not to "coins" with "of Anna".
    // Blanks at the end are cut, and a step without arguments gets an empty string.
    EXPECT_EQ(Failure("coins 5000\ncoins of Anna  \ncoins"), "");
    EXPECT_EQ(done, (std::vector<std::string>{"5000", "of Anna", ""}));
}

TEST_F(DriverTest, WaitsUntilTheGameSaysThatItIsIdle) {
    static double busyUntil = 0;  // static, because a busy check is never removed
    Driver::AddBusyCheck([] { return std::string(Time().real < busyUntil ? "the reels turn" : ""); });
    busyUntil = Time().real + 40;
    EXPECT_EQ(Failure("wait idle"), "");
    // The wait itself lets the time pass, so more than 40 seconds of game time have gone by.
    EXPECT_GT(Time().real, busyUntil);

    busyUntil = 1e9;
    EXPECT_THAT(Failure("wait idle"), HasSubstr("the game is still busy: the reels turn"));
    // The check stays registered, so a late time left here would keep later tests busy.
    busyUntil = 0;
}

// Reminders, countdowns and the reload of the game depend on how long the player was away.
TEST_F(DriverTest, PausesTheGame) {
    std::vector<std::pair<bool, Instant>> told;
    SceneObject listener;
    TheApplication().PauseChanged.Add(&listener, [&](bool paused) { told.emplace_back(paused, Now()); });
    const auto frame = Time().number;
    EXPECT_EQ(Failure("pause 86400"), "");
    ASSERT_EQ(told.size(), 2u);
    EXPECT_TRUE(told[0].first);
    EXPECT_FALSE(told[1].first);
    // The pause is given in seconds: 86400 are 24 hours. The clock jumps ahead between the two
    // calls, without a single frame being played.
    EXPECT_EQ(told[1].second - told[0].second, std::chrono::hours(24));
    EXPECT_EQ(Time().number, frame);
}

TEST_F(DriverTest, RepeatsARunButNeverTurnsBackTheClock) {
    const Instant start = Now();
    // Drawn before any time passes, so that it can be compared with the first number after the
    // reopening below.
    const int chance = RandomInteger(0, 1'000'000);
    Driver::Seconds(10);
    const Instant end = Now();
    TheApplication().Close();

    TheApplication().Open(settings);  // the same player opens the game again
    EXPECT_EQ(Now(), end);
    TheApplication().Close();

    // The clock's progress is kept in the data folder. Without it the player counts as new: time
    // and random numbers start over. It is removed while the application is closed, so nothing
    // writes it back.
    std::filesystem::remove_all(settings.data);
    TheApplication().Open(settings);
    EXPECT_EQ(Now(), start);
    EXPECT_EQ(RandomInteger(0, 1'000'000), chance);
}

}  // namespace
