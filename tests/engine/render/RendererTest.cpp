/*
 * Draws small scenes and checks single pixels of the result. A typical test adds sprites to
 * _scene, changes a placement, a material or the window, draws, and compares the colours at chosen
 * points. At takes units from the middle of the screen with y upwards, AtPixel counts pixels of
 * the window from its top left. A change shows only in the next Draw, which Quarters calls itself;
 * At and AtPixel read what was drawn last.
 */
#include "engine/render/TextStyle.h"
#include "tests/engine/render/DrawingTest.h"
#include "tests/support/GameFolders.h"

namespace Engine {
namespace {

constexpr Color kYellow{255, 255, 0};

// Red and green on top, blue and yellow below.
constexpr Uint32 kFour[2][2] = {{0xffff0000, 0xff00ff00}, {0xff0000ff, 0xffffff00}};

class RendererTest : public DrawingTest {
protected:
    SpriteRenderer& AddPicture(std::shared_ptr<Picture> picture, Vector position = {}) {
        auto& sprite = Add(_scene, position, picture->Size()).Add<SpriteRenderer>();
        sprite.SetSprite(std::move(picture));
        return sprite;
    }
    SpriteRenderer& AddFour() {
        return AddPicture(PictureOf(40, 40, [](int x, int y) { return kFour[y / 20][x / 20]; }));
    }
    // The colours of its four quarters, in reading order.
    static std::vector<Color> Quarters(float distance = 10) {
        Draw();
        return {At(-distance, distance), At(distance, distance), At(-distance, -distance),
                At(distance, -distance)};
    }
};
using Colors = std::vector<Color>;

TEST_F(RendererTest, PicturesCanBeFlippedTurnedAndScaled) {
    SpriteRenderer& sprite = AddFour();
    Placement& place = sprite.Host().place;
    EXPECT_EQ(Quarters(), Colors({kRed, kGreen, kBlue, kYellow}));
    EXPECT_EQ(At(-20, 20), kRed);  // exactly up to its corner
    EXPECT_EQ(At(-21, 20), kBlack);
    EXPECT_EQ(At(19, -19), kYellow);
    EXPECT_EQ(At(20, -19), kBlack);

    sprite.SetFlip(true, false);
    EXPECT_EQ(Quarters(), Colors({kGreen, kRed, kYellow, kBlue}));
    sprite.SetFlip(true, true);
    EXPECT_EQ(Quarters(), Colors({kYellow, kBlue, kGreen, kRed}));
    sprite.SetFlip(false, false);
    // A negative scale mirrors like SetFlip. The quarters are now 60 units wide, so points at 50
    // lie inside them.
    place.scale = {-3, 3};
    EXPECT_EQ(Quarters(50), Colors({kGreen, kRed, kYellow, kBlue}));
    place.scale = {1, 1};
    place.turn = 90;
    EXPECT_EQ(Quarters(), Colors({kGreen, kYellow, kRed, kBlue}));
    // The middles of the quarters now lie on the axes, and the corners about 28 units out, so
    // points at 20 are inside.
    place.turn = 45;
    Draw();
    EXPECT_EQ(Colors({At(-20, 0), At(0, 20), At(0, -20), At(20, 0)}), Colors({kRed, kGreen, kBlue, kYellow}));
    place.turn = 0;
    // A zero scale leaves no area to draw or to touch, and a transform that cannot be inverted.
    for (const Vector flat : {Vector{0, 1}, {1, 0}, {0, 0}}) {
        place.scale = flat;
        EXPECT_EQ(Quarters(1), Colors(4, kBlack));
        EXPECT_EQ(TouchedAt(0, 0), nullptr);
    }
}

// Pictures such as a wheel can be larger than the triangles that SDL's software renderer draws.
TEST_F(RendererTest, LargePicturesCanBeTurned) {
    constexpr float kWidth = 2000, kHeight = 1000;
    // The colour tells the spot: red grows from left to right, blue from top to bottom.
    const SpriteRenderer& sprite = AddPicture(PictureOf(int(kWidth), int(kHeight), [](int x, int y) {
        return 0xff000000 | Uint32(float(x) * 255 / kWidth) << 16 | Uint32(float(y) * 255 / kHeight);
    }));
    Placement& place = sprite.Host().place;
    for (const float scale : {1.f, 0.4f, 4.f, 60.f})
        for (const float turn : {0.f, 1.f, 45.f, 178.f, 271.5f}) {
            place.scale = {scale, scale};
            place.turn = turn;
            Draw();
            for (const Vector pixel : {Vector{640, 360}, {400, 200}, {900, 380}, {700, 600}, {20, 20}}) {
                // Leads the screen pixel back into the picture's own units to work out its colour:
                // at (500, -250) red is (0.25 + 0.5) * 255 and blue (0.5 + 0.25) * 255, both about
                // 191.
                const Vector own = Screen().Of(sprite.Host()).FromPixel(pixel);
                const bool isInside = std::abs(own.x) < kWidth / 2 - 3 && std::abs(own.y) < kHeight / 2 - 3;
                const Color color = AtPixel(pixel);
                EXPECT_NEAR(color.r, isInside ? (own.x / kWidth + 0.5f) * 255 : 0, 3) << scale << " " << turn;
                EXPECT_NEAR(color.b, isInside ? (0.5f - own.y / kHeight) * 255 : 0, 3)
                    << scale << " " << turn;
            }
        }
}

TEST_F(RendererTest, LessThanAPixelOfAnEnlargedPictureIsSeenAtTheEdge) {
    Placement& place = AddFour().Host().place;
    // The picture is 1600 units wide, so its left edge is at 1430 - 800 = 630. The 10 units up to
    // the screen's edge show a quarter of one picture pixel.
    place.position = {640 + 790, 0}, place.scale = {40, 10};
    Draw();
    EXPECT_EQ(At(639, 10), kRed);
    EXPECT_EQ(At(639, -10), kBlue);
}

// The renderer draws such a picture in pieces, whose edges must not be visible.
TEST_F(RendererTest, ALargeTurnedPictureHasNoSeams) {
    const SpriteRenderer& sprite = AddPicture(PictureOf(600, 600, [](int, int) { return 0xffffffff; }));
    Placement& place = sprite.Host().place;
    // At 2400 units square it covers the screen at any turn, as its sides stay 1200 from the
    // middle and the screen's corners are only about 734 away. A zero byte can then only be
    // background in a gap.
    place.scale = {4, 4};
    for (float turn = 0.5f; turn < 90; turn += 3.7f) {
        place.turn = turn;
        Draw();
        std::vector<std::uint8_t> pixels(1280 * 720 * 3);
        SDL_RenderReadPixels(Screen().Sdl(), nullptr, SDL_PIXELFORMAT_RGB24, pixels.data(), 1280 * 3);
        EXPECT_EQ(std::ranges::count(pixels, 0), 0) << turn;
    }
}

TEST_F(RendererTest, MaterialsChangeOneRendererOrAllThatShareThem) {
    const auto shared = std::make_shared<Material>();
    SpriteRenderer &left = AddBox(_scene, {200, 100, 0}, {-100, 0}),
                   &right = AddBox(_scene, kWhite, {100, 0});
    left.SetMaterial(shared), right.SetMaterial(shared);
    const auto colors = [&] {
        Draw();
        return Colors{At(-100, 0), At(100, 0)};
    };
    // Colours multiply: 200 * 128 / 255 gives 100. Both boxes change, as they hold the same
    // material until OwnMaterial gives one of them its own.
    shared->SetColor("_Color", {128, 255, 255});
    EXPECT_EQ(colors(), Colors({{100, 100, 0}, {128, 255, 255}}));
    right.OwnMaterial().SetColor("_Color", kRed);
    EXPECT_EQ(colors(), Colors({{100, 100, 0}, kRed}));
    left.OwnMaterial().SetFloat("_Visibility", 0.5f);
    EXPECT_EQ(colors(), Colors({{50, 50, 0}, kRed}));

    AddBox(_scene, {0, 0, 100}, {0, 0}, {400, 50}).OwnMaterial().SetShader(Shader::Additive);
    EXPECT_EQ(colors(), Colors({{50, 50, 100}, {255, 0, 100}}));
    EXPECT_EQ(shared->HasProperty("_Visibility"), false);
}

TEST_F(RendererTest, GreyPicturesFollowWhatIsAddedToTheirPage) {
    const auto color = [](Uint32 argb) { return PictureOf(8, 8, [argb](int, int) { return argb; }); };
    SpriteRenderer& sprite = AddPicture(color(0xffff0000));
    sprite.OwnMaterial().SetShader(Shader::Grey);
    Draw();
    // The usual weights for brightness: 0.299 * 255 is 76 for red, 0.587 * 255 is 150 for green.
    EXPECT_EQ(At(0, 0), Color({76, 76, 76}));
    // Made only after the first picture was drawn in grey, so a grey page kept from then would
    // lack it.
    sprite.SetSprite(color(0xff00ff00));
    Draw();
    EXPECT_EQ(At(0, 0), Color({150, 150, 150}));
}

// An object behind two overlapping masks of the same value is drawn only once.
TEST_F(RendererTest, RenderersAreSeenThroughTheMasksOfTheirValue) {
    // Half transparent white over black gives 128; drawn twice it would be lighter.
    SpriteRenderer& symbol = AddBox(_scene, {255, 255, 255, 128}, {}, {600, 300});
    symbol.OwnMaterial().SetInteger("_StencilRef", 7);
    std::vector<SpriteRenderer*> masks;
    // The masks reach from -150 to -50, -50 to 50 and -30 to 70, so the last two overlap.
    for (const float x : {-100.f, 0.f, 20.f}) {
        masks.push_back(&AddBox(_scene, kRed, {x, 0}, {100, 100}));
        masks.back()->OwnMaterial().SetShader(Shader::Mask);
        masks.back()->OwnMaterial().SetInteger("_StencilRef", 7);
    }
    for (const float turn : {0.f, 5.f}) {
        masks[2]->Host().place.turn = turn;
        Draw();
        const Color once{128, 128, 128};
        EXPECT_EQ(Colors({At(-130, 0), At(-20, 0), At(10, 0), At(60, 0)}), Colors(4, once));
        EXPECT_EQ(Colors({At(-160, 0), At(80, 0), At(0, 60)}), Colors(3, kBlack));
        EXPECT_EQ(TouchedAt(10, 0), &symbol.Host());
        EXPECT_EQ(TouchedAt(80, 0), nullptr);
    }
    // Takes away each mask in a different manner: by its value, by its own switch and by its
    // object's.
    masks[0]->OwnMaterial().SetInteger("_StencilRef", 8);
    masks[1]->SetEnabled(false);
    masks[2]->Host().SetActive(false);
    Draw();
    EXPECT_EQ(Colors({At(-130, 0), At(-20, 0), At(10, 0)}), Colors(3, kBlack));
    symbol.OwnMaterial().SetInteger("_StencilRef", 0);
    Draw();
    EXPECT_EQ(At(200, 0), Color({128, 128, 128}));
}

TEST_F(RendererTest, ContentDescribesRenderersAndCameras) {
    const std::string mask =
        Write("data", R"({"Material": {"shader": "Mask", "floats": {"_StencilRef": 3}}})");
    Place(R"({"children": {
        "Eye": {"Camera": {"orthographicSize": 180, "layers": "Reels", "background": "#000040", "viewportMin": [0.5, 0]}},
        "Window": {"size": 50, "layer": "Reels", "SpriteRenderer": {"material": ")" +
          mask + R"("}},
        "Symbol": {"size": 400, "layer": "Reels", "SpriteRenderer": {"sprite": "panel", "color": "#ffffff",
                   "sortingLayer": "Overlay", "sortingOrder": 2, "material": {"floats": {"_StencilRef": 3}}}}}})");
    // The camera fills the right half of the window, whose middle is At(320, 0). Its 180 units
    // above and below the middle take 720 pixels, two for each unit, so the mask of size 50
    // reaches 50 pixels to either side.
    Draw();
    EXPECT_EQ(At(-10, 0), kBlack);
    EXPECT_EQ(At(10, 0), Color({0, 0, 64}));
    EXPECT_NE(At(320 + 49, 49), Color({0, 0, 64}));
    EXPECT_EQ(At(320 + 51, 49), Color({0, 0, 64}));
}

