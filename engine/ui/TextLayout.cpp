#include "engine/ui/TextLayout.h"

#include <algorithm>

namespace Engine {
namespace {

// The height of a capital letter, as a share of the font size. Its middle is put in the middle of the line,
// whatever room the font keeps above and below.
constexpr float kCapital = 0.72f;

bool IsSprite(const RichText& text, std::size_t letter) {
    return text.letters[letter] == kSprite && text.FormatOf(letter).sprite;
}

// Kerning applies between letters of the same font and size, whatever their colours.
bool IsLike(const TextFormat& a, const TextFormat& b) {
    return a.style == b.style && a.size == b.size && !a.sprite && !b.sprite;
}

TextLayout::Letter Measure(const RichText& text, std::size_t i, float scale) {
    const TextFormat& format = text.FormatOf(i);
    if (IsSprite(text, i)) {
        const Vector size = format.sprite->Size();
        scale *= format.size / std::max(1.f, size.y);
        return {nullptr, 0, size.x * scale, scale};
    }
    scale *= format.size / format.style->Size();
    const Glyph& glyph = format.style->Letter(text.letters[i]);
    return {&glyph, 0, glyph.advance * scale, scale};
}

// From the upper end of a letter's picture to the foot of its line.
float RiseOf(const RichText& text, std::size_t letter, float scale) {
    const TextFormat& format = text.FormatOf(letter);
    if (IsSprite(text, letter)) return format.size * scale * (1 + kCapital) / 2;
    return format.style->Ascent() * format.size / format.style->Size() * scale;
}

// Letters of different sizes stand on one foot, and the largest gives the line its height.
TextLayout::Line MakeLine(const RichText& text, const TextRoom& room, std::size_t first, std::size_t end,
                          std::vector<TextLayout::Letter>& letters) {
    TextLayout::Line line{first, end};
    float foot = 0;
    const auto makeRoomFor = [&](const TextFormat& format) {
        const float size = format.size * room.scale;
        const float height = size * format.style->LineHeight() / format.style->Size() * room.lineSpacing;
        line.height = std::max(line.height, height);
        foot = std::max(foot, (height + kCapital * size) / 2);
    };
    const bool isUniform = text.formatOf.empty() || first == end;
    if (isUniform) makeRoomFor(text.formats[0]);
    for (std::size_t i = first; i < end && !isUniform; ++i) makeRoomFor(text.FormatOf(i));
    for (std::size_t i = first; i < end; ++i) letters[i].drop = foot - RiseOf(text, i, room.scale);
    return line;
}

}  // namespace

void LayOut(const RichText& text, const TextRoom& room, TextLayout& layout) {
    auto& letters = layout.letters;
    letters.clear();
    letters.reserve(text.letters.size());
    layout.lines.clear();
    layout.size = {};
    layout.isWordCut = false;

    std::size_t first = 0, afterBlank = 0;  // of the line
    float x = 0, widthBeforeBlank = 0;
    const auto endLine = [&](std::size_t end, float width) {
        TextLayout::Line line = MakeLine(text, room, first, end, letters);
        line.top = layout.size.y;
        line.width = width;
        layout.lines.push_back(line);
        layout.size = {std::max(layout.size.x, width), layout.size.y + line.height};
        // Letters that were set beyond the end begin the next line.
        const float moved = end < letters.size() ? letters[end].x : x;
        for (std::size_t i = end; i < letters.size(); ++i) letters[i].x -= moved;
        x -= moved;
        first = end;
    };

    for (std::size_t i = 0; i < text.letters.size(); ++i) {
        if (text.letters[i] == U'\n') {
            letters.push_back({nullptr, x});
            endLine(i + 1, x);
            continue;
        }
        TextLayout::Letter letter = Measure(text, i, room.scale);
        if (letter.glyph && i > first && IsLike(text.FormatOf(i), text.FormatOf(i - 1)))
            x += text.FormatOf(i).style->Kerning(text.letters[i - 1], text.letters[i]) * letter.scale;
        letter.x = x;
        letters.push_back(letter);
        x += letter.width;

        if (text.letters[i] == U' ') {
            afterBlank = i + 1, widthBeforeBlank = letter.x;
        } else if (x > room.width + 0.01f && i > first) {
            const bool isCut = afterBlank <= first;
            layout.isWordCut |= isCut;
            if (isCut)
                endLine(i, letter.x);
            else
                endLine(afterBlank, widthBeforeBlank);
        }
    }
    endLine(text.letters.size(), x);
}

const TextLayout::Line& TextLayout::LineOf(std::size_t letter) const {
    const auto line = std::ranges::find_if(lines, [&](const Line& l) { return letter < l.end; });
    return line == lines.end() ? lines.back() : *line;
}

}  // namespace Engine
