/*
 * Opens the window with its SDL renderer, and turns the cameras of the running scenes into frames.
 * A frame is collected first: cameras with a target texture draw their pictures, then each view of
 * the screen puts its quads into the shared batch, which is drawn at the end. If a pass leaves
 * something to fetch, that is fetched and the pass is repeated. Questions about touches and
 * painters build the same views, so that they agree with what is drawn. The size of the window in
 * pixels determines the scale of all this and the size of the world.
 */
#include "engine/render/Renderer.h"

#include <SDL_image.h>
#include <SDL_ttf.h>

#include "engine/render/Camera.h"
#include "engine/render/TextStyle.h"
#include "engine/render/View.h"
#include "engine/render/XWindow.h"
#include "engine/scene/Component.h"
#include "engine/scene/World.h"
#include "engine/storage/Preferences.h"

namespace Engine {
namespace {

constexpr int kLeastWidth = 640, kLeastHeight = 360;  // at which the small letters can still be read
constexpr const char *kWidth = "window-width", *kHeight = "window-height", *kState = "window-state";
// The only window flags that are stored and restored. Everything else in the flags is masked out.
constexpr std::int64_t kStates = SDL_WINDOW_FULLSCREEN_DESKTOP | SDL_WINDOW_MAXIMIZED;

// The renderer made last. Each one remembers its predecessor and puts it back when it is deleted,
// so they must be deleted in reverse order.
Renderer* current = nullptr;

// Only these show a window. If none of them could, SDL would go on to drivers that open one which nobody
// sees.
const char* DriversWithWindows() { return std::getenv("WAYLAND_DISPLAY") ? "x11,wayland" : "x11"; }

// The desktop's message bus is also found here if nothing else says where it is.
bool HasBusOfUser() {
    const char* const folder = std::getenv("XDG_RUNTIME_DIR");
    return folder && std::filesystem::exists(std::filesystem::path(folder) / "bus");
}

// In the middle of what the desktop's panels leave free. The first window, and one that was left on a larger
// display, fill most of that. The rest is for the window's frame.
SDL_Rect PlaceOnDesktop() {
    constexpr float kShare = 0.9f;
    // Stays as it is if SDL cannot tell the usable area.
    SDL_Rect free{0, 0, 1280, 720};
    SDL_GetDisplayUsableBounds(0, &free);
    std::int64_t width = Preferences::GetInteger(kWidth), height = Preferences::GetInteger(kHeight);
    if (width < kLeastWidth || height < kLeastHeight || width > free.w || height > free.h) {
        // Keeps the shape of 1280 by 720. A free area of 1920 by 1040 allows a scale of 1.44, of
        // which nine tenths are 1.3, so the window gets about 1664 by 936.
        const float scale = kShare * std::min(float(free.w) / 1280, float(free.h) / 720);
        width = std::int64_t(1280 * scale), height = std::int64_t(720 * scale);
    }
    return {free.x + (free.w - int(width)) / 2, free.y + (free.h - int(height)) / 2, int(width), int(height)};
}

}  // namespace

Renderer* Renderer::Current() { return current; }

bool Renderer::HasDisplay() {
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) != "dummy" && std::string_view(driver) != "offscreen";
}

// A width of 0 asks for the window as the player left it, and only such a window is remembered
// later. The hints come first, because SDL reads them when it starts the video or creates the
// window and the renderer.
Renderer::Renderer(int width, int height, const char* driver) : _isAsLeft(width == 0) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver);
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // a press that brings the window to the front
    SDL_SetHint(SDL_HINT_APP_NAME, "Lantern Quay Slots");  // as the desktop names who keeps the screen on
    // Without a message bus SDL would try to start one, which takes long and mostly fails.
    if (!HasBusOfUser()) setenv("DBUS_SESSION_BUS_ADDRESS", "disabled:", false);
    // An empty driver name leaves the choice to SDL and stands for a player's window. Only that
    // one must be visible, tries OpenGL first, waits for the display and has a least size.
    const bool isForPlayer = !*driver;
    if (isForPlayer) SDL_SetHint(SDL_HINT_VIDEODRIVER, DriversWithWindows());
    const bool isOpen = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    // Asked before isOpen, so that for a player a failed start is also reported as NoDisplay. The
    // video is closed here because the destructor does not run after a throw in the constructor.
    if (isForPlayer && !HasDisplay()) {
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
        throw NoDisplay();
    }
    if (!isOpen) throw std::runtime_error(SDL_GetError());
    TTF_Init();
    SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height};
    Uint32 state = SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    if (_isAsLeft) place = PlaceOnDesktop(), state |= Uint32(Preferences::GetInteger(kState) & kStates);
    const auto open = [&](Uint32 flags) {
        return SDL_CreateWindow("Lantern Quay Slots", place.x, place.y, place.w, place.h, flags | state);
    };
    // The renderer would close a window that is not made for OpenGL, and open another one.
    _window = isForPlayer ? open(SDL_WINDOW_OPENGL) : nullptr;
    if (!_window) _window = open(0);
    // Target textures are needed for the cameras that draw pictures.
    const Uint32 wishes = SDL_RENDERER_TARGETTEXTURE | (isForPlayer ? SDL_RENDERER_PRESENTVSYNC : 0);
    _renderer = _window ? SDL_CreateRenderer(_window, -1, wishes) : nullptr;
    if (!_renderer) throw std::runtime_error(SDL_GetError());
    if (isForPlayer) SDL_SetWindowMinimumSize(_window, kLeastWidth, kLeastHeight);
    SDL_RendererInfo info;
    SDL_GetRendererInfo(_renderer, &info);
    _isSoftware = info.flags & SDL_RENDERER_SOFTWARE;
    // Happens after the checks above, so that the earlier renderer stays the current one if this
    // one cannot be opened.
    _before = std::exchange(current, this);
    TakeSize();
}

