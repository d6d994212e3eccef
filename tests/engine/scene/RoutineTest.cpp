/*
 * Runs coroutines on a Player, whose log collects a word at each step, so that the order of the
 * words shows when a routine went on, ended or was cut off. StartRoutine runs the first step at
 * once; later steps come with Frames. A routine that is awaited directly runs as part of the outer
 * one, while waiting for a RoutineHandle follows one that runs on its own.
 */
#include "engine/object/Described.h"
#include "engine/scene/Component.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

class Player : public Component {
public:
    Routine Steps() {
        log += "first ";
        co_await NextFrame();
        log += "second ";
        co_await Seconds(0.1);
        log += "third ";
    }
    Routine Outer() {
        log += "outer ";
        co_await Steps();
        log += "done ";
    }
    Routine EndsItself() {
        // A shared_ptr calls its deleter even for null, so "cleaned" is logged when the
        // coroutine's locals are destroyed.
        const auto clean = std::shared_ptr<void>(nullptr, [this](void*) { log += "cleaned "; });
        co_await NextFrame();
        // This ends the routine itself, but only at its next wait, as the code after it still has
        // to run.
        Host().SetActive(false);
        log += "goes on to its next wait ";
        co_await NextFrame();
        log += "never ";
    }
    Routine EndsWhileItWaits() {
        const auto clean = std::shared_ptr<void>(nullptr, [this](void*) { log += "cleaned "; });
        // Switching the object off ends the routine while this condition is running. The text is
        // too long to sit inside the string object, so reading it afterwards shows that the
        // captures are still alive.
        co_await Until([this, held = std::string(100, 'x')] {
            Host().SetActive(false);
            log += held.substr(0, 2);
            return true;
        });
        log += "never ";
    }
    Routine Fails() {
        co_await NextFrame();
        throw std::runtime_error("as asked");
    }
    Routine Guards() {
        try {
            co_await Fails();
        } catch (const std::exception& e) {
            log += e.what();
        }
    }
    Routine WaitsFor(RoutineHandle other) {
        co_await other;
        log += "followed ";
    }
    Routine WaitsForItsOwn() {
        co_await StartRoutine(WaitsFor(StartRoutine(Steps())));
        log += "too ";
    }
    Routine Sleeps(double seconds, char name) {
        co_await Seconds(seconds);
        log += name;
    }
    Routine AfterDrawing() {
        co_await EndOfFrame();
        log += "end ";
    }
    std::string log;
};
DESCRIBED(Player, Component);

class RoutineOwner : public Component {
public:
    // Needs the Player of the same object to be still there.
    void OnDestroyed() override { *log += Get<Player>()->log + "destroyed "; }
    std::string* log = nullptr;
};

class Starter : public Component {
public:
    void OnFrame() override {
        if (!std::exchange(_started, true)) StartRoutine(Get<Player>()->Steps());
    }

private:
    bool _started = false;
};

class RoutineTest : public WorldTest {
protected:
    Player& player = TheScenes().Active().AddChild("Player").Add<Player>();
};

TEST_F(RoutineTest, RunsItsFirstStepInsideTheStartAndInnerRoutinesToTheirEnd) {
    const RoutineHandle outer = player.StartRoutine(player.Outer());
    EXPECT_EQ(player.log, "outer first ");
    player.StartRoutine(player.WaitsFor(outer));
    Frames(1);
    EXPECT_EQ(player.log, "outer first second ");
    // Waiting 0.1 seconds takes more than five frames and at most seven.
    Frames(5);
    EXPECT_EQ(player.log, "outer first second ");
    Frames(2);
    EXPECT_EQ(player.log, "outer first second third done followed ");
    EXPECT_FALSE(outer.IsRunning());
}

TEST_F(RoutineTest, GoesOnInTheFrameInWhichAnotherEndsThatItHasStarted) {
    player.StartRoutine(player.WaitsForItsOwn());
    while (player.log.find("third") == std::string::npos) Frames(1);
    // The end of the inner routine, of the one that follows it and of the outer one come in the
    // same frame.
    EXPECT_EQ(player.log, "first second third followed too ");
}

TEST_F(RoutineTest, WaitsForALaterFrameAlsoWhenItBeginsWithinOne) {
    player.Host().Add<Starter>();
    // Steps begins inside this frame, so its NextFrame must mean the one after.
    Frames(1);
    EXPECT_EQ(player.log, "first ");
    Frames(1);
    EXPECT_EQ(player.log, "first second ");
}

TEST_F(RoutineTest, EndsWithItsObjectButNotWithItsComponentsSwitch) {
    player.StartRoutine(player.Steps());
    player.SetEnabled(false);
    Frames(1);
    EXPECT_EQ(player.log, "first second ");
    player.Host().SetActive(false);
    player.Host().SetActive(true);
    // Enough time for "third", had the routine outlived the switching off.
    Frames(20);
    EXPECT_EQ(player.log, "first second ");

    player.Host().SetActive(false);
    EXPECT_FALSE(player.StartRoutine(player.Steps()));
    EXPECT_EQ(LoggedProblems().size(), 1u);
}

TEST_F(RoutineTest, MayBringAboutItsOwnEnd) {
    player.StartRoutine(player.EndsItself());
    Frames(3);
    EXPECT_EQ(player.log, "goes on to its next wait cleaned ");

    player.log = "";
    player.Host().SetActive(true);
    player.StartRoutine(player.EndsWhileItWaits());
    Frames(3);
    EXPECT_EQ(player.log, "cleaned xx");
}

TEST_F(RoutineTest, FailuresComeOutAtTheOneThatWaitsOrInTheLog) {
    player.StartRoutine(player.Guards());
    player.StartRoutine(player.Fails());
    Frames(3);
    EXPECT_EQ(player.log, "as asked");
    // Guards caught its failure at co_await; only the routine started directly reaches the log.
    ASSERT_EQ(LoggedProblems().size(), 1u);
    EXPECT_EQ(LoggedProblems()[0],
              "error: a routine of " + NameOf(typeid(Player)) + " on Player failed: as asked");
}

TEST_F(RoutineTest, SleepersWakeByTimeAndThenInTheOrderOfStarting) {
    for (const auto& [seconds, name] : {std::pair(0.3, 'c'), {0.1, 'a'}, {0.1, 'b'}, {0.0, '0'}})
        player.StartRoutine(player.Sleeps(seconds, name));
    EXPECT_EQ(player.log, "");
    Frames(1);
    // Even a wait of 0 seconds lasts until the next frame.
    EXPECT_EQ(player.log, "0");
    // Scaled time stands still, so nobody wakes in these 100 frames.
    SetTimeScale(0);
    Frames(100);
    EXPECT_EQ(player.log, "0");
    SetTimeScale(1);
    Frames(18);
    EXPECT_EQ(player.log, "0abc");
}

TEST_F(RoutineTest, EndOfFrameComesAfterDrawingAndBeforeDestruction) {
    std::string log;
    TheWorld().draw = [&] { log += player.log + "drawn "; };
    player.StartRoutine(player.AfterDrawing());
    player.Host().Add<RoutineOwner>().log = &log;
    Destroy(&player.Host());
    Frames(1);
    // The callback refers to the local log, so it must not outlive it.
    TheWorld().draw = nullptr;
    EXPECT_EQ(log, "drawn end destroyed ");
}

}  // namespace
}  // namespace Engine
