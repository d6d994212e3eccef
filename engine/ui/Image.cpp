#include "engine/ui/Image.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Image, Graphic);

const Picture* Image::Shown() const { return (_overridePicture ? _overridePicture : _picture).get(); }

Vector Image::NaturalSize() const { return Shown() ? Shown()->Size() : Vector(); }

// A picture that may be stretched needs only the room of its borders.
Room Image::Measure(Axis axis) const {
    const Engine::Picture* picture = Shown();
    if (!picture) return {};
    const bool mayStretch = _tiled || picture->Slice() > 0;
    return {0, mayStretch ? 2 * picture->Slice() : picture->Size().*axis};
}

void Image::SetNativeSize() {
    Placement& place = Host().place;
    place.anchorMax = place.anchorMin;
    place.size = NaturalSize();
}

namespace {

struct Corners {
    Vector min, max;
};

// The largest rectangle in `room` that has the proportions of the picture.
Corners Fitted(Corners room, Vector picture) {
    if (picture.x <= 0 || picture.y <= 0) return room;
    const Vector size = room.max - room.min;
    const float scale = std::min(size.x / picture.x, size.y / picture.y);
    const Vector spare = (size - picture * scale) * 0.5f;
    return {room.min + spare, room.max - spare};
}

// Begins in the upper left corner, and cuts the last tiles.
void DrawTiled(const Painter& painter, const Picture& picture, Corners at, Color color) {
    const Vector tile = picture.Size();
    if (tile.x < 1 || tile.y < 1) return;
    for (float top = at.max.y; top > at.min.y; top -= tile.y)
        for (float left = at.min.x; left < at.max.x; left += tile.x)
            painter.Quad(picture.GetPart(), {left, top - tile.y}, {left + tile.x, top}, color);
}

Corners Filled(Corners at, ImageFill fill, float amount) {
    const Vector size = (at.max - at.min) * std::clamp(amount, 0.f, 1.f);
    switch (fill) {
        case ImageFill::FromLeft: at.max.x = at.min.x + size.x; break;
        case ImageFill::FromRight: at.min.x = at.max.x - size.x; break;
        case ImageFill::FromBottom: at.max.y = at.min.y + size.y; break;
        case ImageFill::FromTop: at.min.y = at.max.y - size.y; break;
        default: break;
    }
    return at;
}

// For a picture that is filled like a clock: cuts along the clock's hand and keeps the side before or behind
// it.
void CutAlongHand(Painter& painter, Corners at, float turn, bool keepsWhatComes) {
    const Vector middle = (at.min + at.max) * 0.5f;
    const float reach = (at.max - at.min).Length(), c = std::cos(turn), s = -std::sin(turn);
    const Matrix upright =
        std::exchange(painter.area.toWorld, painter.area.toWorld * Matrix{c, s, -s, c, middle.x, middle.y});
    painter.Mask({keepsWhatComes ? 0 : -reach, -reach}, {keepsWhatComes ? reach : 0, reach});
    painter.area.toWorld = upright;
}

}  // namespace

void Image::OnDraw(Painter& painter) {
    if (!_material) return Render(painter);
    Painter own = painter;
    _material->ApplyTo(own);
    if (own.alpha > 0) Render(own);
}

void Image::Render(const Painter& painter) const {
    const Engine::Picture* picture = Material::PictureWith(_material.get(), Shown());
    if (!picture) return;
    Corners at{painter.Min(), painter.Max()};
    if (at.max.x <= at.min.x || at.max.y <= at.min.y) return;  // like the fill of an empty bar
    if (_preserveAspect) at = Fitted(at, picture->Size());
    const auto draw = [&](const Painter& seen) {
        if (_tiled)
            DrawTiled(seen, *picture, at, ShownColor());
        else
            Material::DrawWith(_material.get(), seen, *picture, at.min, at.max, ShownColor());
    };
    if (_fill == ImageFill::Whole && !_tiled) return draw(painter);

    if (_fill == ImageFill::Clockwise) {
        const float half = float(M_PI), end = 2 * half * std::clamp(_fillAmount, 0.f, 1.f);
        for (const float begin : {0.f, half}) {  // in two halves, because a mask must be convex
            if (end <= begin) break;
            Painter wedge = painter;
            CutAlongHand(wedge, at, begin, true);
            CutAlongHand(wedge, at, std::min(end, begin + half), false);
            draw(wedge);
        }
        return;
    }
    Painter cut = painter;
    const Corners filled = Filled(at, _fill, _fillAmount);
    cut.Mask(filled.min, filled.max);
    draw(cut);
}

}  // namespace Engine
