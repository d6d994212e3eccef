/*
 * Checks how a component reached through Instance() lives: it is made on first use, survives a
 * scene load, gives way to one that a scene already holds, and is out of reach from the moment the
 * application quits until the world is reset. Two empty component types serve as samples. Loads
 * and removals are followed by Frames(1) before the result is checked, so the order of these calls
 * matters.
 */
#include "game/core/objects/VexelSingleton.h"

#include "engine/app/Application.h"
#include "engine/object/Described.h"
#include "tests/support/WorldTest.h"

namespace Slots {

class Harbourmaster : public VexelSingleton<Harbourmaster> {};
DESCRIBED(Harbourmaster, Engine::Component);
class Pilot : public VexelSingleton<Pilot> {};
DESCRIBED(Pilot, Engine::Component);

namespace {

class VexelSingletonTest : public Engine::WorldTest {};

TEST_F(VexelSingletonTest, IsMadeOnceAndOutlivesScenes) {
    const Engine::Ref<Harbourmaster> made = Harbourmaster::Instance();
    ASSERT_TRUE(made);
    EXPECT_EQ(made->Host().Path(), "Singleton Container/(singleton) Slots::Harbourmaster");
    EXPECT_EQ(Pilot::Instance()->Host().Parent(), made->Host().Parent());

    Engine::TheScenes().Load(Write("scenes", "{}"));
    Frames(1);
    EXPECT_EQ(Harbourmaster::Instance(), made);
}

TEST_F(VexelSingletonTest, IsTheOneInTheScene) {
    Engine::SceneObject& placed = Place(R"({"Harbourmaster": {}})");
    EXPECT_EQ(Harbourmaster::Instance(), placed.Get<Harbourmaster>());
    Engine::Destroy(&placed);
    Frames(1);
    // The frame before this lets the destroyed object go. The count of 1 below shows that the new
    // component replaces the old one and doesn't join it.
    ASSERT_TRUE(Harbourmaster::Instance());  // made anew
    EXPECT_EQ(Engine::TheWorld().FindComponents<Harbourmaster>().size(), 1u);
}

TEST_F(VexelSingletonTest, IsOutOfReachOnceTheGameQuits) {
    Harbourmaster::Instance();
    Engine::TheApplication().Quitting();
    EXPECT_FALSE(Harbourmaster::Instance());
    EXPECT_THROW(Harbourmaster::Instance()->Host(), std::exception);
    // Quitting cuts off the access through Instance(), but the component itself stays in the world
    // until Reset().
    EXPECT_TRUE(Engine::TheWorld().FindComponent<Harbourmaster>());

    Engine::TheWorld().Reset();
    EXPECT_TRUE(Harbourmaster::Instance());  // available again in the next session
}

TEST_F(VexelSingletonTest, AnyObjectCanOutliveItsScene) {
    Engine::SceneObject& kept = Place(R"({"DoNotDestroy": {}})");
    // A Ref doesn't keep its object alive. That is why it can tell here which of the two objects
    // went with the old scene.
    const Engine::Ref<Engine::SceneObject> left = &Place("{}");
    const Engine::Ref<Engine::SceneObject> stays = &kept;
    Frames(1);
    Engine::TheScenes().Load(Write("scenes", "{}"));
    Frames(1);
    EXPECT_TRUE(stays);
    EXPECT_FALSE(left);
}

}  // namespace
}  // namespace Slots
