#include "engine/render/LineRenderer.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(LineRenderer, RendererComponent);

// How much longer two pieces of a line must be at a bend, so that their outer corners meet. Limited, because
// at a sharp bend the corners would be far away.
static float ReachAtBend(Vector from, Vector bend, Vector to, float width) {
    const Vector a = bend - from, b = to - bend;
    const float dot = a.x * b.x + a.y * b.y, lengths = a.Length() * b.Length();
    if (lengths <= 0) return 0;
    const float tangent = std::sqrt(std::max(0.f, lengths - dot) / std::max(lengths + dot, 1e-6f));
    return width / 2 * std::min(tangent, 1.f);
}

// Cuts off the part of a piece that is beyond the bend. Where two pieces overlap, a glow would be twice as
// bright.
static void CutAtBend(Painter& piece, const Matrix& toPixels, Vector from, Vector bend, Vector to,
                      bool isBefore) {
    const Vector a = bend - from, b = to - bend;
    if (a.Length() <= 0 || b.Length() <= 0) return;
    const Vector way = a * (1 / a.Length()) + b * (1 / b.Length());
    const float length = way.Length();
    if (length < 0.01f) return;  // the line turns back on itself
    const Vector along = way * (1 / length);
    constexpr float kFar = 10000;
    piece.area.toWorld = toPixels * Matrix{along.x, along.y, -along.y, along.x, bend.x, bend.y};
    piece.Mask({isBefore ? -kFar : 0, -kFar}, {isBefore ? 0 : kFar, kFar});
}

void LineRenderer::Render(const Painter& painter) {
    const Picture* picture = Material::PictureWith(SharedMaterial().get(), _picture.get());
    const Matrix toPixels =
        _useWorldSpace ? painter.area.toWorld * Host().Area().toWorld.Inverse() : painter.area.toWorld;
    const std::vector<Vector>& points = _positions;

    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        const Vector from = points[i], way = points[i + 1] - from;
        const float length = way.Length();
        if (length <= 0) continue;
        const float place = (float(i) + 0.5f) / float(points.size() - 1);
        const float width = _widthMultiplier * (1 - _taper * place);
        const float before = i > 0 ? ReachAtBend(points[i - 1], from, points[i + 1], width) : 0;
        const float after =
            i + 2 < points.size() ? ReachAtBend(from, points[i + 1], points[i + 2], width) : 0;
        const Vector along = way * (1 / length);

        Painter piece = painter;
        if (i > 0) CutAtBend(piece, toPixels, points[i - 1], from, points[i + 1], false);
        if (i + 2 < points.size()) CutAtBend(piece, toPixels, from, points[i + 1], points[i + 2], true);
        piece.area.toWorld = toPixels * Matrix{along.x, along.y, -along.y, along.x, from.x, from.y};
        const Vector low{-before, -width / 2}, high{length + after, width / 2};
        const Color color = Lerp(_startColor, _endColor, place);
        if (picture)
            piece.Quad(picture->GetPart(), low, high, color);
        else
            piece.Fill(low, high, color);
    }
}

}  // namespace Engine