Renderer::~Renderer() {
    // Must come before the renderer is destroyed, because SDL frees the textures of a renderer
    // along with it.
    Texture::AllLeaveDevice();
    current = _before;
    SDL_DestroyRenderer(_renderer);
    SDL_DestroyWindow(_window);
}

// ---- The window ----

void Renderer::TakeSize() {
    SDL_GetWindowSizeInPixels(_window, &_size.x, &_size.y);  // the renderer may learn it a frame later
    // At least one pixel, so that the scale is never 0 in the divisions below.
    _size = {std::max(1, _size.x), std::max(1, _size.y)};
    TheWorld().SetSize({float(_size.x) / PixelsPerUnit(), float(_size.y) / PixelsPerUnit()});
}

// The largest scale at which 1280 by 720 units fit into the window. 1920 by 1200 pixels give 1.5,
// and the world is then 1280 by 800 units.
float Renderer::PixelsPerUnit() const { return std::min(float(_size.x) / 1280, float(_size.y) / 720); }

void Renderer::OnWindowEvent(const SDL_Event& event) {
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED) {
        TakeSize();
        // Starts anew with each change, so FitLetters waits until the size has been the same for
        // some frames.
        _framesUntilFit = 10;
    }
    if (event.type == SDL_RENDER_DEVICE_RESET || event.type == SDL_RENDER_TARGETS_RESET)
        Texture::AllLeaveDevice();
}

// Answers 0 if frames are not held back by the display, or if its rate is unknown.
int Renderer::DisplayRate() const {
    SDL_RendererInfo info;
    SDL_DisplayMode mode;
    const bool isInStep =
        SDL_GetRendererInfo(_renderer, &info) == 0 && info.flags & SDL_RENDERER_PRESENTVSYNC;
    const bool isKnown = SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(_window), &mode) == 0;
    return isInStep && isKnown ? mode.refresh_rate : 0;
}

void Renderer::SetIcon(const std::string& png) {
    // The 1 lets SDL close the stream. Bytes that are no picture leave the icon as it was.
    const Pixels icon(IMG_Load_RW(SDL_RWFromConstMem(png.data(), int(png.size())), 1));
    if (icon) SDL_SetWindowIcon(_window, icon.get());
}

