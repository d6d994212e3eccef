#include "engine/ui/RoundImage.h"

#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(RoundImage, Image);

// Several squares, turned against each other, cut out a polygon with so many sides that it looks round.
void RoundImage::OnDraw(Painter& painter) {
    constexpr int kSquares = 7;
    const Vector middle = (painter.Min() + painter.Max()) * 0.5f, size = painter.Max() - painter.Min();
    const float radius = std::min(size.x, size.y) / 2;
    Painter disc = painter;
    for (int square = 0; square < kSquares; ++square) {
        const float turn = float(M_PI) / 2 * float(square) / kSquares, c = std::cos(turn), s = std::sin(turn);
        disc.area.toWorld = painter.area.toWorld * Matrix{c, s, -s, c, middle.x, middle.y};
        disc.Mask({-radius, -radius}, {radius, radius});
    }
    disc.area.toWorld = painter.area.toWorld;
    Image::OnDraw(disc);
}

}  // namespace Engine
