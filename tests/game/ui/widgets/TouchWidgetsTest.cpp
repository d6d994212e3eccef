/*
 * Checks small widgets that answer touches: swipes, touches and clicks, buttons that replace each
 * other, and the dots that stand for pages. Gestures are fed in as pointer events in pixels, and
 * the answers are collected by counters, by the names of active objects or by a small listener
 * that writes down what it hears. Objects that a widget creates or removes are counted after a
 * frame has passed.
 */
#include "engine/ui/Image.h"
#include "game/ui/widgets/CycleButtonGroup.h"
#include "game/ui/widgets/DetectTouch.h"
#include "game/ui/widgets/PageIndicatorController.h"
#include "game/ui/widgets/PageIndicatorsManager.h"
#include "game/ui/widgets/SceneObjectClicked.h"
#include "game/ui/widgets/SwipeDetection.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using Engine::SceneObject;
using Engine::Vector;

class TouchWidgetsTest : public Engine::ScreenTest {};

// Writes both messages into one string, so a single comparison checks which ones came and in which
// order.
class Carousel : public Engine::Component, public ISwipeProtocol {
public:
    void SwipeIsLongEnough(SwipeDetection&) override { heard += "long "; }
    void DidSwipeInDirection(SwipeDetection&, Direction direction) override {
        heard += boost::describe::enum_to_string(direction, "?");
    }
    std::string heard;
};

TEST_F(TouchWidgetsTest, OnlyAQuickLongMoveThatBeginsOnThePanelIsASwipe) {
    SceneObject& object = Place(R"({"SwipeDetection": {"SwipePanel": "Panel"},
                                    "children": {"Panel": {"size": [600, 400]}}})");
    auto& detection = *object.Get<SwipeDetection>();
    auto& carousel = object.Add<Carousel>();
    detection.SwipeProtocol = &carousel;
    const Vector middle{640, 360};
    const auto swipe = [&](Vector from, Vector way, int frames = 5) {
        Press(from);
        // The way is split in two so that the detection sees a movement while the finger is down.
        // The frames between decide how quick the swipe is.
        Move(from + way * 0.5f);
        Frames(frames);
        Move(from + way);
        Release(from + way);
        // This also empties the record, so that each swipe is judged by itself.
        return std::exchange(carousel.heard, {});
    };
    EXPECT_EQ(swipe(middle, {-30, 5}), "long Left");
    EXPECT_EQ(swipe(middle, {100, 5}), "long Right");
    EXPECT_EQ(swipe(middle, {5, -100}), "long Up");
    // Both directions are equally long here, and the vertical one wins. Down is positive because y
    // grows downwards in pixels.
    EXPECT_EQ(swipe(middle, {100, 100}), "long Down");
    EXPECT_EQ(swipe(middle, {-12, 0}), "None");  // shorter than a hundredth of 1280
    // Ninety frames are a second and a half. The length is still reported, but the swipe has taken
    // too long to have a direction.
    EXPECT_EQ(swipe(middle, {-100, 0}, 90), "long None");
    // The panel covers 340 to 940, so this movement ends on it at 400. The place where it begins
    // is what counts.
    EXPECT_EQ(swipe({100, 360}, {300, 0}), "None");  // starts beside the panel
    detection.SwipeEnabled = false;
    EXPECT_EQ(swipe(middle, {-100, 0}), "None");
}

TEST_F(TouchWidgetsTest, ATouchIsDetectedAnywhereAndAClickOnItsObjectOnly) {
    SceneObject& object = Place(R"({"size": [100, 100], "DetectTouch": {}, "SceneObjectClicked": {}})");
    int touches = 0, clicks = 0;
    object.Get<DetectTouch>()->Touched.Add(&object, [&] { ++touches; });
    object.Get<SceneObjectClicked>()->Clicked.Add(&object, [&] { ++clicks; });
    Click(object);
    // This corner lies outside the object in the middle, so it adds a touch but no click.
    Press({5, 5});
    Release({5, 5});
    EXPECT_EQ(touches, 2);
    EXPECT_EQ(clicks, 1);
}

