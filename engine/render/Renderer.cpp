#include "engine/render/Renderer.h"

#include <SDL_image.h>
#include <SDL_ttf.h>

#include "engine/scene/Component.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr int kAtlasSize = 2048;  // a power of two: see Flush
Renderer* current = nullptr;

// Scaling mixes neighbours: black under the transparent ground of a picture would show as a dark seam around
// it.
void SpreadColors(SDL_Surface& surface) {
    auto* first = static_cast<Uint32*>(surface.pixels);
    const auto spread = [](Uint32& pixel, Uint32 neighbour) { pixel = pixel ? pixel : neighbour & 0xffffff; };
    for (const int step : {1, surface.w}) {
        for (int i = step; i < surface.w * surface.h; ++i) spread(first[i], first[i - step]);
        for (int i = surface.w * surface.h - step; i-- > 0;) spread(first[i], first[i + step]);
    }
}

}  // namespace

Renderer* Renderer::Current() { return current; }

Renderer::Renderer(int width, int height, const char* driver) : _size{width, height} {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, driver);
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
    TTF_Init();
    _window = SDL_CreateWindow("Lantern Quay Slots", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width,
                               height, 0);
    _renderer = _window ? SDL_CreateRenderer(_window, -1, SDL_RENDERER_TARGETTEXTURE) : nullptr;
    if (!_renderer) throw std::runtime_error(SDL_GetError());
    _atlas = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, kAtlasSize,
                               kAtlasSize);
    current = this;
    const float scale = std::min(float(width) / 1280, float(height) / 720);
    TheWorld().SetSize({float(width) / scale, float(height) / scale});
}

Renderer::~Renderer() {
    current = nullptr;
    SDL_DestroyRenderer(_renderer);
    SDL_DestroyWindow(_window);
}

SDL_Texture* Renderer::Upload(SDL_Surface* surface, bool isOpaque) {
    SDL_Surface* pixels = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(surface);
    if (!isOpaque) SpreadColors(*pixels);
    SDL_Texture* texture = SDL_CreateTextureFromSurface(_renderer, pixels);
    SDL_FreeSurface(pixels);
    if (isOpaque) SDL_SetTextureUserData(texture, this);  // copied eight times as fast: see Flush
    return texture;
}

Part Renderer::AddToAtlas(SDL_Surface* surface) {
    SDL_Surface* pixels = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_ARGB8888, 0);
    SDL_FreeSurface(surface);
    SpreadColors(*pixels);
    SDL_Rect rect{_free.x, _free.y, pixels->w, pixels->h};
    if (rect.x + rect.w > kAtlasSize) rect.x = 0, rect.y += _shelf + 2, _shelf = 0;
    if (rect.y + rect.h > kAtlasSize) throw std::runtime_error("the atlas is full");
    SDL_UpdateTexture(_atlas, &rect, pixels->pixels, pixels->pitch);
    _free = {rect.x + rect.w + 2, rect.y};
    _shelf = std::max(_shelf, rect.h);
    SDL_FreeSurface(pixels);
    return {_atlas, rect};
}

void Renderer::Add(SDL_Texture* texture, const SDL_Vertex (&corners)[4]) {
    if (texture != _texture) Flush();
    _texture = texture;
    _vertices.insert(_vertices.end(), corners, corners + 4);
    ++quads;
}

