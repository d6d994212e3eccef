#include "engine/object/Clock.h"
#include "engine/render/Camera.h"
#include "tests/engine/render/DrawingTest.h"

namespace Engine {
namespace {

// These two do the same as surfaces of the interface: one puts its tree on the screen itself, the other shows
// it only through its rectangle.
class OnScreen : public Component {
public:
    void OnDraw(Painter& painter) override { painter.PutOnScreen(Host()); }
    bool ShapesDrawing() const override { return true; }
};
class Window : public Component {
public:
    void OnDraw(Painter& painter) override { painter.Mask(painter.Min(), painter.Max()); }
    bool ShapesDrawing() const override { return true; }
};

class DrawOrderTest : public DrawingTest {
protected:
    // Two boxes lie on each other. The one that is visible must also be the one that is touched.
    void ExpectOnTop(const SpriteRenderer& box) {
        Draw();
        EXPECT_EQ(At(0, 0), box.GetColor());
        EXPECT_EQ(TouchedAt(0, 0), &box.Host());
    }
};

TEST_F(DrawOrderTest, LayerComesBeforeOrderBeforeDistanceBeforeTheTree) {
    SceneObject& group = _scene.AddChild("Group");
    SpriteRenderer& first = AddBox(group, kRed);
    SpriteRenderer& second = AddBox(_scene, kGreen);
    ExpectOnTop(second);

    second.Host().place.z = 1;  // further away
    ExpectOnTop(first);
    second.SetSortingOrder(1);
    ExpectOnTop(second);
    first.SetSortingLayerName("Overlay");
    ExpectOnTop(first);
    second.SetSortingLayerName("Overlay");
    ExpectOnTop(second);
    EXPECT_EQ(second.SortingLayerName(), "Overlay");

    auto& sorting = group.Add<SortingGroup>();
    sorting.SetSortingLayerName("Overlay");
    sorting.SetSortingOrder(5);
    first.SetSortingLayerName("Default");
    ExpectOnTop(first);  // the group's layer counts, not the box's own
    first.SetSortingOrder(-5);
    second.SetSortingOrder(-1);
    ExpectOnTop(first);
    second.SetSortingOrder(0);
    // The orders of the group and its box add up to 0, like the other box's, which is further away.
    ExpectOnTop(first);
    second.Host().place.z = 0;
    ExpectOnTop(second);
}

TEST_F(DrawOrderTest, CamerasShowTheirLayersInTheirDepthAndTheScreenTheRest) {
    SpriteRenderer& reel = AddBox(_scene, kRed, {1000, 0});
    reel.Host().SetLayer(LayerOf("Reels"));
    SpriteRenderer& room = AddBox(_scene, kGreen);
    SceneObject& canvas = Add(_scene, {0, 0}, {10, 10});
    SpriteRenderer& dialog = AddBox(canvas, kBlue);
    canvas.SetActive(false);
    ExpectOnTop(room);

    SceneObject& stand = Add(_scene, {1000, 0}, {});
    auto& camera = stand.Add<Camera>();
    camera.SetLayers({"Reels"});
    camera.SetOrthographicSize(180);  // everything is twice as large as on the screen
    camera.SetDepth(1);
    ExpectOnTop(reel);
    EXPECT_EQ(At(99, 99), kRed);
    EXPECT_EQ(At(101, 0), kBlack);
    const Vector corner = camera.WorldToScreen({1050, 50});
    EXPECT_EQ(corner, Vector(740, 260));
    EXPECT_EQ(camera.ScreenToWorld(corner), Vector(1050, 50));

    camera.SetDepth(-1);
    ExpectOnTop(room);
    camera.SetDepth(1);
    camera.SetEnabled(false);  // its layers are then not drawn at all
    ExpectOnTop(room);
    room.SetEnabled(false);
    Draw();
    EXPECT_EQ(At(0, 0), kBlack);
    EXPECT_EQ(TouchedAt(0, 0), nullptr);

    camera.SetEnabled(true);
    canvas.SetActive(true);
    canvas.Add<OnScreen>();
    ExpectOnTop(dialog);
}

// Trees without anything to draw are skipped, until something in them starts to draw.
TEST_F(DrawOrderTest, WhatBeginsToDrawIsSeenAtOnce) {
    SceneObject& tree = _scene.AddChild("Tree").AddChild("Branch").AddChild("Twig");
    SceneObject& off = tree.AddChild("Off").AddChild("Deep");
    SpriteRenderer& sleeping = AddBox(off, kRed);
    off.Parent()->SetActive(false);
    SpriteRenderer& switchedOff = AddBox(tree, kGreen);
    switchedOff.SetEnabled(false);
    SpriteRenderer& elsewhere = AddBox(_scene, kBlue, {300, 0});
    const auto rest = [&] {
        for (int i = 0; i < 2; ++i) Draw();
        EXPECT_EQ(At(0, 0), kBlack);
    };

    rest();
    off.Parent()->SetActive(true);
    ExpectOnTop(sleeping);
    off.Parent()->SetActive(false);
    rest();
    switchedOff.SetEnabled(true);
    ExpectOnTop(switchedOff);
    switchedOff.SetEnabled(false);
    rest();
    elsewhere.Host().SetParent(&tree, Reparent::KeepLocalPlace);
    elsewhere.Host().place.position = {};
    ExpectOnTop(elsewhere);
    Destroy(&elsewhere.Host());
    TheWorld().Frame(0);
    rest();
    ExpectOnTop(AddBox(tree, kWhite));
}

// Draws boxes in different colours at random places. A touch on a pixel has to find the box with the pixel's
// colour.
TEST_F(DrawOrderTest, AFingerFindsWhatItSees) {
    const char* const layers[] = {"Default", "Particles", "Overlay"};
    const auto chance = [](int oneIn) { return RandomInteger(0, oneIn) == 0; };
    int compared = 0;
    for (int seed = 0; seed < 25; ++seed) {
        SeedRandom(std::uint64_t(seed));
        TheWorld().Reset();
        std::vector<SceneObject*> boxes;
        for (int i = 0; i < 40; ++i) {
            SceneObject& parent = boxes.empty() || chance(2)
                                      ? TheScenes().Active()
                                      : *boxes[std::size_t(RandomInteger(0, int(boxes.size())))];
            const Vector size{RandomNumber(50, 400), RandomNumber(50, 400)};
            SceneObject& box = Add(parent, {RandomNumber(-300, 300), RandomNumber(-200, 200)}, size);
            boxes.push_back(&box);
            if (chance(3)) box.place.turn = RandomNumber(0, 360);
            if (chance(4)) box.place.scale = {RandomNumber(-2, 2), RandomNumber(0.3f, 2)};
            if (chance(4)) box.place.z = float(RandomInteger(-2, 3));
            if (chance(5)) box.SetLayer(LayerOf("Reels"), false);
            SpriteRenderer& sprite = AddSprite(box, {std::uint8_t(i * 6 + 5), std::uint8_t(i), 100});
            if (chance(3)) sprite.SetSortingOrder(RandomInteger(-2, 3));
            if (chance(5)) sprite.SetSortingLayerName(layers[RandomInteger(0, 3)]);
            if (chance(6)) box.Add<Window>();
            if (chance(10)) box.Add<SortingGroup>().SetSortingOrder(RandomInteger(-3, 4));
            if (chance(20)) box.Add<OnScreen>();
            if (chance(4)) sprite.OwnMaterial().SetInteger("_StencilRef", 1);
            if (chance(12)) sprite.OwnMaterial().SetShader(Shader::Mask);
        }
        if (chance(2)) {
            SceneObject& stand = Add(TheScenes().Active(), {RandomNumber(-100, 100), 0}, {});
            stand.place.turn = chance(2) ? 0 : 20;
            auto& camera = stand.Add<Camera>();
            camera.SetLayers({"Reels"});
            camera.SetOrthographicSize(RandomNumber(200, 500));
            camera.SetDepth(chance(2) ? -1 : 1);
        }

        Draw();
        for (int i = 0; i < 300; ++i) {
            const Vector pixel{float(RandomInteger(2, 1278)), float(RandomInteger(2, 718))};
            const Color color = AtPixel(pixel);
            bool isEdge = false;  // a pixel at an edge may belong to either box
            for (const Vector step : {Vector{2, 0}, {-2, 0}, {0, 2}, {0, -2}})
                isEdge |= AtPixel(pixel + step) != color;
            if (isEdge) continue;
            ++compared;
            const SceneObject* touched = Screen().TouchedAt(TheWorld().Root(), pixel + Vector{0.5f, 0.5f});
            const Color expected = touched ? touched->Get<SpriteRenderer>()->GetColor() : kBlack;
            ASSERT_EQ(color, expected) << "seed " << seed << " at " << pixel.x << ", " << pixel.y;
        }
    }
    EXPECT_GT(compared, 5000);
}

}  // namespace
}  // namespace Engine