void Renderer::FillScreen() {
    // SDL's flag for the desktop kind of full screen contains this bit too, so the test finds both
    // kinds.
    const bool isFilled = SDL_GetWindowFlags(_window) & SDL_WINDOW_FULLSCREEN;
    SDL_SetWindowFullscreen(_window, isFilled ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
}

void Renderer::ComeToFront() {
    // The SDL calls below are only the fallback. A minimized window is restored before it is
    // raised.
    if (XWindow::BringToFront(_window)) return;
    if (SDL_GetWindowFlags(_window) & SDL_WINDOW_MINIMIZED) SDL_RestoreWindow(_window);
    SDL_RaiseWindow(_window);
}

void Renderer::RememberWindow() const {
    if (!_isAsLeft) return;
    const std::int64_t state = SDL_GetWindowFlags(_window) & kStates;
    Preferences::SetInteger(kState, state);
    if (state != 0) return;  // the size from before is that to which the window returns
    SDL_Point size;
    // In the units of SDL_CreateWindow, which may differ from pixels on a dense display.
    SDL_GetWindowSize(_window, &size.x, &size.y);
    Preferences::SetInteger(kWidth, size.x);
    Preferences::SetInteger(kHeight, size.y);
}

void Renderer::Save(const std::string& file) const {
    // Rows of 24-bit pixels may be padded, so the pitch of the surface is passed on when reading.
    const Pixels picture(SDL_CreateRGBSurfaceWithFormat(0, _size.x, _size.y, 24, SDL_PIXELFORMAT_RGB24));
    SDL_RenderReadPixels(_renderer, nullptr, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch);
    if (IMG_SavePNG(picture.get(), file.c_str()) != 0)
        throw std::runtime_error("cannot write " + file + ": " + IMG_GetError());
}

// Makes the letters anew for the size of the window, so that they are sharp. Waits until the player has
// finished changing the size.
void Renderer::FitLetters() {
    // Below 0 nothing is pending. A count of 10 lets ten frames pass, and the eleventh finds 0,
    // leaves -1 behind and fits the letters once.
    if (_framesUntilFit < 0 || _framesUntilFit-- > 0) return;
    TextStyle::FitAllTo(PixelsPerUnit());
}

// ---- Cameras ----

Matrix Renderer::ScreenWay() const {
    const float scale = PixelsPerUnit();
    // Units have their origin in the middle with y growing upwards, pixels at the top left with y
    // growing downwards. At 1920 by 1080, the place (100, 100) becomes the pixel (1110, 390).
    return {scale, 0, 0, -scale, float(_size.x) / 2, float(_size.y) / 2};
}

Matrix Renderer::WayOf(const Camera& camera, Vector size) {
    // The viewport is given in shares of the size, with y growing upwards.
    const Vector from = camera._viewportMin * size, to = camera._viewportMax * size, fill = to - from;
    // The orthographic size is half of the visible height in units: at 5, a viewport 1080 pixels
    // high gets 108 pixels for each unit. Without one, 1280 by 720 units fit into the viewport.
    const float own = camera._orthographicSize > 0 ? fill.y / 2 / camera._orthographicSize
                                                   : std::min(fill.x / 1280, fill.y / 720);
    const float scale = own / camera._shot.width;
    const Matrix lens{scale, 0, 0, -scale, (from.x + to.x) / 2, size.y - (from.y + to.y) / 2};

    Matrix stand = camera.Host().Area().toWorld;
    stand.x += camera._shot.shift.x, stand.y += camera._shot.shift.y;
    if (stand.IsUpright()) return lens * Matrix{1, 0, 0, 1, -stand.x, -stand.y};
    // Dividing by the length leaves only the turn of the host, so that its scale does not zoom the
    // camera.
    const float length = std::hypot(stand.a, stand.b), c = stand.a / length, s = stand.b / length;
    return lens * Matrix{c, s, -s, c, stand.x, stand.y}.Inverse();
}

static std::uint32_t LayersOf(const Camera& camera) {
    std::uint32_t layers = 0;
    // One bit for each layer, so the numbers of layers must stay below 32.
    for (const std::string& name : camera.Layers()) layers |= 1u << LayerOf(name);
    return layers;
}

static bool HasOwnLayers(const Camera& camera) {
    return !camera.Layers().empty() && !(LayersOf(camera) & 1u << LayerOf("Default"));
}

std::vector<View> Renderer::Views(const SceneObject& root) const {
    const Vector size{float(_size.x), float(_size.y)};
    View screen;
    screen.screenWay = screen.way = ScreenWay();
    screen.screen = screen.window = {0, 0, size.x, size.y};
    screen.isSoftware = _isSoftware;

    std::vector<Camera*> cameras = Camera::InRunningScenes();
    std::erase_if(cameras, [&](const Camera* camera) { return !camera->Host().IsBelow(root); });
    // Layers that any of these cameras names, even a disabled one or one that draws a picture.
    // They are left out of the views that show the unnamed rest.
    std::uint32_t named = 0;
    for (const Camera* camera : cameras) {
        named |= LayersOf(*camera);
        if (camera->TargetTexture() && HasOwnLayers(*camera)) screen.filmedLayers |= LayersOf(*camera);
    }
    // These draw in DrawPicture and get no view of the screen. Their layers had to be counted
    // before.
    std::erase_if(cameras, [](const Camera* camera) { return camera->TargetTexture() != nullptr; });
    bool isAllSeen =
        std::ranges::any_of(cameras, [](const Camera* camera) { return camera->Layers().empty(); });

    std::vector<View> views;
    const auto add = [&](View view, std::uint32_t layers) {
        view.layers = layers;
        view.place = std::uint8_t(views.size());
        views.push_back(std::move(view));
    };
    for (const Camera* camera : cameras) {
        // If no camera shows the unnamed layers, the plain screen does so at depth 0. With cameras
        // of depth -1 and 2, in this order, it comes between them.
        if (!isAllSeen && camera->Depth() > 0) add(screen, ~named), isAllSeen = true;
        if (!camera->IsActiveAndEnabled()) continue;
        View view = screen;
        view.way = WayOf(*camera);
        const Vector from = camera->_viewportMin * size, to = camera->_viewportMax * size;
        // The upper edge is at size.y - to.y, because the viewport counts from below. Whole pixels
        // keep the edges sharp.
        view.window = {std::round(from.x), std::round(size.y - to.y), std::round(to.x - from.x),
                       std::round(to.y - from.y)};
        view.background = camera->_background;
        add(std::move(view), camera->Layers().empty() ? ~named : LayersOf(*camera));
    }
    if (!isAllSeen) add(screen, ~named);
    // All cameras may be disabled, and still a first view is needed below. This one shows no
    // layers.
    if (views.empty()) add(screen, 0);
    views.front().takesScreenTrees = true;
    return views;
}

// ---- Drawing, and what lies where ----

void Renderer::Draw(SceneObject& root, bool present) {
    Collect(root);
    quads = int(_batch.Quads());
    _batch.DrawOn(*_renderer);
    if (present) SDL_RenderPresent(_renderer);
}

std::vector<Quad> Renderer::Quads(SceneObject& root, std::vector<Share>& shares) {
    // Nothing of the batch is drawn on the window here, but cameras with target textures do draw
    // their pictures.
    Collect(root, &shares);
    return _batch.InOrderOfDrawing();
}

void Renderer::Collect(SceneObject& root, std::vector<Share>* shares) {
    FitLetters();
    CollectOnce(root, shares);
    if (_missing.empty()) return;
    // The list is emptied before the work begins, so that whatever is added meanwhile is kept for
    // later. There is no third pass: what the second one misses is left to the next call.
    for (const auto& fetch : std::exchange(_missing, {})) fetch();
    CollectOnce(root, shares);
}

void Renderer::CollectOnce(SceneObject& root, std::vector<Share>* shares) {
    _batch.Clear();
    if (shares) shares->clear();
    // Pictures come first, so that the views below show them as they are in this frame. Unlike in
    // Views, cameras outside of the root take part too.
    for (const Camera* camera : Camera::InRunningScenes())
        if (camera->TargetTexture() && camera->IsActiveAndEnabled()) DrawPicture(*camera, root);
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 255);
    SDL_RenderClear(_renderer);
    for (View& view : Views(root)) {
        view.OpenMasks();
        view.batch = &_batch;
        view.shares = shares;
        view.Draw(root);
    }
}

