/*
 * Counts how many frames of 0.1 seconds a routine takes, to show that tweens and waits for an
 * animator end when they should. Waiter starts the routine and advances the world until its handle
 * stops running. The fixture places the Waiter in the active scene, and both tests compare its
 * frame counts.
 */
#include "engine/animation/AnimatorWait.h"
#include "engine/animation/Tween.h"
#include "engine/object/Described.h"
#include "tests/support/WorldTest.h"

namespace Engine {
namespace {

class Waiter : public Component {
public:
    // The number of frames until the wait is over; 99 if it doesn't end.
    int FramesOf(Routine wait) {
        int frames = 0;
        const RoutineHandle handle = StartRoutine(std::move(wait));
        for (; handle.IsRunning() && frames < 99; ++frames) {
            TheWorld().Frame(0.1f);
            // Runs after the second frame, while the wait is still going. The exchange empties the
            // member before the call, so the action happens once and doesn't leak into the next
            // wait.
            if (frames == 1 && inBetween) std::exchange(inBetween, nullptr)();
        }
        return frames;
    }
    std::function<void()> inBetween;
};
DESCRIBED(Waiter, Component);

class RoutinesTest : public WorldTest {
protected:
    SceneObject& _object = TheScenes().Active().AddChild("Waiter");
    // Must stay below _object, because members are initialised in the order of their declaration.
    Waiter& _waiter = _object.Add<Waiter>();
};

TEST_F(RoutinesTest, ATweenSetsEachFrameAndEndsWithTheLastValue) {
    std::vector<float> set;
    const auto note = [&](float value) { set.push_back(value); };
    EXPECT_EQ(_waiter.FramesOf(Tween(0.2f, Curve::Linear(), note)), 2);
    // Two frames but three values: the tween also sets the curve's start before the first frame
    // passes, then 0.5 and 1.
    ASSERT_EQ(set.size(), 3u);
    EXPECT_FLOAT_EQ(set[1], 0.5f);
    EXPECT_EQ(set[2], 1);

    set.clear();
    EXPECT_EQ(_waiter.FramesOf(Tween(0.25f, {{0, 1}, {1, 0.9f}}, note)), 3);  // a curve that never reaches 1
    EXPECT_EQ(set.back(), 0.9f);
    set.clear();
    // Without a duration the end value is set once, within the start of the routine, so no frame
    // passes.
    EXPECT_EQ(_waiter.FramesOf(Tween(0, note)), 0);
    EXPECT_EQ(set, std::vector<float>{1});
}

TEST_F(RoutinesTest, AWaitForAnAnimatorAlwaysEnds) {
    const std::string name = Write("animators", R"({
        "parameters": {"Show": "trigger", "Deaf": "trigger"},
        "states": {
            "Idle": {"to": {"Show": "Show"}},
            "Busy": {"length": 0.3, "to": {"Idle": "end"}},
            "Show": {"length": 0.5, "to": {"Idle": "end"}},
            "Stay": {"length": 0.5},
            "Turn": {"length": 0.5, "loop": true}}})");
    Animator& animator = *Place(R"({"Animator": ")" + name + R"("})").Get<Animator>();
    Frames(1);

    EXPECT_EQ(_waiter.FramesOf(PlayToEnd(&animator, "Show")), 6);
    EXPECT_EQ(animator.StateName(), "Idle");
    // Stay has no way out and Turn loops, so neither leaves its state; the wait must end after one
    // length of 0.5 seconds all the same.
    EXPECT_EQ(_waiter.FramesOf(PlayToEnd(&animator, "Stay")), 6);
    EXPECT_EQ(_waiter.FramesOf(PlayToEnd(&animator, "Turn")), 6);
    animator.Play("Idle");
    EXPECT_EQ(_waiter.FramesOf(TriggerToEnd(&animator, "Show", "Base Layer.Show")), 7);
    animator.Play("Busy");
    // Busy doesn't listen to Show, so the trigger has to wait until its 0.3 seconds are over and
    // Idle takes it. That is why this takes longer than the 7 frames from Idle.
    EXPECT_EQ(_waiter.FramesOf(TriggerToEnd(&animator, "Show", "Show")), 10);

    EXPECT_EQ(_waiter.FramesOf(PlayToEnd(nullptr, "Show")), 0);
    EXPECT_EQ(_waiter.FramesOf(PlayToEnd(&animator, "Shwo")), 0);
    EXPECT_EQ(_waiter.FramesOf(TriggerToEnd(&animator, "Shwo", "Show")), 0);
    EXPECT_LT(_waiter.FramesOf(TriggerToEnd(&animator, "Deaf", "Show")), 5);
    // No state uses Deaf. The wait gives up and also takes the trigger back, so that it can't fire
    // later.
    EXPECT_FALSE(animator.GetBool("Deaf"));
    _waiter.inBetween = [&] { animator.Host().SetActive(false); };
    EXPECT_EQ(_waiter.FramesOf(PlayToEnd(&animator, "Turn")), 3);
    animator.Host().SetActive(true);
    // Has to be the last case, since the animator is gone afterwards.
    _waiter.inBetween = [&] { Destroy(&animator.Host()); };
    EXPECT_EQ(_waiter.FramesOf(TriggerToEnd(&animator, "Show", "Show")), 4);
}

}  // namespace
}  // namespace Engine
