/*
 * Checks widgets that fit elements to the screen: offsets and anchors taken from a safe area,
 * scale and position from an aspect ratio, size from a parent. Each test builds a small scene from
 * JSON with Place, sets the window or the safe area where these matter, and reads the resulting
 * placement. Both settings outlive a single test, so the fixture puts them back when it is
 * destroyed.
 */
#include "engine/render/Camera.h"
#include "engine/ui/Rectangle.h"
#include "game/ui/widgets/AspectRatioAdjuster.h"
#include "game/ui/widgets/SafeAreaOffset.h"
#include "tests/support/ScreenTest.h"

namespace Slots {
namespace {

using Engine::SceneObject;
using Engine::Vector;

class FittingTest : public Engine::ScreenTest {
protected:
    ~FittingTest() override {
        Engine::SetSafeArea(std::nullopt);
        // Tests that never call SetScreen reckon with this size, such as 128 / 1280 = 0.1 for an
        // anchor.
        SetScreen(1280, 720);
    }
    static void SetScreen(int width, int height) {  // in pixels
        SDL_SetWindowSize(SDL_RenderGetWindow(Screen().Sdl()), width, height);
        SDL_Event resized{};
        resized.type = SDL_WINDOWEVENT;
        resized.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
        // The event is handed over directly, so no event loop has to run before the new size
        // counts.
        Screen().OnWindowEvent(resized);
    }
};

TEST_F(FittingTest, ElementsStayOutOfTheWayOfNotches) {
    // An element's edge moves by the margin of the named safe area edge, which need not be the
    // same edge. In the third case the right edge takes the left margin and moves 132 inwards.
    // With isAdditive the right edge moves outwards instead, by +100.
    const struct {
        const char* correlations;
        Vector min, max;  // how far the corners have moved, in pixels
    } cases[] = {
        {R"({"elementEdge": "Left", "safeAreaEdge": "Left"})", {132, 0}, {}},
        {R"({"elementEdge": "Right", "safeAreaEdge": "Right", "isAdditive": true})", {}, {100, 0}},
        {R"([{"elementEdge": "Left", "safeAreaEdge": "Left"}, {"elementEdge": "Right", "safeAreaEdge": "Left"}])",
         {132, 0},
         {-132, 0}},
        {R"([{"elementEdge": "Bottom", "safeAreaEdge": "Bottom"}, {"elementEdge": "Top", "safeAreaEdge": "Top"}])",
         {0, 63},
         {}},
    };
    SetScreen(2436, 1125);
    // The rectangle is a position and a size: 132 + 2204 leaves 100 of 2436 pixels at the right,
    // and 63 + 1062 = 1125 leaves none at the top.
    Engine::SetSafeArea(Engine::Rectangle{{132, 63}, {2204, 1062}});
    for (const auto& [correlations, min, max] : cases) {
        SceneObject& object = Place(R"({"Canvas": {}, "at": "fill", "children": {"Surface": {"Canvas": {},
            "at": "fill", "children": {"Bar": {"at": "fill", "SafeAreaOffset": {"canvas": "Surface",
                "edgeCorrelations": )" +
                                    std::string(correlations) + "}}}}}}");
        SceneObject& bar = *object.Find("Surface/Bar");
        for (int i = 0; i < 2; ++i) {  // enabling it a second time must not move it again
            const auto pixels = [](Vector units) { return units * Screen().PixelsPerUnit(); };
            // Offsets are in units, so they are turned into pixels first; half a pixel is allowed
            // for rounding.
            EXPECT_LT((pixels(OffsetMin(bar.place)) - min).Length(), 0.5f) << correlations;
            EXPECT_LT((pixels(OffsetMax(bar.place)) - max).Length(), 0.5f) << correlations;
            object.SetActive(false);
            object.SetActive(true);
        }
    }
    SceneObject& lost = Place(R"({"SafeAreaOffset": {"edgeCorrelations": []}})");
    EXPECT_EQ(Engine::LoggedProblems(),
              std::vector{"warning: " + lost.Name() + ": No canvas set to safe area offset"});
}

TEST_F(FittingTest, ADeviceCanBeTriedOn) {
    SceneObject& object =
        Place(R"({"at": "fill", "Canvas": {}, "children": {"Surface": {"Canvas": {}}, "Bar": {
        "at": "fill", "SafeAreaOffset": {
            "canvas": "Surface", "edgeCorrelations": {"elementEdge": "Left", "safeAreaEdge": "Left"},
            "safeAreaOverride": {"screenWidth": 2560, "screenHeight": 1440, "leftMargin": 100}}}}})");
    SceneObject& bar = *object.Find("Bar");
    // The override replaces the real screen too: 100 pixels at 1440 / 720 = 2 pixels per unit make
    // 50 units.
    bar.Get<SafeAreaOffset>()->ApplyOverrideSafeArea();
    EXPECT_EQ(OffsetMin(bar.place).x, 50);  // that screen has two pixels for each unit
    object.SetActive(false);
    EXPECT_EQ(OffsetMin(bar.place).x, 0);
}

TEST_F(FittingTest, ARectangleCoversTheSafeArea) {
    Engine::SetSafeArea(Engine::Rectangle{{128, 0}, {1024, 720}});
    SceneObject& object =
        Place(R"({"at": "fill", "children": {"Surface": {"Canvas": {}}, "Safe": {"at": "fill"}},
        "RectToSafeArea": {"canvas": "Surface", "safeAreaRectTransform": "Safe"}})");
    const Engine::Placement& place = object.Find("Safe")->place;
    // Anchors are fractions of the screen: 128 / 1280 = 0.1 and (128 + 1024) / 1280 = 0.9.
    EXPECT_EQ(place.anchorMin, (Vector{0.1f, 0}));
    EXPECT_EQ(place.anchorMax, (Vector{0.9f, 1}));
    Engine::SetSafeArea(std::nullopt);
    object.SetActive(false);
    object.SetActive(true);
    EXPECT_EQ(place.anchorMin, Vector());
    EXPECT_EQ(place.anchorMax, (Vector{1, 1}));
}

