/*
 * Gives drawing tests simple objects to show and a way to read the result. A test adds boxes to
 * the scene, calls Draw and then compares single pixels or asks which object a touch finds.
 * Positions have their origin in the middle of the 1280 x 720 screen with y upwards, and are
 * converted to pixels here. Pixels show the last drawing, so a change to an object needs another
 * Draw first.
 */
#pragma once

#include "engine/render/SpriteRenderer.h"
#include "tests/support/ScreenTest.h"

namespace Engine {

// Draws plain coloured sprites, and reads the pixels of the screen.
class DrawingTest : public ScreenTest {
protected:
    SceneObject& Add(SceneObject& parent, Vector position, Vector size) {
        SceneObject& object = parent.AddChild("Box" + std::to_string(++_count));
        object.place.position = position;
        object.place.size = size;
        return object;
    }
    // A white picture takes on exactly the sprite's colour, so a pixel can be compared with the
    // colour that was set.
    SpriteRenderer& AddSprite(SceneObject& object, Color color) {
        auto& sprite = object.Add<SpriteRenderer>();
        sprite.SetSprite(White());
        sprite.SetColor(color);
        sprite.SetTouchable(true);
        return sprite;
    }
    SpriteRenderer& AddBox(SceneObject& parent, Color color, Vector position = {}, Vector size = {100, 100}) {
        return AddSprite(Add(parent, position, size), color);
    }

    // Colours on the screen after `Draw`; (0, 0) is its middle.
    static void Draw() { Screen().Draw(TheWorld().Root(), false); }
    // Pixels count down from the upper left corner, so y is turned round: At(20, 30) reads pixel
    // (660, 330).
    static Color At(float x, float y) { return AtPixel({640 + x, 360 - y}); }
    static Color AtPixel(Vector pixel) {
        const SDL_Rect one{int(pixel.x), int(pixel.y), 1, 1};
        std::uint8_t rgb[3] = {};
        SDL_RenderReadPixels(Screen().Sdl(), &one, SDL_PIXELFORMAT_RGB24, rgb, 3);
        return {rgb[0], rgb[1], rgb[2]};
    }
    static SceneObject* TouchedAt(float x, float y) {
        return Screen().TouchedAt(TheWorld().Root(), {640 + x, 360 - y});
    }

    // Asks `color` for each pixel, with y = 0 as the top row. Its values are written unchanged, so
    // they must be in the surface's format: alpha, red, green, blue from the highest byte down.
    static std::shared_ptr<Picture> PictureOf(int width, int height,
                                              const std::function<Uint32(int x, int y)>& color) {
        const Pixels pixels(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888));
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x) {
                const SDL_Rect one{x, y, 1, 1};
                SDL_FillRect(pixels.get(), &one, color(x, y));
            }
        return Picture::FromPixels(*pixels);
    }
    const std::shared_ptr<Picture>& White() {
        // Made when first needed and then shared by all sprites of the test.
        if (!_white) _white = PictureOf(4, 4, [](int, int) { return 0xffffffff; });
        return _white;
    }

    // Bound once, when the test object is built. It does not follow if another scene becomes
    // active later.
    SceneObject& _scene = TheScenes().Active();

private:
    std::shared_ptr<Picture> _white;
    int _count = 0;
};

// White is the default Color. A sprite with it shows a picture in the picture's own colours.
inline constexpr Color kRed{255, 0, 0}, kGreen{0, 255, 0}, kBlue{0, 0, 255}, kBlack{0, 0, 0}, kWhite{};

}  // namespace Engine
