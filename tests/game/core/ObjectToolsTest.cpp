/*
 * Checks helpers that work on scene objects: moving a pivot, asking an animator for a parameter,
 * destroying children, colour and aspect arithmetic, and component searches below an object.
 * Objects are described as JSON and placed in the fixture's world, then changed through the helper
 * and inspected directly.
 */
#include "game/core/objects/ObjectTools.h"

#include "engine/animation/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/core/objects/ComponentExtensions.h"
#include "tests/support/WorldTest.h"

namespace Slots::GameUtils {
namespace {

class ObjectToolsTest : public Engine::WorldTest {};

TEST_F(ObjectToolsTest, APivotMovesAndTheRectangleStays) {
    Engine::SceneObject& plain = Place(R"({"size": [100, 50]})");
    SetPivot(plain, {0, 0});
    // Going from the centre to the corner moves the pivot by half the size, so the position
    // changes by -50 and -25 to keep the rectangle in place.
    EXPECT_EQ(plain.place.position, Engine::Vector(-50, -25));

    // Stretching, uneven scale and rotation together would expose an offset worked out without the
    // object's transform.
    Engine::SceneObject& turned =
        Place(R"({"at": "fill", "size": [-40, 0], "scale": [2, 0.5], "turn": 30, "move": [7, 9]})");
    const Engine::Area before = turned.Area();
    SetPivot(turned, {1, 0.25f});
    const Engine::Area after = turned.Area();
    // Compares the same corner in world space before and after; the small tolerance allows for
    // float rounding.
    const Engine::Vector moved = after.toWorld(after.max) - before.toWorld(before.max);
    EXPECT_LT(moved.Length(), 0.01f);
    // The origin must have moved, otherwise the corner check would also pass if SetPivot did
    // nothing.
    EXPECT_NE(after.toWorld.x, before.toWorld.x);
}

TEST_F(ObjectToolsTest, OnlyRunningAnimatorsHaveParameters) {
    const std::string controller =
        Write("animators", R"({"parameters": {"PromptState": 0}, "states": {"Still": {}}})");
    Engine::SceneObject& object = Place(R"({"Animator": ")" + controller + "\"}");
    const auto* animator = object.Get<Engine::Animator>();
    EXPECT_TRUE(HasParameter(animator, "PromptState"));
    // Parameter names are case-sensitive.
    EXPECT_FALSE(HasParameter(animator, "Promptstate"));
    EXPECT_FALSE(HasParameter(animator, ""));
    EXPECT_FALSE(HasParameter(nullptr, "PromptState"));
    object.SetActive(false);
    // The animator still exists, but its object is inactive, so it reports no parameters.
    EXPECT_FALSE(HasParameter(animator, "PromptState"));
}

TEST_F(ObjectToolsTest, ChildrenGoTogether) {
    Engine::SceneObject& object = Place(R"({"children": {"A": {}, "B": {"children": {"C": {}}}}})");
    DestroyAllChildren(object);
    // The children are counted after a frame has run, so they need not be gone as soon as the call
    // returns.
    Frames(1);
    EXPECT_EQ(object.Children().size(), 0u);
}

TEST_F(ObjectToolsTest, LooksAreChanged) {
    // The old alpha of 7 is replaced: 0.5 * 255 = 127.5, which becomes 128.
    EXPECT_EQ(SetAlpha({1, 2, 3, 7}, 0.5f), (Engine::Color{1, 2, 3, 128}));
    EXPECT_FLOAT_EQ(HeightAspectRatio({200, 100}), 0.5f);
    // A zero divisor gives 0 instead of infinity.
    EXPECT_FLOAT_EQ(WidthAspectRatio({200, 0}), 0);
    EXPECT_FLOAT_EQ(HeightAspectRatio({200, 0}), 0);
}

TEST_F(ObjectToolsTest, ASearchBelowLeavesOutTheObjectItself) {
    using Engine::CanvasGroup;
    Engine::SceneObject& top = Place(R"({"CanvasGroup": {}, "children": {
        "A": {"children": {"Deep": {"CanvasGroup": {}}}}, "B": {"off": true, "CanvasGroup": {}}}})");
    const CanvasGroup& own = *top.Get<CanvasGroup>();
    // B is switched off and comes after A, yet it is found before Deep because it is a direct
    // child.
    EXPECT_EQ(GetComponentInOnlyChildren<CanvasGroup>(own)->Host().Name(), "B");
    // Without inactive objects only Deep is left; with them B is added. The component on top
    // itself is not counted in either case.
    EXPECT_EQ(GetComponentsInOnlyChildren<CanvasGroup>(own, false).size(), 1u);
    EXPECT_EQ(GetComponentsInOnlyChildren<CanvasGroup>(own, true).size(), 2u);
}

}  // namespace
}  // namespace Slots::GameUtils