TEST_F(FittingTest, NarrowScreensGetTheLargerValue) {
    // The scale falls from 6 at the smallest ratio to 5 at the largest and is held there outside
    // the range. A width of 1260 gives 1260 / 720 = 1.75, halfway between 1.5 and 2, so 5.5. An
    // empty range gives 6, and a reversed one gives 5 here.
    const struct {
        int width;
        float min, max, scale;
    } cases[] = {
        {960, 1.5f, 2, 6},  {1080, 1.5f, 2, 6}, {1260, 1.5f, 2, 5.5f}, {1440, 1.5f, 2, 5},
        {2000, 1.5f, 2, 5}, {1440, 2, 2, 6},    {2000, 2, 2, 6},       {1000, 2, 1, 5},
    };
    for (const auto& [width, min, max, scale] : cases) {
        SetScreen(width, 720);
        const std::string range =
            "\"AspectRatioMin\": " + std::to_string(min) + ", \"AspectRatioMax\": " + std::to_string(max);
        SceneObject& object =
            Place(R"({"ScaleAspectRatioAdjuster": {"ValueMin": 5, "ValueMax": 6, )" + range + "}}");
        Frames(1);
        EXPECT_NEAR(object.place.scale.x, scale, 0.001) << width << ' ' << range;
    }
}

TEST_F(FittingTest, ScreensAreMovedByTheShapeThatACameraTellsOf) {
    SceneObject& object = Place(R"({"children": {"Panel": {"move": [0, 100]}}, "ObjectCamAspectRatioOffset": {
        "transform": "Panel", "SixteenNine": [0, 40], "FourThree": [5, 0]}})");
    const Engine::Object* component = object.Components().front().get();
    // The operation is found by its name and takes untyped pointers, so the argument must be
    // exactly a std::string.
    const auto tell = [&](std::string aspect) {
        const void* const arguments[] = {&aspect};
        Engine::ClassOf(*component)
            .FindOperation("OffsetObject")
            ->call(*object.Components().front(), arguments);
        return object.Find("Panel")->place.position;
    };
    EXPECT_EQ(tell("1.60"), (Vector{0, 100}));
    // Offsets add up from call to call, so the order of these lines matters: 100 + 40 = 140, and
    // the next call adds 5 to x only.
    EXPECT_EQ(tell("1.78"), (Vector{0, 140}));
    EXPECT_EQ(tell("1.33"), (Vector{5, 140}));
}

TEST_F(FittingTest, ARectangleTakesItsParentsSizeOnce) {
    SceneObject& parent = Place(R"({"size": [300, 200], "children": {
        "Cover": {"size": [10, 10], "SetToParentSize": {"SetWidth": true, "SetHeight": true}},
        "Late": {"size": [10, 10], "SetToParentSize": {"SetWidth": true, "OnAwake": false, "OnFirstLateUpdate": true}}
    }})");
    EXPECT_EQ(SizeOf(*parent.Find("Late")), (Vector{10, 10}));
    Frames(1);
    // Both sizes have been taken by now, so neither child may follow the parent to 500.
    parent.place.size = {500, 500};
    Frames(1);
    EXPECT_EQ(SizeOf(*parent.Find("Cover")), (Vector{300, 200}));
    EXPECT_EQ(SizeOf(*parent.Find("Late")), (Vector{300, 10}));
}

TEST_F(FittingTest, ALargeRectangleKeepsItsDistances) {
    SceneObject& parent = Place(R"({"size": [900, 600], "children": {"Panel": {
        "at": "fill", "RectTransformMaxSizeOffset": {"transform": "Panel", "width": true, "height": true,
            "maxSize": [800, 700], "offsets": {"left": 50, "right": 60, "top": 5, "bottom": 5}}}}})");
    Frames(1);
    // The width of 900 exceeds 800, so the offsets apply: 900 - 50 - 60 = 790. The height of 600
    // is below 700 and stays whole.
    EXPECT_EQ(SizeOf(*parent.Find("Panel")), (Vector{790, 600}));
}

}  // namespace
}  // namespace Slots
