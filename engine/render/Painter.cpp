#include "engine/render/Painter.h"

#include "engine/render/Sorting.h"
#include "engine/render/View.h"
#include "engine/scene/SceneObject.h"

namespace Engine {
namespace {

SDL_FRect SnappedRectangle(Vector a, Vector b) {
    const float x = Snapped(std::min(a.x, b.x)), y = Snapped(std::min(a.y, b.y));
    return {x, y, Snapped(std::max(a.x, b.x)) - x, Snapped(std::max(a.y, b.y)) - y};
}

SDL_Rect PixelsOf(const Part& part) {
    const auto whole = [&](float units) { return int(units * part.density + 0.5f); };
    return {whole(part.rect.x), whole(part.rect.y), whole(part.rect.w), whole(part.rect.h)};
}

struct Span {
    float low, high, from, to;  // on the screen, in the texture
};

// A side of an upright quad, with its ends in order and on whole pixels.
Span SpanOf(float a, float b, float from, float size) {
    Span span = a <= b ? Span{a, b, from, from + size} : Span{b, a, from + size, from};
    const float length = span.high - span.low;
    span.low = Snapped(span.low);
    // A picture in its original size keeps it at any place. Others are rounded so that neighbours meet.
    span.high = std::abs(length - size) < 0.01f ? span.low + size : Snapped(span.high);
    if (span.high <= span.low && length > 0.1f) span.high = span.low + 1;  // a thin line stays visible
    return span;
}

// Cuts off the part outside the mask. So a mask needs no drawing call of its own.
bool Cut(Span& span, float low, float high) {
    if (span.low >= low && span.high <= high) return span.low < span.high;
    const float scale = (span.to - span.from) / (span.high - span.low);
    if (span.low < low) span.from += (low - span.low) * scale, span.low = low;
    if (span.high > high) span.to -= (span.high - high) * scale, span.high = high;
    return span.low < span.high;
}

void Emit(Batch& batch, const QuadKind& kind, Vector scale, SDL_Color color, const Span& x, const Span& y) {
    const float u0 = std::min(x.from * scale.x, 1.f), u1 = std::min(x.to * scale.x, 1.f);
    const float v0 = std::min(y.from * scale.y, 1.f), v1 = std::min(y.to * scale.y, 1.f);
    SDL_Vertex* corner = batch.Add(kind);
    corner[0] = {{x.low, y.low}, color, {u0, v0}};
    corner[1] = {{x.high, y.low}, color, {u1, v0}};
    corner[2] = {{x.high, y.high}, color, {u1, v1}};
    corner[3] = {{x.low, y.high}, color, {u0, v1}};
}

// Where the fan of a polygon with an odd number of corners begins. Its last side is halved, so it should be
// upright or level: the middle is then on the side even after rounding, and there is no gap to the neighbour.
int FanStart(const Polygon& shape) {
    for (int i = 0; shape.count % 2 && i < shape.count; ++i) {
        const Vector a = shape.corners[i].at, b = shape.corners[(i + 1) % shape.count].at;
        if (a.x == b.x || a.y == b.y) return i + 2;
    }
    return 0;
}

// Adds the polygon as a fan of quads. If a triangle is left over, one of its sides is halved, because SDL's
// software renderer drops quads with two equal corners.
void Emit(Batch& batch, const QuadKind& kind, Vector scale, SDL_Color color, const Polygon& shape) {
    const auto vertex = [&](const Corner& corner) {
        const Vector in = corner.in * scale;
        return SDL_Vertex{
            {corner.at.x, corner.at.y}, color, {std::clamp(in.x, 0.f, 1.f), std::clamp(in.y, 0.f, 1.f)}};
    };
    const int first = FanStart(shape);
    const auto c = [&](int i) -> const Corner& { return shape.corners[(first + i) % shape.count]; };
    for (int i = 1; i + 1 < shape.count; i += 2) {
        SDL_Vertex* corner = batch.Add(kind);
        const bool isTriangle = i + 2 == shape.count;
        const Corner middle{Lerp(c(i).at, c(i + 1).at, 0.5f), Lerp(c(i).in, c(i + 1).in, 0.5f)};
        corner[0] = vertex(c(0)), corner[1] = vertex(c(i));
        corner[2] = vertex(isTriangle ? middle : c(i + 1)), corner[3] = vertex(c(isTriangle ? i + 1 : i + 2));
    }
}

SDL_FRect Common(const SDL_FRect& a, const SDL_FRect& b) {
    const float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::min(a.x + a.w, b.x + b.w) - x, std::min(a.y + a.h, b.y + b.h) - y};
}

// Cuts a length of whole pixels into two halves. A single pixel is used for both.
struct Half {
    Half(int from, int length)
        : start{from, length > 1 ? from + length / 2 : from},
          size{std::max(1, length / 2), length - length / 2},
          part(length > 1 ? float(size[0]) / float(length) : 0.5f) {}
    int start[2], size[2];
    float part;
};

// SDL's software renderer multiplies areas with places in the texture, and reads outside of it if the product
// is too large. So a large quad is halved in both directions until each piece is small enough. All pieces are
// halved equally often, because a corner in the middle of a neighbour's side would leave a gap.
int HalvingsOf(const SDL_Rect& in, float pixels) {
    const auto furthest = float(std::max(in.x + in.w, in.y + in.h));
    int halvings = 0;
    for (int width = in.w, height = in.h; 4 * pixels * furthest > 2e9f && halvings < 8; ++halvings) {
        const Half x(0, width), y(0, height);
        pixels *= std::max(x.part, 1 - x.part) * std::max(y.part, 1 - y.part);
        width = x.size[1], height = y.size[1];
    }
    return halvings;
}

template <class Use>
void ForEachPiece(const SDL_Rect& in, Vector from, Vector to, int halvings, const Use& use) {
    if (halvings == 0) return use(in, from, to);
    const Half x(in.x, in.w), y(in.y, in.h);
    const Vector cut{std::lerp(from.x, to.x, x.part), std::lerp(to.y, from.y, y.part)};
    const auto piece = [&](int column, int row) -> SDL_Rect {
        return {x.start[column], y.start[row], x.size[column], y.size[row]};
    };
    ForEachPiece(piece(0, 0), {from.x, cut.y}, {cut.x, to.y}, halvings - 1, use);
    ForEachPiece(piece(1, 0), cut, to, halvings - 1, use);
    ForEachPiece(piece(0, 1), from, cut, halvings - 1, use);
    ForEachPiece(piece(1, 1), {cut.x, from.y}, {to.x, cut.y}, halvings - 1, use);
}

}  // namespace

