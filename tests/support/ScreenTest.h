/*
 * Lets tests touch, type into and draw a world without a window. Each simulated touch or key is
 * fed to the input, and then a frame runs so that the world can react to it. One renderer and one
 * folder of game content serve the whole process, while the input and the mounts are set up anew
 * for each test.
 */
#pragma once

#include "engine/input/Input.h"
#include "engine/render/Renderer.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/WorldTest.h"

namespace Engine {

// A world with an invisible screen of 1280 by 720 pixels, the game's pictures and fonts, and simulated
// touches.
class ScreenTest : public WorldTest {
protected:
    ScreenTest() {
        Screen();
        Resources::Mount(GameContent());
        TheInput().Reset();
        TheWorld().input = [] { TheInput().Step(); };
    }
    ~ScreenTest() override { TheWorld().input = nullptr; }

    SceneObject& Place(const std::string& text) {
        const std::string name = Write("templates", text);
        // Write has unmounted everything but the test's own folder, so the game's content has to
        // be mounted again before the template is placed.
        Resources::Mount(GameContent());
        SceneObject& placed = Content::Place(name);
        EXPECT_EQ(Content::Faults(), std::vector<std::string>());
        return placed;
    }

    // ---- Touches and keys: each step takes one frame ----

    static Vector PixelOf(const SceneObject& object) {
        // The middle is found in the area's own coordinates and transformed afterwards: corners
        // (0, 0) and (100, 40) give (50, 20) before toWorld.
        const Area area = Screen().Of(object).area;
        return area.toWorld((area.min + area.max) * 0.5f);
    }
    static void Press(Vector pixel, std::int64_t finger = 0) { Feed(TouchPhase::Began, pixel, finger); }
    static void Move(Vector pixel, std::int64_t finger = 0) { Feed(TouchPhase::Moved, pixel, finger); }
    static void Release(Vector pixel, std::int64_t finger = 0) { Feed(TouchPhase::Ended, pixel, finger); }
    static void Click(const SceneObject& object) {
        // Taken once, so that the release hits the same pixel even if the press moves the object.
        const Vector pixel = PixelOf(object);
        Press(pixel);
        Release(pixel);
    }
    static void Type(std::string_view text) {
        TheInput().FeedText(text);
        Frames(1);
    }
    static void Stroke(Key key) {
        TheInput().FeedKey(key);
        Frames(1);
    }

    // ---- Pictures, for looking at them during development ----

    static void Save(const std::string& file) {
        Screen().Draw(TheWorld().Root(), false);
        Screen().Save(file);
    }

    static Renderer& Screen() {
        static Renderer renderer = [] {
            // The 0 keeps a video driver that the environment already names.
            SDL_setenv("SDL_VIDEODRIVER", "dummy", 0);
            return Renderer(1280, 720, "software");
        }();
        return renderer;
    }

private:
    static void Feed(TouchPhase phase, Vector pixel, std::int64_t finger) {
        TheInput().FeedTouch(finger, phase, pixel);
        Frames(1);
    }
    static const std::shared_ptr<ResourceFolder>& GameContent() {
        static const auto content = std::make_shared<ResourceFolder>("build/content/game");
        return content;
    }
};

}  // namespace Engine
