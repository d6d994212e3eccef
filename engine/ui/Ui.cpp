/*
 * Draws images and labels through the painter, narrows its clip for masks, and turns pointer
 * presses into button clicks. The rectangle to fill comes from painter.Min and painter.Max, with y
 * growing upwards. A label keeps its placed letters and lays them out again when its text or width
 * changes. A button fires on release, not on press.
 */
#include "engine/ui/Ui.h"

#include "engine/animation/Animator.h"
#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Image, Component);
DESCRIBED(Label, Component);
DESCRIBED(CanvasGroup, Component);
DESCRIBED(Mask, Component);
DESCRIBED(Button, Component);

Vector Image::NaturalSize() const { return _picture ? _picture->Size() : Vector(); }

// Stretched, a picture with a slice keeps its border: nine quads instead of one.
void Image::OnDraw(Painter& painter) {
    if (!_picture) return;
    const auto& [texture, part] = _picture->GetPart();
    const float edge = _picture->Slice();
    const Vector a = painter.Min(), b = painter.Max();
    if (edge == 0 || NaturalSize() == Vector{b.x - a.x, b.y - a.y})
        return painter.Quad(_picture->GetPart(), a, b, _color);

    // With a = (0, 0), b = (100, 60) and an edge of 10, x is 0, 10, 90, 100 and y is 60, 50, 10,
    // 0. y falls while v grows, because the picture's rows run downwards.
    const float x[] = {a.x, a.x + edge, b.x - edge, b.x}, y[] = {b.y, b.y - edge, a.y + edge, a.y};
    const int e = int(edge), u[] = {0, e, part.w - e, part.w}, v[] = {0, e, part.h - e, part.h};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            painter.Quad(
                {texture,
                 {part.x + u[column], part.y + v[row], u[column + 1] - u[column], v[row + 1] - v[row]}},
                {x[column], y[row + 1]}, {x[column + 1], y[row]}, _color);
}

// Lines break at blanks and lie centred in the rectangle.
void Label::LayOut(float width) {
    _letters.clear();
    std::size_t line = 0, blank = 0;
    float x = 0, y = 0, afterBlank = 0, beforeBlank = 0;
    // Letters are placed from x = 0, so moving them left by half the line's width centres the line
    // on 0. The width is passed in because a wrapped line ends before its blank.
    const auto endLine = [&](std::size_t end, float lineWidth) {
        for (std::size_t i = line; i < end; ++i) _letters[i].at.x -= lineWidth / 2;
        line = end;
        y += _style->LineHeight();
    };
    char32_t before = 0;
    // The + 1 converts the closing zero too, which is what ends the loop below.
    const auto* letters =
        reinterpret_cast<char32_t*>(SDL_iconv_string("UTF-32LE", "UTF-8", _text.c_str(), _text.size() + 1));
    for (const auto* next = letters; *next; ++next) {
        const char32_t letter = *next;
        if (letter == '\n') {
            endLine(_letters.size(), x);
            x = 0, blank = _letters.size(), before = 0;
            continue;
        }
        if (before) x += _style->Kerning(before, letter);
        const Glyph& glyph = _style->Letter(letter);
        _letters.push_back({&glyph, {x, y}});
        x += glyph.advance;
        before = letter;
        if (letter == ' ') {
            blank = _letters.size(), beforeBlank = x - glyph.advance, afterBlank = x;
        } else if (x > width && blank > line) {
            // With a width of 50 and letters 10 wide, "abc def" overflows at "e", where x is 60.
            // The first line ends with a width of 30, and "d" and "e" move left by 40 to 0 and 10.
            // Afterwards blank equals line, so a single word that is too long isn't broken.
            endLine(blank, beforeBlank);
            for (std::size_t i = blank; i < _letters.size(); ++i)
                _letters[i].at = {_letters[i].at.x - afterBlank, y};
            x -= afterBlank;
        }
    }
    SDL_free(const_cast<char32_t*>(letters));
    endLine(_letters.size(), x);
    _size = {width, y};
}

void Label::OnDraw(Painter& painter) {
    if (!_style || _text.empty()) return;
    const float width = painter.Max().x - painter.Min().x;
    if (_laidOut != _text || _width != width) LayOut(width), _laidOut = _text, _width = width;

    // The y is the top of the text, not its middle: a text 40 high in a rectangle from 0 to 100
    // starts at 70 and runs down.
    const Vector centre{(painter.Min().x + painter.Max().x) / 2,
                        (painter.Min().y + painter.Max().y + _size.y) / 2};
    const auto draw = [&](const Part& part, Vector at, Vector offset) {
        const float left = centre.x + at.x + offset.x, top = centre.y - at.y - offset.y;
        const float width = float(part.rect.w), height = float(part.rect.h);
        if (part.texture) painter.Quad(part, {left, top - height}, {left + width, top});
    };
    // All the under parts come first, so that none of them covers the letter beside it.
    for (const Placed& letter : _letters) draw(letter.glyph->under, letter.at, letter.glyph->underAt);
    for (const Placed& letter : _letters) draw(letter.glyph->over, letter.at, letter.glyph->overAt);
}

void Mask::OnDraw(Painter& painter) {
    const Vector a = painter.area.toWorld({painter.Min().x, painter.Max().y}),
                 b = painter.area.toWorld({painter.Max().x, painter.Min().y});
    // The outer clip is copied because the intersection is written back to painter.clip.
    const SDL_FRect own{a.x, a.y, b.x - a.x, b.y - a.y}, outer = painter.clip;
    if (!SDL_IntersectFRect(&own, &outer, &painter.clip)) painter.alpha = 0;
}

void Button::Show(const char* trigger) {
    if (auto* animator = Get<Animator>(); animator && animator->HasParameter(trigger))
        animator->SetTrigger(trigger);
}

void Button::PointerDown() {
    _pressed = _interactable && IsActiveAndEnabled();
    if (_pressed) Show("Press");
}

void Button::PointerUp(bool inside) {
    if (!std::exchange(_pressed, false)) return;
    Show("Release");
    // Checked again, since the button may have been disabled between press and release.
    if (inside && _interactable && IsActiveAndEnabled()) _onClick();
}

}  // namespace Engine