// ---- Quads ----

void Painter::Add(const Part& part, const Matrix& way, Vector from, Vector to, Color color) const {
    if (!_isDrawing) return;
    if (tint != Color()) color = Multiplied(color, tint);
    if (alpha < 1) color = color.WithAlpha(alpha);
    if (color.a == 0) return;
    if (!way.IsUpright() || _mask || (_stencil && _stencil->isTurned))
        return AddTurned(part, way, from, to, color);

    const SDL_Rect in = PixelsOf(part);
    Span x = SpanOf(way.a * from.x + way.x, way.a * to.x + way.x, float(in.x), float(in.w));
    Span y = SpanOf(way.d * to.y + way.y, way.d * from.y + way.y, float(in.y), float(in.h));
    if (!Cut(x, _clip.x, _clip.x + _clip.w) || !Cut(y, _clip.y, _clip.y + _clip.h)) return;

    const QuadKind kind = KindOf(part, color);
    const Vector scale = part.texture ? part.texture->Scale() : Vector();
    const SDL_Color sdlColor{color.r, color.g, color.b, color.a};
    if (!_stencil) return Emit(*_view->batch, kind, scale, sdlColor, x, y);
    for (const Opening& opening : _stencil->all) {
        Span cutX = x, cutY = y;
        const SDL_FRect& bounds = opening.bounds;
        if (!Cut(cutX, bounds.x, bounds.x + bounds.w) || !Cut(cutY, bounds.y, bounds.y + bounds.h)) continue;
        Emit(*_view->batch, kind, scale, sdlColor, cutX, cutY);
    }
}

