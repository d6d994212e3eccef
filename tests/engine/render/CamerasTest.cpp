/*
 * Checks what cameras, materials, masks, meshes and trails put on the screen, and where virtual
 * cameras lead a camera. Scenes come from JSON or from the boxes of DrawingTest. Camera movement
 * needs Frames and is read back through ScreenToWorld, while pictures need Draw before their
 * pixels are compared. The expected points are chosen close to an edge or a colour change, so a
 * small error in size or place shows up.
 */
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/render/VirtualCamera.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "tests/engine/render/DrawingTest.h"

namespace Engine {
namespace {

class FilmingTest : public DrawingTest {
protected:
    // The screen is 1280 x 720, so this is the point of the world the camera is centred on.
    Vector Middle(const Camera& camera) const { return camera.ScreenToWorld({640, 360}); }
};

// "Elsewhere" has the highest priority but is not on the layer "Reels", so it must never attract
// this camera.
TEST_F(FilmingTest, ACameraGlidesToTheHighestVirtualOneOfItsLayersAndHomeAgain) {
    SceneObject& set = Place(R"({"children": {
        "Camera": {"Camera": {"layers": "Reels"}},
        "Low": {"off": true, "layer": "Reels", "move": [100, 0], "VirtualCamera": {"priority": 1}},
        "High": {"off": true, "layer": "Reels", "move": [0, 200], "VirtualCamera": {"priority": 2, "orthographicSize": 180}},
        "Elsewhere": {"move": [900, 0], "VirtualCamera": {"priority": 9}}}})");
    const Camera& camera = *set.GetInChildren<Camera>();
    Frames(1);
    EXPECT_EQ(Middle(camera), Vector());

    set.Find("High")->SetActive(true);
    // Low is switched on last and still loses, because the priority decides and not the order.
    set.Find("Low")->SetActive(true);
    Frames(18);
    // After 18 frames the camera is halfway between 0 and 200.
    EXPECT_NEAR(Middle(camera).y, 100, 1);
    Frames(30);
    EXPECT_EQ(Middle(camera), Vector(0, 200));
    // The size glides along with the position. An orthographic size is half the visible height, so
    // the upper edge lies at 200 + 180.
    EXPECT_EQ(camera.ScreenToWorld({640, 0}).y, 380);

    camera.Host().SetPosition({5, 0});  // a shake is added to the camera's own movement
    Frames(1);
    EXPECT_EQ(Middle(camera), Vector(5, 200));
    camera.Host().SetPosition({});

    // With High gone, the next best is Low. Once that is off too, the camera returns to its own
    // place.
    Destroy(set.Find("High"));
    Frames(40);
    EXPECT_EQ(Middle(camera), Vector(100, 0));
    set.Find("Low")->SetActive(false);
    Frames(40);
    EXPECT_EQ(Middle(camera), Vector());
}

TEST_F(FilmingTest, AVirtualCameraRidesItsPath) {
    SceneObject& set = Place(R"({"children": {"Camera": {"Camera": {}},
        "Lift": {"VirtualCamera": {"path": [[0, 50], [0, 750]], "offset": [8, 0]}}}})");
    const Camera& camera = *set.GetInChildren<Camera>();
    Frames(1);
    EXPECT_EQ(Middle(camera), Vector(8, 50));  // at the start there is no movement to the right place
    set.GetInChildren<VirtualCamera>()->SetPathPosition(7);
    Frames(1);
    // A later change of the path position is followed gradually, so one frame is not enough to
    // arrive. The offset of 8 is added all along the path.
    EXPECT_LT(Middle(camera).y, 750);
    Frames(120);
    EXPECT_EQ(Middle(camera), Vector(8, 750));
}