// SDL's software renderer draws two triangles as one fast rectangle if they follow each other, share the
// diagonal from top left to bottom right and have one colour, and if width and height in the texture come out
// exact: so the atlas is a power of two, and quads lie on whole pixels.
void Renderer::Flush() {
    if (_vertices.empty()) return;
    const std::size_t count = _vertices.size() / 4 * 6;
    for (int first = int(_indices.size() / 6 * 4); _indices.size() < count; first += 4)
        _indices.insert(_indices.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
    const bool isCopied = SDL_GetTextureUserData(_texture) && _vertices[0].color.a == 255;
    SDL_SetTextureBlendMode(_texture, isCopied ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_RenderGeometry(_renderer, _texture, _vertices.data(), int(_vertices.size()), _indices.data(),
                       int(count));
    _vertices.clear();
    ++calls;
}

// 1280 by 720 units fit on the screen, with the origin in its middle; what is over lies at the sides.
Painter Renderer::Screen() const {
    const float scale = std::min(float(_size.x) / 1280, float(_size.y) / 720);
    Painter painter;
    painter.area.toWorld = {scale, 0, 0, -scale, float(_size.x) / 2, float(_size.y) / 2};
    return painter;
}

Painter Renderer::Of(const SceneObject& object) const {
    Painter painter = Screen();
    const Area area = object.Area();
    painter.area = {painter.area.toWorld * area.toWorld, area.min, area.max};
    return painter;
}

static void DrawTree(const SceneObject& object, const Painter& parent) {
    if (!object.IsActive()) return;
    Painter painter = parent;
    painter.area = parent.area.Inner(object.place);
    for (const auto& component : object.Components())
        if (component->IsActiveAndEnabled()) component->OnDraw(painter);
    if (painter.alpha <= 0) return;
    for (const auto& child : object.Children()) DrawTree(*child, painter);
}

void Renderer::Draw(SceneObject& root, bool present) {
    calls = quads = 0;
    SDL_SetRenderDrawColor(_renderer, 0, 0, 0, 255);
    SDL_RenderClear(_renderer);
    DrawTree(root, Screen());
    Flush();
    if (present) SDL_RenderPresent(_renderer);
}

static SceneObject* PickIn(SceneObject& object, const Painter& parent, Vector pixel) {
    if (!object.IsActive()) return nullptr;
    Painter painter = parent;
    painter.area = parent.area.Inner(object.place);
    const auto& children = object.Children();
    for (auto child = children.rbegin(); child != children.rend();
         ++child)  // what is drawn last is touched first
        if (SceneObject* touched = PickIn(**child, painter, pixel)) return touched;
    const auto takes = [](const auto& c) { return c->IsActiveAndEnabled() && c->TakesTouches(); };
    return std::ranges::any_of(object.Components(), takes) && painter.area.Contains(pixel) ? &object
                                                                                           : nullptr;
}

SceneObject* Renderer::TouchedAt(SceneObject& root, Vector pixel) const {
    return PickIn(root, Screen(), pixel);
}

void Renderer::Save(const std::string& file) const {
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, _size.x, _size.y, 24, SDL_PIXELFORMAT_RGB24);
    SDL_RenderReadPixels(_renderer, nullptr, SDL_PIXELFORMAT_RGB24, picture->pixels, picture->pitch);
    IMG_SavePNG(picture, file.c_str());
    SDL_FreeSurface(picture);
}

// ---- One quad ----

void Painter::Quad(const Part& part, Vector from, Vector to, Color tint) const {
    const Color color = tint.WithAlpha(alpha);
    if (color.a == 0 || !part.texture) return;

    const SDL_Rect& r = part.rect;
    const Matrix& matrix = area.toWorld;
    const float pixels =
        (to.x - from.x) * (to.y - from.y) * std::abs(matrix.a * matrix.d - matrix.b * matrix.c);
    if (!matrix.IsUpright() && pixels > 500 * 500 && r.w > 1 && r.h > 1) {
        // SDL's software renderer reads outside the texture when it turns larger ones: so quarter it.
        const int w = r.w / 2, h = r.h / 2;
        const Vector cut{std::lerp(from.x, to.x, float(w) / float(r.w)),
                         std::lerp(to.y, from.y, float(h) / float(r.h))};
        Quad({part.texture, {r.x, r.y, w, h}}, {from.x, cut.y}, {cut.x, to.y}, tint);
        Quad({part.texture, {r.x + w, r.y, r.w - w, h}}, cut, to, tint);
        Quad({part.texture, {r.x, r.y + h, w, r.h - h}}, from, cut, tint);
        return Quad({part.texture, {r.x + w, r.y + h, r.w - w, r.h - h}}, {cut.x, from.y}, {to.x, cut.y},
                    tint);
    }

    Vector corner[4] = {matrix({from.x, to.y}), matrix(to), matrix({to.x, from.y}), matrix(from)};
    int width, height;
    SDL_QueryTexture(part.texture, nullptr, nullptr, &width, &height);
    float u0 = float(r.x) / float(width), u1 = float(r.x + r.w) / float(width);
    float v0 = float(r.y) / float(height), v1 = float(r.y + r.h) / float(height);
    if (matrix.IsUpright()) {
        float x0 = std::round(corner[0].x), y0 = std::round(corner[0].y);
        float x1 = x0 + std::round(corner[2].x - corner[0].x),
              y1 = y0 + std::round(corner[2].y - corner[0].y);
        // A mask cuts the quad instead of breaking the batch.
        const auto cut = [](float& a, float& b, float& s, float& t, float low, float high) {
            const float scale = (t - s) / (b - a);
            if (a < low) s += (low - a) * scale, a = low;
            if (b > high) t -= (b - high) * scale, b = high;
            return a < b;
        };
        if (!cut(x0, x1, u0, u1, clip.x, clip.x + clip.w) || !cut(y0, y1, v0, v1, clip.y, clip.y + clip.h))
            return;
        corner[0] = {x0, y0}, corner[1] = {x1, y0}, corner[2] = {x1, y1}, corner[3] = {x0, y1};
    }
    const auto at = [&](int i, float u, float v) {
        return SDL_Vertex{{corner[i].x, corner[i].y}, {color.r, color.g, color.b, color.a}, {u, v}};
    };
    Renderer::Current()->Add(part.texture, {at(0, u0, v0), at(1, u1, v0), at(2, u1, v1), at(3, u0, v1)});
}

}  // namespace Engine