QuadKind Painter::KindOf(const Part& part, Color color) const {
    // Copying is eight times as fast as mixing.
    const bool isCopied = part.texture && part.texture->IsOpaque() && color.a == 255;
    return {_order, _z, part.texture,
            blending == Blending::Add ? SDL_BLENDMODE_ADD
            : isCopied                ? SDL_BLENDMODE_NONE
                                      : SDL_BLENDMODE_BLEND,
            isGrey};
}

void Painter::AddTurned(const Part& part, const Matrix& way, Vector from, Vector to, Color color) const {
    const SDL_Rect r = PixelsOf(part);
    Polygon shape;
    const float left = float(r.x), right = float(r.x + r.w), top = float(r.y), bottom = float(r.y + r.h);
    shape.Add({way({from.x, to.y}), {left, top}});
    shape.Add({way(to), {right, top}});
    shape.Add({way({to.x, from.y}), {right, bottom}});
    shape.Add({way(from), {left, bottom}});
    const SDL_FRect bounds = shape.Bounds();
    if (!SDL_HasIntersectionF(&bounds, &_clip)) return;

    const float pixels = std::abs((to.x - from.x) * (to.y - from.y) * (way.a * way.d - way.b * way.c));
    if (const int halvings = _view->isSoftware ? HalvingsOf(r, pixels) : 0)
        return ForEachPiece(r, from, to, halvings, [&](const SDL_Rect& in, Vector low, Vector high) {
            AddTurned({part.texture, in}, way, low, high, color);
        });

    shape.CutTo(_clip);
    if (_mask) shape.CutTo(_mask->shape);
    if (_view->isSoftware) shape.Snap();
    if (shape.IsEmpty()) return;
    const QuadKind kind = KindOf(part, color);
    const Vector scale = part.texture ? part.texture->Scale() : Vector();
    const SDL_Color sdlColor{color.r, color.g, color.b, color.a};
    if (!_stencil) return Emit(*_view->batch, kind, scale, sdlColor, shape);
    for (const Opening& opening : _stencil->all) {
        Polygon seen = shape;
        seen.CutTo(opening.bounds);
        seen.CutTo(opening.shape);
        if (_view->isSoftware) seen.Snap();
        if (!seen.IsEmpty()) Emit(*_view->batch, kind, scale, sdlColor, seen);
    }
}

void Painter::Draw(const Picture& picture, Vector from, Vector to, Color color) const {
    const Part& part = picture.GetPart();
    const Vector size = to - from;
    const float edge = std::min({picture.Slice(), size.x / 2, size.y / 2});
    if (edge <= 0 || size == picture.Size()) return Quad(part, from, to, color);

    const float x[] = {from.x, from.x + edge, to.x - edge, to.x};
    const float y[] = {to.y, to.y - edge, from.y + edge, from.y};
    const SDL_FRect& r = part.rect;
    const float border = picture.Slice();
    const float u[] = {0, border, r.w - border, r.w}, v[] = {0, border, r.h - border, r.h};
    Part piece = part;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            piece.rect = {r.x + u[column], r.y + v[row], u[column + 1] - u[column], v[row + 1] - v[row]};
            Quad(piece, {x[column], y[row + 1]}, {x[column + 1], y[row]}, color);
        }
}

// Masks may cut the quad into several. Each new corner gets the colour at its place.
void Painter::Blend(const Part& part, Vector from, Vector to, const std::array<Color, 4>& corners) const {
    if (!_isDrawing || from.x == to.x || from.y == to.y) return;
    const bool isOpaque = std::ranges::all_of(corners, [](Color color) { return color.a == 255; });
    const std::size_t first = _view->batch->Quads();
    Add(part, area.toWorld, from, to,
        {255, 255, 255, std::uint8_t(isOpaque ? 255 : 254)});  // 255 may be copied

    const Matrix toOwn = area.toWorld.Inverse();
    for (SDL_Vertex& vertex : _view->batch->CornersFrom(first)) {
        const Vector at = toOwn({vertex.position.x, vertex.position.y}) - from;
        const float x = std::clamp(at.x / (to.x - from.x), 0.f, 1.f);
        const float y = std::clamp(at.y / (to.y - from.y), 0.f, 1.f);
        SDL_Color& shown = vertex.color;
        const Color blend = Lerp(Lerp(corners[0], corners[1], y), Lerp(corners[3], corners[2], y), x);
        const Color color = Multiplied(blend, {shown.r, shown.g, shown.b, shown.a});
        shown = {color.r, color.g, color.b, color.a};
    }
}