TEST_F(RendererTest, NothingIsLostWithTheDevice) {
    AddFour();
    const Colors before = Quarters();
    SDL_Event event{};
    event.type = SDL_RENDER_DEVICE_RESET;
    // SDL's textures are lost with this event, so they have to be made again from the pictures.
    Screen().OnWindowEvent(event);
    EXPECT_EQ(Quarters(), before);
}

// ---- The window ----

class WindowTest : public RendererTest {
protected:
    // Other tests count on this size of the window that they share.
    ~WindowTest() override { Resize(1280, 720); }
    static void Resize(int width, int height) {
        // Handing the event over directly makes the new size count without SDL's queue being read.
        SDL_SetWindowSize(SDL_RenderGetWindow(Screen().Sdl()), width, height);
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = SDL_WINDOWEVENT_SIZE_CHANGED;
        Screen().OnWindowEvent(event);
    }
};

TEST_F(WindowTest, TheSceneFitsInAnyShape) {
    AddBox(_scene, kRed, {}, {1280, 720});
    struct Case {
        int width, height;
        Vector world, corner;  // the size of the world in units; the first pixel of the box
    };
    // At 1024 by 768 a unit takes 1024 / 1280 = 0.8 pixels: the world is 768 / 0.8 = 960 units
    // high, and the box of 576 pixels leaves bars of (768 - 576) / 2 = 96.
    for (const Case& c : {Case{1920, 1080, {1280, 720}, {0, 0}},
                          {1024, 768, {1280, 960}, {0, 96}},
                          {1440, 720, {1440, 720}, {80, 0}},
                          {640, 360, {1280, 720}, {0, 0}}}) {
        Resize(c.width, c.height);
        EXPECT_EQ(TheWorld().Size(), c.world);
        Draw();
        EXPECT_EQ(AtPixel(c.corner), kRed) << c.width;
        if (c.corner != Vector())
            EXPECT_EQ(AtPixel(c.corner - Vector{float(c.corner.x > 0), float(c.corner.y > 0)}), kBlack);
        EXPECT_EQ(AtPixel({float(c.width - 1) - c.corner.x, float(c.height - 1) - c.corner.y}), kRed);
    }
}

