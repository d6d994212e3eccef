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
struct Share;
struct View;

// Thrown when a player's window is wanted and nothing could show it.
class NoDisplay : public std::exception {
public:
    const char* what() const noexcept override { return "there is no display"; }
};

// The window, and the drawing of a tree of objects in it. Each camera draws in the order of the tree, unless
// objects are sorted.
class Renderer {
public:
    // "software", "opengl", or "" for the window of a player. That opens as the player has left it if the
    // width is 0.
    Renderer(int width, int height, const char* driver);
    ~Renderer();
    Renderer(const Renderer&) = delete;
    static Renderer* Current();  // null if there is no window
    static bool HasDisplay();    // false in tests and scripted runs, which nobody sees or hears

    void Draw(SceneObject& root, bool present = true);
    void Save(const std::string& file) const;  // saves the last frame
    // For tests: all that `Draw` would draw now, and whose it is.
    std::vector<Quad> Quads(SceneObject& root, std::vector<Share>& shares);

    // ---- Touches: what lies under a pixel exactly as it would be drawn now ----

    // The uppermost object under the pixel that takes touches, or null.
    SceneObject* TouchedAt(SceneObject& root, Vector pixel) const;
    // The present place of an object on the screen. `FromPixel` leads to its own coordinates.
    Painter Of(const SceneObject& object) const;

    // ---- The window ----

    SDL_Point Size() const { return _size; }     // in pixels
    float PixelsPerUnit() const;                 // the scale at which 1280 by 720 units fit into the window
    void OnWindowEvent(const SDL_Event& event);  // handles a new size, and a lost device

    int DisplayRate() const;  // refreshes a second; 0 if presenting does not wait for them
    void SetIcon(const std::string& png);
    void FillScreen();            // or back to a window
    void ComeToFront();           // also from the task bar
    void RememberWindow() const;  // if it has opened as the player had left it

    // ---- For the rest of the renderer ----

    SDL_Renderer* Sdl() const { return _renderer; }
    bool IsSoftware() const { return _isSoftware; }
    Matrix WayOf(const Camera& camera) const {  // from the world to pixels
        return WayOf(camera, {float(_size.x), float(_size.y)});
    }
    void Forget(const Texture& texture) { _batch.Forget(texture); }
    // Called while drawing, if something is missing without which the frame must not be shown. `fetch` gets
    // it, and the frame is drawn again.
    void WaitFor(std::function<void()> fetch) { _missing.push_back(std::move(fetch)); }

    int quads = 0;  // of the last frame

private:
    void TakeSize();
    void FitLetters();
    Matrix ScreenWay() const;
    static Matrix WayOf(const Camera& camera, Vector size);
    std::vector<View> Views(const SceneObject& root) const;  // at least one, beginning with the lowest
    // Fills the batch with the frame.
    void Collect(SceneObject& root, std::vector<Share>* shares = nullptr);
    void CollectOnce(SceneObject& root, std::vector<Share>* shares);
    void DrawPicture(const Camera& camera, SceneObject& root);

    Renderer* _before;  // the one that was current before; tests may have several
    SDL_Window* _window;
    SDL_Renderer* _renderer;
    SDL_Point _size{};
    int _framesUntilFit = 0;
    bool _isAsLeft;
    bool _isSoftware = false;
    Batch _batch;
    std::vector<std::function<void()>> _missing;
};

}  // namespace Engine
