/*
 * Draws images and reads colours back from the rendered screen, so most tests judge pixels rather
 * than the state of the component. The fixture gives the image a picture that is red on the left
 * and blue on the right, which makes stretching, tiling and cutting visible as a short string. The
 * tests then change fields or call setters, draw again and compare.
 */
#include "engine/ui/Image.h"

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/engine/render/DrawingTest.h"

namespace Engine {
namespace {

class ImageTest : public DrawingTest {
protected:
    // An image of 200 by 100 units in the middle of the screen.
    Image& Make(const std::string& fields) {
        Image& image = *Place(R"({"size": [200, 100], "Image": {)" + fields + "}}").Get<Image>();
        image.SetPicture(PictureOf(40, 40, [](int x, int) { return x < 20 ? 0xffff0000 : 0xff0000ff; }));
        return image;
    }
    // Its colours at five places from left to right: "r" for red, "b" for blue, "-" for none.
    static std::string Row(float y = 0) {
        Draw();
        std::string row;
        // The image spans x from -100 to 100, so a stretched picture changes from red to blue at 0
        // and reads "rrrbb".
        for (const float x : {-90.f, -65.f, -5.f, 45.f, 90.f}) {
            const Color color = At(x, y);
            row += color.r > 128 ? 'r' : color.b > 128 ? 'b' : '-';
        }
        return row;
    }
};

TEST_F(ImageTest, FillsItsRectangleInManyWays) {
    const struct {
        // Tiles are 40 units wide, counted from the left edge: x = -65 is 35 units in and blue, x
        // = -5 is 95 - 80 = 15 units into the third tile and red. "FromTop" with 0.4 covers y from
        // 50 down to 10 and misses the row at y = 0.
        const char *fields, *row;
    } cases[] = {
        {R"("fill": "Whole")", "rrrbb"},
        {R"("fill": "FromLeft", "fillAmount": 0.75)", "rrrb-"},
        {R"("fill": "FromRight", "fillAmount": 0.25)", "----b"},
        {R"("fill": "FromTop", "fillAmount": 0.4)", "-----"},
        {R"("fill": "FromLeft", "fillAmount": 0)", "-----"},
        {R"("preserveAspect": true)", "--rb-"},
        {R"("tiled": true)", "rbrbb"},
    };
    for (const auto& [fields, row] : cases) {
        Image& image = Make(fields);
        EXPECT_EQ(Row(), row) << fields;
        // The images share one place, so this one must be off before the next is drawn.
        image.Host().SetActive(false);
    }
}

TEST_F(ImageTest, IsNotMirroredIfItsBordersLeaveNoRoom) {
    Image& image = Make(R"("fill": "Whole")");
    image.Host().place.size.x = -200;
    EXPECT_EQ(Row(), "-----");
}

TEST_F(ImageTest, FillsLikeAClock) {
    Image& image = Make(R"("fill": "Clockwise")");
    const auto quarters = [&](float amount) {  // clockwise, starting at the upper right
        image.SetFillAmount(amount);
        Draw();
        std::string seen;
        for (const Vector at : {Vector{50, 20}, {50, -20}, {-50, -20}, {-50, 20}})
            seen += At(at.x, at.y) == kBlack ? '-' : '#';
        return seen;
    };
    EXPECT_EQ(quarters(0), "----");
    EXPECT_EQ(quarters(0.25f), "#---");
    EXPECT_EQ(quarters(0.5f), "##--");
    // 0.8 of a turn is 288 degrees; the last place lies at about 292 degrees and stays empty.
    EXPECT_EQ(quarters(0.8f), "###-");
    EXPECT_EQ(quarters(1), "####");
}

TEST_F(ImageTest, ShowsAnotherPictureForAWhile) {
    Image& image = Make(R"("color": "#ffffff")");
    image.SetOverridePicture(PictureOf(4, 4, [](int, int) { return 0xff0000ff; }));
    EXPECT_EQ(Row(), "bbbbb");
    image.SetOverridePicture(nullptr);
    EXPECT_EQ(Row(), "rrrbb");
    image.SetPicture(nullptr);
    EXPECT_EQ(Row(), "-----");
    image.SetNativeSize();
}

TEST_F(ImageTest, ControlsAndGroupsColourItWithoutTouchingItsColour) {
    SceneObject& object = Place(
        R"({"size": [200, 100], "Image": {}, "CanvasGroup": 0.5, "Button": {"disabledColor": "#ff0000"}})");
    Image& image = *object.Get<Image>();
    image.SetPicture(White());
    Frames(1);
    Draw();
    // White at half alpha over black gives 255 * 0.5 = 127.5.
    EXPECT_NEAR(At(0, 0).g, 128, 1);
    object.Get<Button>()->SetInteractable(false);
    object.Get<CanvasGroup>()->SetAlpha(1);
    Frames(1);
    Draw();
    EXPECT_EQ(At(0, 0), kRed);
    EXPECT_EQ(image.Color(), kWhite);
}

}  // namespace
}  // namespace Engine
