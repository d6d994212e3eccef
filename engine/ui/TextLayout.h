#pragma once

#include <limits>

#include "engine/ui/RichText.h"

namespace Engine {

// Where the letters of a text lie: from its upper left corner on and with y downwards, as one reads.
struct TextLayout {
    struct Letter {
        const Glyph* glyph = nullptr;  // null for a sprite and for the end of a line
        float x = 0, width = 0;
        float scale = 1;  // of the glyph or the sprite
        float drop = 0;   // from the top of the line, so that all letters stand on one base line
    };
    struct Line {
        std::size_t first = 0, end = 0;  // of its letters
        float top = 0, height = 0;
        float width = 0;  // without the blank at its end
    };
    std::vector<Letter> letters;
    std::vector<Line> lines;  // at least one
    Vector size;
    bool isWordCut = false;  // a word was longer than a line

    const Line& LineOf(std::size_t letter) const;
};

struct TextRoom {
    float width = std::numeric_limits<float>::infinity();  // lines break at blanks to keep within it
    float scale = 1;                                       // of all letters
    float lineSpacing = 1;
};
void LayOut(const RichText& text, const TextRoom& room, TextLayout& layout);

}  // namespace Engine