// ---- For the tree below ----

namespace {

// The corners clockwise as seen on the screen, even if the quad is flipped.
Polygon OutlineOf(const Matrix& way, Vector from, Vector to) {
    const Vector a = way(from), b = way({from.x, to.y}), c = way(to), d = way({to.x, from.y});
    // Y points upwards in the world, and downwards on the screen.
    const bool isFlipped = way.a * way.d - way.b * way.c > 0;
    Polygon outline;
    for (const Vector corner : isFlipped ? std::array{a, d, c, b} : std::array{a, b, c, d})
        outline.Add({corner, {}});
    return outline;
}

}  // namespace

void Painter::Mask(Vector from, Vector to) {
    if (area.toWorld.IsUpright()) {
        _clip = Common(_clip, SnappedRectangle(ToPixel(from), ToPixel(to)));
    } else {
        Polygon seen = _mask ? _mask->shape : Polygon(_clip);
        seen.CutTo(OutlineOf(area.toWorld, from, to));
        _clip = Common(_clip, seen.Bounds());
        _mask = std::make_shared<Opening>(Opening{_clip, seen});
    }
    if (_clip.w <= 0 || _clip.h <= 0) alpha = 0;
}

Polygon Painter::Outline() const {
    Polygon outline = area.toWorld.IsUpright()
                          ? Polygon(SnappedRectangle(ToPixel(area.min), ToPixel(area.max)))
                          : OutlineOf(area.toWorld, area.min, area.max);
    outline.CutTo(_clip);
    if (_mask) outline.CutTo(_mask->shape);
    return outline;
}

bool Painter::IsSeenAt(Vector pixel) const {
    const auto isInside = [&](const SDL_FRect& r) {
        return pixel.x >= r.x && pixel.y >= r.y && pixel.x < r.x + r.w && pixel.y < r.y + r.h;
    };
    if (alpha <= 0 || !isInside(_clip) || (_mask && !_mask->shape.Contains(pixel))) return false;
    return !_stencil || std::ranges::any_of(_stencil->all, [&](const Opening& opening) {
        return isInside(opening.bounds) && (opening.shape.IsEmpty() || opening.shape.Contains(pixel));
    });
}

namespace {

// The order of drawing is one number with the view, the sorting layer and the order within it.
constexpr int kViewBits = 56, kLayerBits = 40;
constexpr std::uint64_t kNoOrder = 1ull << (kLayerBits - 1);

}  // namespace

void Painter::StartOrder(int view) { _order = std::uint64_t(view) << kViewBits | kNoOrder; }

void Painter::Sort(SortingLayer layer, int order) {
    if (layer.Place() == 0) {
        _order += std::uint64_t(std::int64_t(order));
        return;
    }
    _order = (_order >> kViewBits << kViewBits) | std::uint64_t(layer.Place()) << kLayerBits |
             (kNoOrder + std::uint64_t(std::int64_t(order)));
}

void Painter::SeeOnlyThroughMasks(int value) {
    if (_view) _stencil = &_view->stencils[value];
}

void Painter::PutOnScreen(const SceneObject& componentHost) {
    if (!_view || _isOnScreen || _view->filmsScreenTrees) return;
    if (!_view->takesScreenTrees) {
        alpha = 0;
        return;
    }
    const Area world = componentHost.Area();
    area = {_view->screenWay * world.toWorld, world.min, world.max};
    _clip = _view->screen;
    _mask = nullptr;
    _isOnScreen = _isSeen = true;
    _isDrawing = _view->batch;
    StartOrder(255);
}

}  // namespace Engine
