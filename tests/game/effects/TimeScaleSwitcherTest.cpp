/*
 * Checks two parts that act on scene objects built from JSON. A switcher changes the world's time
 * scale as its object is turned on and off, and an animator state reports its exit along with an
 * object registered on it. The tests drive the real activation and animation frames, then compare
 * the time scale or a log of calls.
 */
#include "game/effects/TimeScaleSwitcher.h"

#include "engine/animation/Animator.h"
#include "game/effects/ObjectStateMachineBehavior.h"
#include "game/state/GameState.h"
#include "game/state/machines/MachineProfile.h"
#include "tests/support/GameFolders.h"
#include "tests/support/WorldTest.h"

using namespace Engine;

namespace Slots {
namespace {

class EffectsTest : public WorldTest {
protected:
    const GameFolders folders;
};

TEST_F(EffectsTest, ADialogSlowsTheGameDownWhileItIsThere) {
    // Placed switched off, so the switcher first acts when the loop activates the object, after
    // the cached and current scales are set.
    const auto dialog = [&](const std::string& location) -> SceneObject& {
        return Place(R"({"off": true, "TimeScaleSwitcher": {"onEnableSwitchType": "SET_TO_DEFAULT",
                         "onDisableSwitchType": "SET_TO_CACHED", "switchLocation": ")" +
                     location + "\"}}");
    };
    const struct {
        const char* location;
        // The scale to return to is the cached one, not the one found on opening: with 1 cached
        // and 1.5 running, closing leaves 1.
        float cached, before, during, after;
    } cases[] = {
        {"BOTH", 2, 2, 1, 2},
        {"BOTH", 0, 1, 1, 1},  // no speed has been chosen yet
        {"BOTH", 1, 1.5f, 1, 1},
        // The test scene is neither the lobby nor a machine, so nothing changes.
        {"LOBBY", 2, 2, 2, 2},
        {"GAME", 2, 2, 2, 2},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(std::string(c.location) + std::to_string(c.cached));
        TimeScaleSwitcher::SetCachedTimeScale(c.cached);
        SetTimeScale(c.before);
        SceneObject& object = dialog(c.location);
        object.SetActive(true);
        EXPECT_EQ(Time().scale, c.during);
        object.SetActive(false);
        EXPECT_EQ(Time().scale, c.after);
    }
}

TEST_F(EffectsTest, AStateActsOnAnObjectAsLongAsThatExists) {
    Write("animators", R"({"states": {"On": {"ObjectStateMachineBehavior": {}}, "Off": {}}})", "Lamp");
    SceneObject& lamp = Place(R"({"Animator": "Lamp", "children": {"Light": {}}})");
    auto* animator = lamp.Get<Animator>();
    auto* state = animator->GetBehaviour<ObjectStateMachineBehavior>();
    std::string heard;
    state->StateExit.Add(state, [&](const StateInfo&) { heard += "exit "; });
    state->ObjectExitOperator = [&](SceneObject& object, const StateInfo&) { heard += object.Name() + " "; };
    state->SetRegisteredGameObject(lamp.Find("Light"));

    const auto leave = [&] {
        animator->Play("On");
        Frames(1);
        animator->Play("Off");
        Frames(1);
        // Empties the log as it is read, so the second call reports its own exit alone.
        return std::exchange(heard, {});
    };
    EXPECT_EQ(leave(), "exit Light ");
    // The light is still registered when it is destroyed; the exit event must still fire, but the
    // operator must not run.
    TheWorld().DestroyNow(*lamp.Find("Light"));
    EXPECT_EQ(leave(), "exit ");
}

}  // namespace
}  // namespace Slots