void Renderer::DrawPicture(const Camera& camera, SceneObject& root) {
    RenderTexture& picture = *camera.TargetTexture();
    const bool isOpaque = camera._background && camera._background->a == 255;
    // Without a ground the picture keeps what it showed before, and the target has not been
    // changed yet.
    SDL_Texture* target = picture.Ground();
    if (!target) return;
    SDL_SetRenderTarget(_renderer, target);
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 0);
    // An opaque background covers the old content, so only the others need an empty ground.
    if (!isOpaque) SDL_RenderClear(_renderer);

    View view;
    view.screenWay = view.way = WayOf(camera, picture.Size());
    view.screen = view.window = {0, 0, picture.Size().x, picture.Size().y};
    // Without names a picture shows all layers, while a view of the screen leaves out the named
    // ones.
    view.layers = camera.Layers().empty() ? ~0u : LayersOf(camera);
    view.filmsScreenTrees = HasOwnLayers(camera);
    view.background = camera._background;
    view.isSoftware = _isSoftware;
    view.OpenMasks();
    view.batch = &_batch;
    view.Draw(root);
    // The batch must be drawn while the picture is the target, and ReadBack also reads from the
    // current target. Only then is the window made the target again.
    _batch.DrawOn(*_renderer);

    if (isOpaque)
        picture.ShowGround();
    else
        picture.ReadBack(*_renderer);
    SDL_SetRenderTarget(_renderer, nullptr);
}

SceneObject* Renderer::TouchedAt(SceneObject& root, Vector pixel) const {
    std::vector<Hit> hits;
    for (View& view : Views(root)) {
        view.OpenMasks();
        view.Touch(root, pixel, hits);
    }
    // Among equal ones, the last in the tree is above the others.
    const Hit* uppermost = nullptr;
    // The order decides first. Among equal orders the smaller z wins, so a hit at z 0 is above one
    // at z 1.
    for (const Hit& hit : hits)
        if (!uppermost || hit.order > uppermost->order ||
            (hit.order == uppermost->order && hit.z <= uppermost->z))
            uppermost = &hit;
    return uppermost ? uppermost->object : nullptr;
}

// Later views are drawn over earlier ones, so the last view that shows the object wins. If none
// shows it, the painter of the last view is answered.
Painter Renderer::Of(const SceneObject& object) const {
    Painter uppermost;
    bool isFound = false;
    for (const View& view : Views(TheWorld().Root())) {
        Painter painter = view.PainterOf(object);
        if (isFound && !painter.IsShown()) continue;
        isFound = painter.IsShown();
        // The views end with the loop, but the painter is used beyond it.
        painter.Detach();
        uppermost = painter;
    }
    return uppermost;
}

}  // namespace Engine
