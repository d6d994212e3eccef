/*
 * Works out where a rectangle lies in its parent and in the world. SetAnchors turns words into
 * anchors and a pivot, from which Area::Inner makes a rectangle around the pivot and a matrix to
 * the world. Area::Contains goes back through the inverse to test a point.
 */
#include "engine/scene/Placement.h"

#include <sstream>
#include <stdexcept>

namespace Engine {

void SetAnchors(Placement& place, const std::string& words) {
    // The pivot follows the anchors: 0 for "left", 0.5 for "wide". Each word changes one axis or
    // both, and "centre" changes nothing.
    const auto across = [&](float min, float max) {
        place.anchorMin.x = min, place.anchorMax.x = max, place.pivot.x = (min + max) / 2;
    };
    const auto up = [&](float min, float max) {
        place.anchorMin.y = min, place.anchorMax.y = max, place.pivot.y = (min + max) / 2;
    };
    std::istringstream stream(words);
    for (std::string word; stream >> word;) {
        if (word == "left")
            across(0, 0);
        else if (word == "right")
            across(1, 1);
        else if (word == "bottom")
            up(0, 0);
        else if (word == "top")
            up(1, 1);
        else if (word == "wide")
            across(0, 1);
        else if (word == "tall")
            up(0, 1);
        else if (word == "fill")
            across(0, 1), up(0, 1);
        else if (word != "centre")
            throw std::runtime_error("no such place '" + word + "'");
    }
}

Matrix Matrix::operator*(const Matrix& inner) const {
    // The inner matrix is applied first, so its origin has to pass through the outer one.
    const Vector origin = (*this)({inner.x, inner.y});
    return {a * inner.a + c * inner.b,
            b * inner.a + d * inner.b,
            a * inner.c + c * inner.d,
            b * inner.c + d * inner.d,
            origin.x,
            origin.y};
}

Matrix Matrix::Inverse() const {
    const float determinant = a * d - b * c;
    if (determinant == 0) return {0, 0, 0, 0, 0, 0};
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * y - d * x) * f, (b * x - a * y) * f};
}

Area Area::Inner(const Placement& p) const {
    const Vector span = Size();
    const Vector from = min + span * p.anchorMin, to = min + span * p.anchorMax;
    // The size is added to the stretch between the anchors: 800 across with a size of -20 gives
    // 780.
    const Vector size = to - from + p.size;
    const Vector at{from.x + (to.x - from.x) * p.pivot.x + p.position.x,
                    from.y + (to.y - from.y) * p.pivot.y + p.position.y};

    constexpr float kDegree = float(M_PI) / 180;
    Vector scale = p.scale;
    if (p.tilt != Vector())
        scale = scale * Vector{std::cos(p.tilt.y * kDegree), std::cos(p.tilt.x * kDegree)};
    Matrix own{scale.x, 0, 0, scale.y, at.x, at.y};
    if (p.turn != 0) {
        const float angle = p.turn * float(M_PI) / 180, s = std::sin(angle), c = std::cos(angle);
        own = {c * scale.x, s * scale.x, -s * scale.y, c * scale.y, at.x, at.y};
    }
    Area inner;
    inner.toWorld = toWorld * own;
    // The pivot is the origin, so a width of 100 with pivot 0.5 runs from -50 to 50.
    inner.min = {-p.pivot.x * size.x, -p.pivot.y * size.y};
    inner.max = inner.min + size;
    return inner;
}

bool Area::Contains(Vector world) const {
    // Inverse would give zeros here and put every point on the pivot, which can lie inside.
    if (toWorld.a * toWorld.d == toWorld.b * toWorld.c) return false;
    const Vector p = toWorld.Inverse()(world);
    return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y;
}

}  // namespace Engine