TEST_F(FilmingTest, CameraAndSpriteNameOnePictureThatStaysOnTheDevice) {
    Write("data", R"({"RenderTexture": [80, 80]})", "Drum");
    // The camera sees 2 * 40 units on 80 pixels, one unit per pixel. The red box fills the upper
    // half of its view and the blue background stays visible in the lower half.
    SceneObject& set = Place(R"({"children": {
        "Camera": {"Camera": {"targetTexture": "Drum", "layers": "Strips", "orthographicSize": 40, "background": "#0000ff"}},
        "Drum": {"move": [300, 0], "SpriteRenderer": "Drum"}}})");
    SpriteRenderer& symbol = AddBox(set, kRed, {0, 20}, {80, 40});
    symbol.Host().SetLayer(LayerOf("Strips"));
    Draw();
    EXPECT_EQ(At(300, 20), kRed);
    EXPECT_EQ(At(300, -20), kBlue);
    EXPECT_EQ(At(0, 20), kBlack);  // only the camera sees this layer

    const Picture& drum = *set.GetInChildren<Camera>()->TargetTexture();
    SDL_Texture* const onDevice = drum.GetPart().texture->OnDevice(false);
    symbol.SetColor(kGreen);
    Draw();
    EXPECT_EQ(At(300, 20), kGreen);
    // Drawing the picture again must reuse the same device texture and only change what is in it.
    EXPECT_EQ(drum.GetPart().texture->OnDevice(false), onDevice);

    // The device texture is lost here, so the next Draw has to create it again and let the camera
    // fill it anew.
    Texture::AllLeaveDevice();
    Draw();
    EXPECT_EQ(At(300, 20), kGreen);
}

TEST_F(FilmingTest, AMaterialPicksAPartOfAPictureForSpritesAndImages) {
    const auto sheet =
        PictureOf(8, 8, [](int x, int y) { return x >= 4 && y < 4 ? 0xffff0000 : 0xff0000ff; });
    const auto material = std::make_shared<Material>();
    material->SetTexturePart({0.5f, 0.5f}, {0.5f, 0.5f});
    SpriteRenderer& sprite = AddBox(_scene, kWhite, {-100, 0});
    sprite.SetSprite(sheet);
    sprite.SetMaterial(material);
    auto& image = Add(_scene, {100, 0}, {100, 100}).Add<Image>();
    image.SetPicture(sheet);
    image.SetMaterial(material);
    Draw();
    // These points lie in the lower half of both objects, which would be blue if the whole sheet
    // were drawn.
    for (const float x : {-130.f, -70.f, 70.f, 130.f}) EXPECT_EQ(At(x, -30), kRed) << x;
}

TEST_F(FilmingTest, AMeshKeepsItsBlendWhereAMaskCutsIt) {
    SceneObject& window = Add(_scene, {}, {100, 100});
    window.Add<Mask>();
    // The mesh reaches from -150 to 50 and the mask lets -50 to 50 through. At -48 the blend is
    // 102 / 200 = 0.51 of the way, which leaves 0.49 * 255 = 125 of red. If the blend were
    // stretched over the visible piece alone, red would be near 250 there.
    Add(window, {-50, 0}, {200, 100}).Add<MeshRenderer>().SetColors({kRed, kRed, kBlue, kBlue});
    Draw();
    EXPECT_NEAR(At(-48, 0).r, 125, 6);
    EXPECT_NEAR(At(48, 0).b, 252, 6);
    EXPECT_EQ(At(-60, 0), kBlack);
}

TEST_F(FilmingTest, TiltNarrowsTheOtherAxis) {
    // Tilting by 60 degrees halves the width, as cos 60 is 0.5: the box ends at x = 25 instead of
    // 50, while its height stays.
    AddBox(_scene, kRed).Host().place.tilt = {0, 60};
    Draw();
    EXPECT_EQ(At(22, 48), kRed);
    EXPECT_EQ(At(28, 0), kBlack);
}

TEST_F(FilmingTest, ATrailFollowsFadesAndIsClearedWhenSwitchedOn) {
    SceneObject& spark = Place(
        R"({"TrailRenderer": {"widthMultiplier": 10, "startColor": "#ff0000", "endColor": "#ff0000"}})");
    const auto fly = [&] {
        // One call covers 200 units. The object moves before each frame, so every frame sees a new
        // position.
        for (int i = 0; i < 20; ++i) spark.place.position.x += 10, Frames(1);
    };
    fly();
    Draw();
    EXPECT_EQ(At(105, 0), kRed);
    Frames(40);
    Draw();
    EXPECT_EQ(At(105, 0), kBlack);

    // This flight goes from 200 to 400, so x = 305 would lie on its trail if switching the object
    // off and on had kept it.
    fly();
    spark.SetActive(false);
    spark.SetActive(true);
    Draw();
    EXPECT_EQ(At(305, 0), kBlack);
}

}  // namespace
}  // namespace Engine
