/*
 * Turns the label's fields into placed letters and draws them. Read splits the text into letters
 * and formats; Shown picks a scale, cuts the text if it must and leaves the result in _cache, from
 * which drawing, link lookup and caret gaps are served. Both compare their inputs with those of
 * the last run and work again only on a difference. Both also need a style, so callers test _style
 * first. Placed letters are measured upwards from the rectangle's lower left corner.
 */
#include "engine/ui/Label.h"

#include <span>

#include "engine/input/PointerEvents.h"
#include "engine/object/Described.h"

namespace Engine {

DESCRIBED(Label, Graphic);

constexpr float kUnlimited = std::numeric_limits<float>::infinity();

// ---- From the fields to letters in their places ----

const RichText& Label::Read() const {
    // The text and the style go in by reference, so an unchanged label compares them without a
    // copy; only the assignment below copies.
    const auto source = std::make_tuple(std::cref(_text), std::cref(_style), FontSize(), _richText);
    if (source != _cache.readFrom) {
        _cache.readFrom = source;
        _cache.text = ReadRichText(_text, {_style, FontSize(), {}, {}}, _richText);
        // Layouts and measured sizes hold this number in their keys instead of comparing the whole
        // text again.
        ++_cache.version;
    }
    return _cache.text;
}

const TextLayout& Label::Shown() const {
    const RichText& text = Read();
    const Vector room = SizeOf(Host());
    // Whatever alters the layout must be in this key. _maxVisibleCharacters is not, as it only
    // limits the drawing.
    const auto source =
        std::make_tuple(_cache.version, room, _minFontSize, _lineSpacing, _wrap, _overflow, _align);
    if (source == _cache.laidOutFrom) return _cache.layout;
    _cache.laidOutFrom = source;
    _cache.room = room;

    float scale = 1;
    bool fits = Fits(text, scale);
    if (!fits && _minFontSize > 0 && _minFontSize < FontSize()) {
        float tooLarge = scale;
        scale = _minFontSize / FontSize();
        // `tooLarge` has failed, while `scale` is the least one or has fitted. With sizes 20 to 40
        // the search starts between 0.5 and 1, and six halvings narrow the gap to 0.5 / 64, about
        // a third of a unit of font size.
        for (int halvings = 0; halvings < 6; ++halvings) {
            const float middle = (scale + tooLarge) / 2;
            (Fits(text, middle) ? scale : tooLarge) = middle;
        }
        // The last scale tried may have been a failing one, and _cache.layout holds whatever was
        // tried last. This lays the text out at the chosen scale, which may still not fit if it is
        // the least.
        fits = Fits(text, scale);
    }
    _cache.isCut = !fits && _overflow == TextOverflow::Ellipsis;
    if (_cache.isCut) CutToEllipsis(text, scale);
    // The letters must come from the same text as the last layout, since Arrange matches the two
    // by index.
    Arrange(_cache.isCut ? _cache.cutText : text);
    return _cache.layout;
}

bool Label::Fits(const RichText& text, float scale) const {
    const Vector room = _cache.room;
    TextLayout& layout = _cache.layout;
    LayOut(text, {_wrap && room.x > 0 ? room.x : kUnlimited, scale, _lineSpacing}, layout);
    // The free space below the last line does not count.
    const float leading = (_style->LineHeight() / _style->Size() - 1) * FontSize() * scale;
    // A line height of 48 for a style size of 40 leaves 4 of leading at font size 20, so a layout
    // 104 high still fits a room of 100. The 0.01 absorbs rounding.
    return !layout.isWordCut && layout.size.x <= room.x + 0.01f && layout.size.y - leading <= room.y + 0.01f;
}

// The longest beginning of the text that has room with the dots behind it.
void Label::CutToEllipsis(const RichText& text, float scale) const {
    // Spaces and line breaks before the cut are dropped, so that the dots touch the last word: "ab
    // cd" cut to 3 letters becomes "ab…".
    const auto fits = [&](std::size_t length) {
        while (length > 0 && text.letters[length - 1] <= U' ') --length;
        RichText& cut = _cache.cutText = text;
        cut.letters.resize(length);
        cut.letters += U'…';
        // The dots take the format of the last letter kept, or of the first one if none is kept.
        // An empty list stays empty.
        if (!cut.formatOf.empty())
            cut.formatOf.resize(length + 1, length > 0 ? cut.formatOf[length - 1] : cut.formatOf[0]);
        return Fits(cut, scale);
    };
    // With 10 letters of which 6 fit, the search tries 5, 7 and 6 and stops at 6 and 7. If nothing
    // fits, `length` stays 0 and the dots stand alone.
    std::size_t length = 0, tooLong = text.letters.size();
    while (length + 1 < tooLong) {
        const std::size_t middle = (length + tooLong) / 2;
        (fits(middle) ? length : tooLong) = middle;
    }
    // Repeated because the last try may have been too long, and cutText and the layout must both
    // be those of the final length.
    fits(length);
}

void Label::Arrange(const RichText& text) const {
    _cache.letters.clear();
    for (const TextLayout::Line& line : _cache.layout.lines) {
        const Vector start = StartOf(line);
        for (std::size_t i = line.first; i < line.end; ++i) {
            const TextLayout::Letter& letter = _cache.layout.letters[i];
            const Glyph* glyph = text.letters[i] == U' ' ? nullptr : letter.glyph;  // nothing to draw
            // The format is a pointer into `text`, so these entries hold only until Read or
            // CutToEllipsis fills that text anew.
            _cache.letters.push_back(
                {glyph, {start.x + letter.x, start.y - letter.drop}, letter.scale, &text.FormatOf(i)});
        }
    }
}

Vector Label::StartOf(const TextLayout::Line& line) const {
    // Each line is aligned by its own width, but the height by the whole block. In a room 100
    // high, a block of 40 starts at 100 for _align.y = 1 and at 40 for 0.
    const Vector spare = _cache.room - Vector{line.width, _cache.layout.size.y};
    return {spare.x * _align.x, _cache.room.y - spare.y * (1 - _align.y) - line.top};
}

// ---- How large it is ----

Vector Label::PreferredSize(float width) const {
    if (!_style) return {};
    const RichText& text = Read();
    // Two slots, because a layout asks for the unlimited width and the wrapped height in turn; a
    // single one would be overwritten each time.
    Measured& measured = width == kUnlimited ? _cache.wide : _cache.wrapped;
    const auto source = std::make_tuple(_cache.version, width, _lineSpacing);
    if (source != measured.from) {
        measured.from = source;
        // A local layout, so that measuring leaves the shown one alone. It uses scale 1: shrinking
        // towards _minFontSize does not lower the preferred size.
        TextLayout layout;
        LayOut(text, {width, 1, _lineSpacing}, layout);
        measured.size = layout.size;
    }
    return measured.size;
}
float Label::PreferredWidth() const { return PreferredSize(kUnlimited).x; }
float Label::PreferredHeight() const { return PreferredSize(_wrap ? SizeOf(Host()).x : kUnlimited).y; }
Vector Label::RenderedSize() const { return _style ? Shown().size : Vector(); }

Room Label::Measure(Axis axis) const {
    return {0, axis == kHorizontal ? PreferredWidth() : PreferredHeight()};
}

// ---- Its letters ----

int Label::LetterCount() const { return _style ? int(Read().letters.size()) : 0; }

// Object coordinates start at the pivot: a width of 200 with a pivot of 0.5 puts the corner at
// -100.
Vector Label::Corner() const { return SizeOf(Host()) * Host().place.pivot * -1; }

std::optional<std::string> Label::LinkAt(Vector place) const {
    if (!_style) return std::nullopt;
    const TextLayout& layout = Shown();
    // The indices in the layout belong to the text that was laid out last, which is the cut one if
    // there are dots.
    const RichText& text = _cache.isCut ? _cache.cutText : _cache.text;
    place = place - Corner();
    for (const TextLayout::Line& line : layout.lines) {
        const Vector start = StartOf(line);
        if (place.y > start.y || place.y < start.y - line.height) continue;
        for (std::size_t i = line.first; i < line.end; ++i) {
            const TextLayout::Letter& letter = layout.letters[i];
            const int link = text.FormatOf(i).link;
            const float x = place.x - start.x - letter.x;
            if (link >= 0 && x >= 0 && x <= letter.width) return text.links[std::size_t(link)];
        }
    }
    return std::nullopt;
}

Label::Gap Label::GapBefore(std::size_t letter) const {
    if (!_style) return {};
    const TextLayout& layout = Shown();
    const TextLayout::Line& line = layout.LineOf(letter);
    const Vector start = Corner() + StartOf(line);
    float x = 0;
    // Behind the last letter the gap is at that letter's right edge; if the last line is empty, x
    // stays 0, the start of the line.
    if (letter < layout.letters.size())
        x = layout.letters[letter].x;
    else if (line.end > line.first)
        x = layout.letters.back().x + layout.letters.back().width;
    return {{start.x + x, start.y - line.height}, line.height};
}

std::size_t Label::NearestGap(Vector place) const {
    if (!_style) return 0;
    const TextLayout& layout = Shown();
    place = place - Corner();
    const auto endsBelow = [&](const TextLayout::Line& line) {
        return place.y >= StartOf(line).y - line.height;
    };
    auto line = std::ranges::find_if(layout.lines, endsBelow);
    // A place below the text counts for the last line, one above it for the first. The step back
    // needs at least one line.
    if (line == layout.lines.end()) --line;
    const float x = place.x - StartOf(*line).x;
    std::size_t gap = line->first;
    while (gap < line->end && x > layout.letters[gap].x + layout.letters[gap].width / 2) ++gap;
    const bool isLast = line + 1 == layout.lines.end();
    // The gap behind the last letter belongs to the next line.
    return gap == line->end && !isLast ? gap - 1 : gap;
}

bool Label::TakesTouches() const { return Graphic::TakesTouches() && Get<IPointerHandler>(); }

void Label::CheckContent() {
    if (!_style) throw std::runtime_error("without a style it cannot be seen");
}

// ---- The look ----

void Label::OnDraw(Painter& painter) {
    if (!_style || _text.empty()) return;
    // Called for its effect: it renews _cache.letters and the format pointers in them before they
    // are read.
    Shown();
    std::span<const Placed> letters = _cache.letters;
    // Only the drawing is shortened, so letters keep their places while the count grows.
    if (_maxVisibleCharacters >= 0)
        letters = letters.first(std::min(letters.size(), std::size_t(_maxVisibleCharacters)));
    const auto draw = [&](const Placed& letter, const Part& part, Vector offset, Engine::Color color) {
        const float scale = letter.scale;
        // `at` is the upper left corner and offsets run downwards, but a quad starts at its lower
        // left: at height 50, offset 2, part height 10 and scale 2 it starts at 26.
        const Vector from = painter.Min() + letter.at + Vector{offset.x, -offset.y - part.rect.h} * scale;
        painter.Quad(part, from, from + Vector{part.rect.w, part.rect.h} * scale, color);
    };

    // The edges of all letters are drawn first, or an edge would cover the letter beside it.
    const Engine::Color own = ShownColor(), plain{255, 255, 255, own.a};
    for (const Placed& letter : letters)
        if (letter.glyph) draw(letter, letter.glyph->under, letter.glyph->underAt, plain);
    for (const Placed& letter : letters) {
        const TextFormat& format = *letter.format;
        if (letter.glyph)
            draw(letter, letter.glyph->over, letter.glyph->overAt,
                 format.color ? Tinted(*format.color).WithAlpha(Alpha()) : own);
        else if (format.sprite)
            draw(letter, format.sprite->GetPart(), {}, Tinted(plain));
    }
}

}  // namespace Engine