TEST_F(WindowTest, LettersAreMadeForItsPixels) {
    const auto style = TextStyle::Find("Title");
    ASSERT_TRUE(style);
    const Glyph& letter = style->Letter('W');
    const float width = letter.over.rect.w, advance = letter.advance;
    EXPECT_EQ(letter.over.density, 1);
    Resize(1920, 1080);
    for (int i = 0; i < 20; ++i) Draw();
    // This is 1920 / 1280. The letter gets more pixels, but its advance in units must stay the
    // same or laid out text would shift.
    EXPECT_EQ(letter.over.density, 1.5f);
    EXPECT_NEAR(letter.over.rect.w, width, 1);
    EXPECT_EQ(letter.advance, advance);
}

TEST_F(WindowTest, OpensAsItWasLeftUnlessTheDesktopIsTooSmall) {
    const GameFolders folders;
    // Opens the window and leaves it in this size. Returns the one in which it has opened.
    const auto leave = [](int width, int height) {
        const Renderer window(0, 0, "software");
        const SDL_Point size = window.Size();
        SDL_SetWindowSize(SDL_RenderGetWindow(window.Sdl()), width, height);
        window.RememberWindow();
        return Vector{float(size.x), float(size.y)};
    };
    SDL_Rect desktop;
    SDL_GetDisplayUsableBounds(0, &desktop);
    const Vector first = leave(700, 500);
    EXPECT_NEAR(first.x / float(desktop.w), 0.9, 0.01);  // it is narrower than the game
    EXPECT_NEAR(first.x / first.y, 1280. / 720, 0.01);
    // Opens as the call before left it and leaves a width that the desktop cannot hold, so the
    // next call opens like the first.
    EXPECT_EQ(leave(desktop.w + 1, 500), Vector(700, 500));
    EXPECT_EQ(leave(700, 500), first);
}

}  // namespace
}  // namespace Engine