class Speeds : public CycleButtonGroup {
public:
    bool isUnlocked = true;

protected:
    bool ShouldCycleButton() override { return isUnlocked; }
};

TEST_F(TouchWidgetsTest, ButtonsTakeTurnsInOnePlace) {
    SceneObject& object = Place(R"({"children": {
        "Slow": {"Image": "button", "Button": {}}, "Fast": {"off": true, "Image": "button", "Button": {}},
        "Faster": {"off": true, "Image": "button", "Button": {}}}})");
    struct Group : Speeds {
        // The buttons have to be in the list before Initialize is called. They are taken from the
        // object that is passed in, in the order in which the scene names them.
        explicit Group(SceneObject& parent) {
            for (const auto& child : parent.Children())
                _cycleButtons.emplace_back(child->Get<Engine::Button>());
        }
    };
    auto& group = static_cast<Group&>(object.Add(std::make_unique<Group>(object)));
    group.Initialize();
    // Joins the names of all active children, so two buttons shown at once would give a wrong name
    // as well.
    const auto shown = [&] {
        std::string names;
        for (const auto& child : object.Children())
            if (child->IsActive()) names += child->Name();
        return names;
    };
    const auto tap = [&] { return Click(group.GetCurrentButton()), shown(); };
    EXPECT_EQ(tap(), "Fast");
    EXPECT_EQ(tap(), "Faster");
    EXPECT_EQ(tap(), "Slow");
    EXPECT_EQ(tap(), "Fast");
    group.isUnlocked = false;
    // Cycling would have gone on from Fast to Faster. While ShouldCycleButton says no, a tap leads
    // back to the first button.
    EXPECT_EQ(tap(), "Slow");
    // Three buttons have the indices 0 to 2. The first two numbers lie outside and must not keep
    // the last from working.
    for (const int index : {3, -1, 2}) group.SetCurrentButtonIndex(index);
    EXPECT_EQ(shown(), "Faster");
}

TEST_F(TouchWidgetsTest, PagesHaveADotEachAndTheShownOneIsLit) {
    // The template has to be written before the scene is placed, because the scene refers to it as
    // @Dot.
    Write("templates",
          R"({"size": [10, 10], "Image": "coin", "PageIndicatorController": {"OnIndicator": "button"}})",
          "Dot");
    SceneObject& row = Place(R"({"size": [300, 20], "PageIndicatorsManager": {
        "PageIndicatorController": "@Dot", "SpacingRatio": 0.05}})");
    auto& manager = *row.Get<PageIndicatorsManager>();
    manager.CreatePageIndicators(4);
    // The second call has to replace the four dots and not add to them.
    manager.CreatePageIndicators(3);
    Frames(1);
    ASSERT_EQ(row.Children().size(), 3);
    // A lit dot is one whose picture is overridden; the others show the picture of the template.
    const auto lit = [&] {
        std::string all;
        for (const auto& dot : row.Children())
            all += dot->Get<Engine::Image>()->OverridePicture() ? '*' : '.';
        return all;
    };
    EXPECT_EQ(lit(), "*..");
    manager.SetIndex(2);
    // There is no fourth page, so the light stays on the third.
    manager.SetIndex(3);
    EXPECT_EQ(lit(), "..*");
    for (std::size_t i = 0; i < 3; ++i) {
        const SceneObject& dot = *row.Children()[i];
        // The dots of 10 grow to the height of the row, 20. The gap is 0.05 of the width of 300,
        // so the middles are 20 + 15 = 35 apart, with the second dot in the centre.
        EXPECT_EQ(SizeOf(dot), (Vector{20, 20}));
        EXPECT_NEAR(dot.WorldPosition().x, 35 * (float(i) - 1), 0.01);
    }
    // A single page needs no dots. Setting an index must work even then, with nothing to light.
    manager.CreatePageIndicators(1);
    Frames(1);
    EXPECT_TRUE(row.Children().empty());
    manager.SetIndex(0);
}

}  // namespace
}  // namespace Slots
