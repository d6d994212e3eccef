#pragma once

#include <SDL.h>

#include <functional>
#include <string>
#include <vector>

#include "engine/render/Batch.h"
#include "engine/render/Painter.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class Camera;
struct View;

// The window, and the drawing of a tree of objects in it: camera by camera, each in the order of the tree
// unless sorting says otherwise.
class Renderer {
public:
    Renderer(int width, int height, const char* driver);  // "software", "opengl"; "": the player's
    ~Renderer();
    Renderer(const Renderer&) = delete;
    static Renderer* Current();  // none: nothing can be drawn

    void Draw(SceneObject& root, bool present = true);
    void Save(const std::string& file) const;  // the frame that was drawn last

    // ---- Touches: what lies under a pixel exactly as it would be drawn now ----

    // Only what takes touches. The uppermost one; may be none.
    SceneObject* TouchedAt(SceneObject& root, Vector pixel) const;
    // Where an object lies now, on the screen: `FromPixel` leads to its own coordinates.
    Painter Of(const SceneObject& object) const;

    // ---- The window ----

    SDL_Point Size() const { return _size; }     // in pixels
    float PixelsPerUnit() const;                 // where 1280 by 720 units fit
    void OnWindowEvent(const SDL_Event& event);  // another size; what the device has lost is uploaded anew

    int DisplayRate() const;  // refreshes a second; 0: presenting does not wait for them
    void SetIcon(const std::string& png);

    // ---- For the rest of the renderer ----

    SDL_Renderer* Sdl() const { return _renderer; }
    Matrix WayOf(const Camera& camera) const {  // from the world to pixels
        return WayOf(camera, {float(_size.x), float(_size.y)});
    }
    void Forget(const Texture& texture) { _batch.Forget(texture); }
    // For what the next frame shall not be shown without: `fetch` returns with it, and all is drawn anew.
    void WaitFor(std::function<void()> fetch) { _missing.push_back(std::move(fetch)); }

    int calls = 0, quads = 0;  // of the last frame

private:
    void TakeSize();
    void FitLetters();
    Matrix ScreenWay() const;
    static Matrix WayOf(const Camera& camera, Vector size);
    std::vector<View> Views(const SceneObject& root) const;  // from below; one at least
    void Collect(SceneObject& root);                         // all that the frame shows
    void DrawPicture(const Camera& camera, SceneObject& root);

    Renderer* _before;  // that was the current one, as in tests that play the game beside others
    SDL_Window* _window;
    SDL_Renderer* _renderer;
    SDL_Point _size{};
    int _framesUntilFit = 0;
    bool _isSoftware = false;
    Batch _batch;
    std::vector<std::function<void()>> _missing;
};

}  // namespace Engine
