/*
 * Cuts convex shapes on the screen by straight lines. A cut keeps what lies on the right of a
 * directed line, and the cuts to a rectangle or to another polygon are a row of such cuts along
 * its sides. This relies on corners that run clockwise, so that the inside of each side is on its
 * right. Openings use the same cut in both directions to split a new shape into the pieces that
 * are not covered yet.
 */
#include "engine/render/Polygon.h"

#include <cmath>
#include <utility>

namespace Engine {
namespace {

// Above 0 if the point is on the right of the way, with y growing downwards.
float Side(Vector from, Vector to, Vector point) {
    // Grows evenly with the distance from the line, which lets CutAlong find a crossing from two
    // of these values. From (0, 0) to (10, 0), the point (3, 2) below the line gives 20.
    return (to.x - from.x) * (point.y - from.y) - (to.y - from.y) * (point.x - from.x);
}

bool IsRectangle(const Polygon& shape) {
    if (shape.count != 4) return false;
    for (int i = 0; i < 4; ++i) {
        const Vector a = shape.corners[i].at, b = shape.corners[(i + 1) % 4].at;
        if (a.x != b.x && a.y != b.y) return false;
    }
    return true;
}

}  // namespace

Polygon::Polygon(const SDL_FRect& r) {
    for (const Vector at : {Vector{r.x, r.y}, {r.x + r.w, r.y}, {r.x + r.w, r.y + r.h}, {r.x, r.y + r.h}})
        Add({at, {}});
}

// A corner beyond the last place is dropped silently, so CutAlong checks for a free one before it
// starts.
void Polygon::Add(const Corner& corner) {
    if (count < kMostCorners) corners[count++] = corner;
}

void Polygon::CutAlong(Vector from, Vector to) {
    if (count == kMostCorners) return;  // only possible with many turned masks inside each other
    const Polygon whole = std::exchange(*this, {});
    for (int i = 0; i < whole.count; ++i) {
        const Corner &a = whole.corners[i], &b = whole.corners[(i + 1) % whole.count];
        const float sideA = Side(from, to, a.at), sideB = Side(from, to, b.at);
        if (sideA >= 0) Add(a);
        // A corner exactly on the line is kept above and makes no crossing, or it would be there
        // twice. With sides of 30 and -10 the crossing is at t = 0.75 of the way from a to b, on
        // the screen and in the texture alike.
        if ((sideA > 0 && sideB < 0) || (sideA < 0 && sideB > 0)) {
            const float t = sideA / (sideA - sideB);
            Add({Lerp(a.at, b.at, t), Lerp(a.in, b.in, t)});
        }
    }
    DropDoubles();
}

// Removes equal corners, which a cut along an existing side leaves.
void Polygon::DropDoubles() {
    const auto isSame = [](Vector a, Vector b) {
        return std::abs(a.x - b.x) < 0.01f && std::abs(a.y - b.y) < 0.01f;
    };
    int kept = 0;
    for (int i = 0; i < count; ++i)
        if (kept == 0 || !isSame(corners[kept - 1].at, corners[i].at)) corners[kept++] = corners[i];
    while (kept > 1 && isSame(corners[kept - 1].at, corners[0].at)) --kept;
    count = kept;
}

// Each side is walked clockwise, so the rectangle is on the right. Sides that the shape does not
// reach are skipped. The bounds from the start suffice, because cuts only make the shape smaller.
void Polygon::CutTo(const SDL_FRect& r) {
    const SDL_FRect own = Bounds();
    if (own.x < r.x) CutAlong({r.x, r.y + r.h}, {r.x, r.y});
    if (own.y < r.y) CutAlong({r.x, r.y}, {r.x + r.w, r.y});
    if (own.x + own.w > r.x + r.w) CutAlong({r.x + r.w, r.y}, {r.x + r.w, r.y + r.h});
    if (own.y + own.h > r.y + r.h) CutAlong({r.x + r.w, r.y + r.h}, {r.x, r.y + r.h});
}

void Polygon::CutTo(const Polygon& other) {
    for (int i = 0; i < other.count && !IsEmpty(); ++i)
        CutAlong(other.corners[i].at, other.corners[(i + 1) % other.count].at);
}

// Corners of a thin shape may meet when they are rounded. They are dropped then, and with fewer
// than three left the shape counts as empty.
void Polygon::Snap() {
    for (int i = 0; i < count; ++i) corners[i].at = {Snapped(corners[i].at.x), Snapped(corners[i].at.y)};
    DropDoubles();
}

SDL_FRect Polygon::Bounds() const {
    if (count == 0) return {};
    Vector low = corners[0].at, high = low;
    for (int i = 1; i < count; ++i) {
        low = {std::min(low.x, corners[i].at.x), std::min(low.y, corners[i].at.y)};
        high = {std::max(high.x, corners[i].at.x), std::max(high.y, corners[i].at.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

bool Polygon::Contains(Vector point) const {
    for (int i = 0; i < count; ++i)
        if (Side(corners[i].at, corners[(i + 1) % count].at, point) < 0) return false;
    return count > 0;
}

// Cuts the shape along the sides of the existing openings. The pieces outside are added, and what is left at
// the end is already covered.
void Openings::Add(const Polygon& shape) {
    const SDL_FRect bounds = shape.Bounds();
    if (bounds.w <= 0 || bounds.h <= 0) return;
    std::vector<Polygon> fresh{shape};
    for (const Opening& known : all) {
        const Polygon hole = known.shape.IsEmpty() ? Polygon(known.bounds) : known.shape;
        std::vector<Polygon> outside;
        for (Polygon& piece : fresh)
            for (int i = 0; i < hole.count && !piece.IsEmpty(); ++i) {
                const Vector from = hole.corners[i].at, to = hole.corners[(i + 1) % hole.count].at;
                // What lies beyond this side is kept, and only the rest goes on to the next side,
                // so the pieces cannot overlap. If the hole spans x from 0 to 10 and the piece 5
                // to 15 at the same height, the right side splits off 10 to 15, and 5 to 10 is
                // dropped at the end.
                Polygon beyond = piece;
                beyond.CutAlong(to, from);
                if (!beyond.IsEmpty()) outside.push_back(beyond);
                piece.CutAlong(from, to);
            }
        fresh = std::move(outside);
    }
    for (const Polygon& piece : fresh) {
        if (piece.IsEmpty()) continue;
        const bool isRectangle = IsRectangle(piece);
        all.push_back({piece.Bounds(), isRectangle ? Polygon() : piece});
        isTurned |= !isRectangle;
    }
}

}  // namespace Engine
