#include "engine/render/Camera.h"
#include "tests/engine/render/DrawingTest.h"

namespace Engine {
namespace {

class CameraPictureTest : public DrawingTest {};

// An object outside the screen can be shown on it as a picture.
TEST_F(CameraPictureTest, ShowsWhatItsCameraSees) {
    SceneObject& stage = Add(_scene, {3000, 0}, {});
    AddBox(stage, kRed, {-10, 0}, {20, 40});
    SpriteRenderer& right = AddBox(stage, kBlue.WithAlpha(0.5f), {10, 0}, {20, 20});
    auto& camera = stage.Add<Camera>();
    camera.SetOrthographicSize(20);
    camera.DrawPicture(80, 80);

    Draw();
    auto& shown = Add(_scene, {0, 0}, {80, 80}).Add<SpriteRenderer>();
    shown.SetSprite(camera.TargetTexture());
    camera.SetEnabled(false);
    right.SetColor(kGreen);
    Draw();
    EXPECT_EQ(At(-20, 30), kRed);
    EXPECT_EQ(At(20, 30), kBlack);
    EXPECT_NEAR(At(20, 0).b, 128, 3);  // half transparent over black
    EXPECT_EQ(At(20, 0).r, 0);

    camera.SetEnabled(true);
    Draw();  // the camera's picture is drawn first, so this frame already shows it
    EXPECT_EQ(At(20, 0), kGreen);
}

}  // namespace
}  // namespace Engine
